import { Animated, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { firstFallMs, SKY_WINDOW, type SkyParticleConfig } from '@/ui/sky/skyLayout';
import { between, dot, moveTo, repeat, SINE, useRunningValue } from '@/ui/sky/skyMotion';

/** How far above the window a particle appears, and how far below it ends. */
const MARGIN = 24;
const TURN_MS = 5000;

const CRYSTAL_ARMS = 'M12 2V22M3.34 7L20.66 17M20.66 7L3.34 17';
const CRYSTAL_BARBS = 'M9.5 4.5L12 7L14.5 4.5M9.5 19.5L12 17L14.5 19.5M4.5 9.5L7.5 10L6 13M19.5 14.5L16.5 14L18 11';

function Crystal({ size, color }: Pick<SkyParticleConfig, 'size' | 'color'>) {
  const turn = useRunningValue(0, (value) => Animated.loop(moveTo(value, 1, TURN_MS)));
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });

  return (
    <Animated.View style={{ transform: [{ rotate }] }}>
      <Svg width={size} height={size} viewBox="0 0 24 24">
        <Path d={CRYSTAL_ARMS + CRYSTAL_BARBS} fill="none" stroke={color} strokeWidth={1.8} strokeLinecap="round" />
      </Svg>
    </Animated.View>
  );
}

export function SkyParticle({ config }: { config: SkyParticleConfig }) {
  const { isCrystal, startX, startOffsetY, size, duration, drift, opacity, color } = config;
  const swayMs = Math.round(0.35 * duration);

  const fall = useRunningValue(startOffsetY, (value) =>
    Animated.sequence([moveTo(value, 1, firstFallMs(config)), repeat(moveTo(value, 0, 0), moveTo(value, 1, duration))]),
  );
  const sway = useRunningValue(0, (value) => repeat(moveTo(value, 1, swayMs, SINE), moveTo(value, -1, swayMs, SINE)));

  return (
    <Animated.View
      testID="sky-particle"
      style={{
        position: 'absolute',
        top: 0,
        left: startX,
        opacity: fall.interpolate({ inputRange: [0, 0.86, 1], outputRange: [opacity, opacity, 0] }),
        transform: [
          { translateY: between(fall, -MARGIN, SKY_WINDOW.height + MARGIN) },
          { translateX: between(sway, 0, drift) },
        ],
      }}
    >
      {isCrystal ? <Crystal size={size} color={color} /> : <View style={dot(size, color)} />}
    </Animated.View>
  );
}
