import { useEffect, useState } from 'react';
import { Animated, Easing, Pressable, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { FestivalSkyEvents } from '@/ui/sky/festivalSkyEvents';
import { moveTo } from '@/ui/sky/skyMotion';
import { Haptics } from '../motion/haptics';
import { useMotionValue } from '../motion/motion';
import { useReducedMotion } from '../motion/useReducedMotion';

const SHAKEN_OFF = 0.35;
const SETTLE_MS = 8500;
const OVERHANG = 4;

const SNOW_BAND =
  'M0 0H360V9C338 15 312 6 286 12C260 18 234 7 208 13C178 18 148 6 118 13C88 18 58 6 30 12C14 15 6 9 0 8Z';
const ICE_BAND = 'M0 0H360V5C330 9 300 3 270 7C235 11 205 4 170 8C135 11 100 4 65 8C35 10 15 5 0 4Z';
const ICICLES = 'M52 11L55 20L58 10ZM172 12L175 21L178 12ZM292 11L295 19L298 11Z';

/** Settles from the moment it is mounted. */
function SettlingSnow({ height }: { height: number }) {
  const isCalm = useReducedMotion();
  const growth = useMotionValue(SHAKEN_OFF);

  useEffect(() => {
    if (isCalm) return growth.setValue(1);
    const settling = moveTo(growth, 1, SETTLE_MS, Easing.out(Easing.quad));
    settling.start();
    return () => settling.stop();
  }, [growth, isCalm]);

  const grow = (from: number, to: number) =>
    growth.interpolate({ inputRange: [SHAKEN_OFF, 1], outputRange: [from, to] });

  return (
    <Animated.View
      testID="snow-cap"
      style={{ height, pointerEvents: 'none', opacity: grow(0.7, 0.96), transform: [{ scaleY: grow(0.55, 1) }] }}
    >
      <Svg width="100%" height={height} viewBox="0 0 360 22" preserveAspectRatio="none">
        <Path d={SNOW_BAND} fill="rgba(255,255,255,0.92)" />
        <Path d={ICE_BAND} fill="rgba(224,242,254,0.96)" />
        <Path d={ICICLES} fill="rgba(186,230,253,0.85)" />
      </Svg>
    </Animated.View>
  );
}

type SnowCapProps = {
  visible: boolean;
  height?: number;
  /** Whether a tap shakes the snow off. Otherwise touches pass through. */
  interactive?: boolean;
  /** A counter of the holder's: each change shakes the snow off. */
  shakeNonce?: number;
};

/** A strip of snow along the top edge of its parent. */
export function SnowCap({ visible, height = 14, interactive = true, shakeNonce }: SnowCapProps) {
  const [taps, setTaps] = useState(0);
  if (!visible) return null;

  function shakeOff() {
    Haptics.selection();
    FestivalSkyEvents.triggerBurst();
    setTaps((count) => count + 1);
  }

  const strip = { position: 'absolute', top: 0, left: 0, right: 0, height, zIndex: 20 } as const;
  const snow = <SettlingSnow key={`${shakeNonce}:${taps}`} height={height + OVERHANG} />;
  if (!interactive) return <View style={{ ...strip, pointerEvents: 'none' }}>{snow}</View>;

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="Tap to shake off stored snow"
      hitSlop={{ top: 6, bottom: 10, left: 8, right: 8 }}
      style={strip}
      onPress={shakeOff}
    >
      {snow}
    </Pressable>
  );
}
