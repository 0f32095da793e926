import { useEffect, useRef } from 'react';
import { Animated } from 'react-native';
import { useTone } from '@/ui/look/tones';
import { springTo, timeTo, useMotionValue } from '@/ui/motion/motion';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';
import { Label } from '@/ui/text/Label';

/** A balance in large figures, which gives a little jump when it grows. */
export function TokenFigure({ tokens }: { tokens: number }) {
  const { strong } = useTone();
  const isCalm = useReducedMotion();
  const scale = useMotionValue(1);
  const shown = useRef(tokens);

  useEffect(() => {
    const hasGrown = tokens > shown.current;
    shown.current = tokens;
    if (!hasGrown || isCalm) return;
    Animated.sequence([timeTo(scale, 1.18, 110), springTo(scale, 1, { damping: 9, stiffness: 220 })]).start();
  }, [tokens, isCalm, scale]);

  return (
    <Animated.View style={{ alignSelf: 'flex-start', transform: [{ scale }] }}>
      <Label
        testID="token-figure"
        accessibilityLiveRegion="polite"
        className="text-[40px] font-extrabold leading-[50px]"
        style={{ color: strong }}
      >
        {tokens}
      </Label>
    </Animated.View>
  );
}
