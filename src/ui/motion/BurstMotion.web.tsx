import { useRef } from 'react';
import { View } from 'react-native';
import { BURST_CURVES, type BurstMotionProps } from './burstPath';
import { useBurstCue } from './useBurstCue';

/** In a browser `Animated` redraws its view in every frame, and bursts come while she is tapping. */
export function BurstMotion(props: BurstMotionProps) {
  const { cue, durationMs, curve, from = [0, 0], to, opacity, scale, style, children } = props;
  const view = useRef<View>(null);

  useBurstCue(cue, () => {
    if (!(view.current instanceof HTMLElement)) return;
    const frames = [
      ...[from, to].map(([x, y], offset) => ({ offset, translate: `${x}px ${y}px` })),
      ...opacity.map(([offset, value]) => ({ offset, opacity: value })),
      ...scale.map(([offset, value]) => ({ offset, scale: value })),
    ].sort((one, other) => one.offset - other.offset);
    const burst = view.current.animate(frames, {
      duration: durationMs,
      easing: `cubic-bezier(${BURST_CURVES[curve]})`,
    });
    return () => burst.cancel();
  });

  return (
    <View ref={view} style={[style, { opacity: 0 }]}>
      {children}
    </View>
  );
}
