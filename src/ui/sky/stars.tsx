import { Animated, Easing, View } from 'react-native';
import { SKY_WINDOW } from '@/ui/sky/skyLayout';
import { between, dot, moveTo, repeat, SINE, useRunningValue } from '@/ui/sky/skyMotion';

export function TwinkleStar({ index }: { index: number }) {
  const fadeMs = 1400 + 400 * (index % 3);
  const opacity = useRunningValue(0.25, (value) =>
    repeat(moveTo(value, 1, fadeMs, SINE, 320 * index), moveTo(value, 0.2, fadeMs, SINE)),
  );

  return (
    <Animated.View
      testID="twinkle-star"
      style={{
        position: 'absolute',
        left: (97 * index + 41) % Math.max(280, Math.floor(SKY_WINDOW.width - 30)),
        top: 34 + ((43 * index) % 180),
        opacity,
        ...dot(4, index % 2 === 1 ? '#E0F2FE' : '#FBBF24'),
      }}
    />
  );
}

export function ShootingStar({ index, color }: { index: number; color: string }) {
  const flight = useRunningValue(0, (value) =>
    repeat(
      moveTo(value, 1, 880, Easing.out(Easing.cubic), 700 + 1900 * index),
      moveTo(value, 0, 0, Easing.linear, 4000 + 1100 * index),
    ),
  );
  const tail = { borderRadius: 2, backgroundColor: color };

  return (
    <Animated.View
      testID="shooting-star"
      style={{
        position: 'absolute',
        left: (0.22 + ((0.25 * index) % 0.7)) * SKY_WINDOW.width,
        top: 36 + ((52 * index) % 160),
        flexDirection: 'row',
        alignItems: 'center',
        opacity: flight.interpolate({ inputRange: [0, 0.12, 0.78, 1], outputRange: [0, 1, 0.9, 0] }),
        transform: [
          { translateX: between(flight, 0, -210) },
          { translateY: between(flight, 0, 145) },
          { rotate: '-34deg' },
        ],
      }}
    >
      <View style={dot(7, '#FFFFFF')} />
      <View style={{ ...tail, width: 34, height: 2.5, marginLeft: -2, opacity: 0.9 }} />
      <View style={{ ...tail, width: 28, height: 1.5, marginLeft: -1, opacity: 0.45 }} />
    </Animated.View>
  );
}
