import { Sparkle, Trophy } from 'lucide-react-native';
import { useEffect, useEffectEvent } from 'react';
import { Animated, Easing, View } from 'react-native';
import { hexWithAlpha } from '@/theme/themes';
import { useAccent } from '@/theme/useAccent';
import { EndlessMotion } from '@/ui/motion/EndlessMotion';
import { Haptics } from '@/ui/motion/haptics';
import { springTo, timeTo, useMotionValue } from '@/ui/motion/motion';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';
import { AMBER, GOLD } from '../gameColors';

/** Hops for each new result, and sways. */
export function TrophyBadge({ result }: { result: object }) {
  const { accent } = useAccent();
  const isCalm = useReducedMotion();
  const hop = useMotionValue(0);

  const celebrate = useEffectEvent(() => {
    Haptics.success();
    if (isCalm) return;
    const up = timeTo(hop, -12, 280, { easing: Easing.out(Easing.back(1.8)) });
    Animated.sequence([up, springTo(hop, 0, { friction: 4 })]).start();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new result is the cue
  useEffect(() => celebrate(), [result]);

  return (
    <Animated.View aria-hidden style={{ alignSelf: 'center', transform: [{ translateY: hop }] }}>
      <EndlessMotion swings durationMs={1800} rotateY={[-8, 8]} rotateX={[4, -4]} perspective={750}>
        <View
          className="h-16 w-16 items-center justify-center rounded-full border-2"
          style={{ backgroundColor: hexWithAlpha(AMBER, 0.18), borderColor: hexWithAlpha(AMBER, 0.4) }}
        >
          <Trophy size={32} color={GOLD} fill="#FCD34D" />
        </View>
        <View className="absolute -left-3 top-0">
          <Sparkle size={16} color={AMBER} fill={AMBER} />
        </View>
        <View className="absolute -right-3 bottom-0">
          <Sparkle size={14} color={accent} fill={accent} />
        </View>
      </EndlessMotion>
    </Animated.View>
  );
}
