import { useLayoutEffect, useRef } from 'react';
import { Animated, Easing, Platform, View, type ViewProps } from 'react-native';
import { clamp } from '@/base/rounding';
import { hexWithAlpha } from '@/theme/themes';
import { cn } from '../look/cn';
import { type Tone, useTone } from '../look/tones';
import { BURST_CURVES } from '../motion/burstPath';
import { timeTo, useMotionValue } from '../motion/motion';
import { useReducedMotion } from '../motion/useReducedMotion';

type ProgressBarProps = Omit<ViewProps, 'children'> & {
  value: number;
  /** The value of a full bar; 100 when absent. */
  max?: number;
  tone?: Tone;
};

const STRETCH_MS = 320;

/** In a browser `Animated` would redraw the bar in every frame. False anywhere else. */
function stretchInBrowser(fill: unknown, from: number): boolean {
  if (Platform.OS !== 'web' || !(fill instanceof HTMLElement)) return false;
  fill.animate(
    { scale: [`${from} 1`, '1 1'] },
    { duration: STRETCH_MS, easing: `cubic-bezier(${BURST_CURVES.cubic})` },
  );
  return true;
}

export function ProgressBar({ value, max = 100, tone, className, style, ...rest }: ProgressBarProps) {
  const { strong } = useTone(tone);
  const isCalm = useReducedMotion();
  const percent = max > 0 ? clamp((value / max) * 100 || 0, 0, 100) : 0;
  const stretch = useMotionValue(1);
  const shown = useRef(percent);
  const fill = useRef<View>(null);

  // The native driver can't move a width, so the bar takes its new one at once and is stretched from the old.
  useLayoutEffect(() => {
    const before = shown.current;
    shown.current = percent;
    if (before === percent || percent === 0 || isCalm) return;
    if (stretchInBrowser(fill.current, before / percent)) return;
    stretch.setValue(before / percent);
    timeTo(stretch, 1, STRETCH_MS, { easing: Easing.out(Easing.cubic) }).start();
  }, [stretch, percent, isCalm]);

  return (
    <View
      accessible
      accessibilityRole="progressbar"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(percent)}
      {...rest}
      className={cn('h-2 w-full overflow-hidden rounded-full', className)}
      style={[{ backgroundColor: hexWithAlpha(strong, 0.16) }, style]}
    >
      <Animated.View
        ref={fill}
        style={{
          flex: 1,
          borderRadius: 999,
          backgroundColor: strong,
          width: `${percent}%`,
          transformOrigin: 'left',
          transform: [{ scaleX: stretch }],
        }}
      />
    </View>
  );
}
