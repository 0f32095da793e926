import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { firstFallMs, SKY_WINDOW, type SkyParticleConfig } from '@/ui/sky/skyLayout';
import { dot } from '@/ui/sky/skyMotion';
import { EndlessMotion } from '../motion/EndlessMotion';

/** How far above the window a particle appears, and how far below it ends. */
const MARGIN = 24;
const TURN_MS = 5000;

const CRYSTAL_ARMS = 'M12 2V22M3.34 7L20.66 17M20.66 7L3.34 17';
const CRYSTAL_BARBS = 'M9.5 4.5L12 7L14.5 4.5M9.5 19.5L12 17L14.5 19.5M4.5 9.5L7.5 10L6 13M19.5 14.5L16.5 14L18 11';

function Crystal({ size, color }: Pick<SkyParticleConfig, 'size' | 'color'>) {
  return (
    <EndlessMotion durationMs={TURN_MS} rotate={[0, 360]}>
      <Svg width={size} height={size} viewBox="0 0 24 24">
        <Path d={CRYSTAL_ARMS + CRYSTAL_BARBS} fill="none" stroke={color} strokeWidth={1.8} strokeLinecap="round" />
      </Svg>
    </EndlessMotion>
  );
}

export function SkyParticle({ config }: { config: SkyParticleConfig }) {
  const { isCrystal, startX, size, duration, drift, opacity, color } = config;
  return (
    <EndlessMotion
      durationMs={duration}
      startAt={1 - firstFallMs(config) / duration}
      translateY={[-MARGIN, SKY_WINDOW.height + MARGIN]}
      // It fades in the last seventh of its fall.
      opacity={[opacity, opacity, opacity, opacity, opacity, opacity, opacity, 0]}
      style={{ position: 'absolute', top: 0, left: startX }}
    >
      <EndlessMotion swings durationMs={Math.round(0.35 * duration)} startAt={0.25} translateX={[-drift, drift]}>
        <View testID="sky-particle">
          {isCrystal ? <Crystal size={size} color={color} /> : <View style={dot(size, color)} />}
        </View>
      </EndlessMotion>
    </EndlessMotion>
  );
}
