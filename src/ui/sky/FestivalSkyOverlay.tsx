import { useEffect } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { clamp } from '@/base/rounding';
import { accelerometer } from '@/platform/accelerometer';
import type { FestivalAnimationType } from '@/theme/festivals';
import { SkyParticle } from '@/ui/sky/SkyParticle';
import { Sparks } from '@/ui/sky/Sparks';
import { layOutParticles, type SkyType } from '@/ui/sky/skyLayout';
import { ShootingStar, TwinkleStar } from '@/ui/sky/stars';
import { springTo, useMotionValue } from '../motion/motion';
import { useReducedMotion } from '../motion/useReducedMotion';

const TWINKLE_STARS = [0, 1, 2, 3, 4, 5, 6, 7];
const SHOOTING_STAR_COLORS = ['#FBBF24', '#BAE6FD', '#FDA4AF'];
const TILT_INTERVAL_MS = 180;
const MAX_TILT_SHIFT = 26;

/** A sideways shift that follows the tilt of the phone; it stays 0 without a sensor. */
function useTiltShift(): Animated.Value {
  const shift = useMotionValue(0);

  useEffect(
    () =>
      accelerometer.subscribe(TILT_INTERVAL_MS, ({ x }) => {
        const toValue = MAX_TILT_SHIFT * clamp(x || 0, -1, 1);
        springTo(shift, toValue, { speed: 8, bounciness: 2, isInteraction: false }).start();
      }),
    [shift],
  );

  return shift;
}

function Sky({ type }: { type: SkyType }) {
  const translateX = useTiltShift();

  return (
    <View aria-hidden style={[StyleSheet.absoluteFill, { zIndex: 40, overflow: 'hidden', pointerEvents: 'none' }]}>
      <Animated.View key={type} testID="sky-tilt" style={[StyleSheet.absoluteFill, { transform: [{ translateX }] }]}>
        {type === 'snow_skyshoot' && TWINKLE_STARS.map((index) => <TwinkleStar key={index} index={index} />)}
        {layOutParticles(type).map((config) => (
          <SkyParticle key={config.id} config={config} />
        ))}
      </Animated.View>
      {type !== 'petals' &&
        SHOOTING_STAR_COLORS.map((color, index) => <ShootingStar key={color} index={index} color={color} />)}
      <Sparks type={type} />
    </View>
  );
}

type FestivalSkyOverlayProps = { enabled: boolean; animationType: FestivalAnimationType };

/** The festive sky above the screens. It lets every touch through. */
export function FestivalSkyOverlay({ enabled, animationType }: FestivalSkyOverlayProps) {
  // The sky is nothing but motion: held still, its dots would be specks on the text.
  const isCalm = useReducedMotion();
  return enabled && animationType !== 'none' && !isCalm ? <Sky type={animationType} /> : null;
}
