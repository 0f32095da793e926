import { View } from 'react-native';
import { SKY_WINDOW } from '@/ui/sky/skyLayout';
import { dot } from '@/ui/sky/skyMotion';
import { EndlessMotion } from '../motion/EndlessMotion';
import type { Span } from '../motion/endlessPath';

export function TwinkleStar({ index }: { index: number }) {
  return (
    <EndlessMotion
      swings
      durationMs={1400 + 400 * (index % 3)}
      waitMs={320 * index}
      opacity={[0.2, 1]}
      style={{
        position: 'absolute',
        left: (97 * index + 41) % Math.max(280, Math.floor(SKY_WINDOW.width - 30)),
        top: 34 + ((43 * index) % 180),
      }}
    >
      <View testID="twinkle-star" style={dot(4, index % 2 === 1 ? '#E0F2FE' : '#FBBF24')} />
    </EndlessMotion>
  );
}

const FLIGHT_MS = 880;
/** How far a shooting star has come at even times: it is fast at first, and slows down. */
const FLIGHT = Array.from({ length: 17 }, (_, step) => 1 - (1 - step / 16) ** 3);

/** It flares up at once, and goes out as it comes to rest. */
function glowAt(progress: number): number {
  if (progress < 0.12) return progress / 0.12;
  return progress < 0.78 ? 1 - (progress - 0.12) / 6.6 : (0.9 * (1 - progress)) / 0.22;
}

const along = (valueAt: (progress: number) => number) => FLIGHT.map(valueAt) as unknown as Span;

export function ShootingStar({ index, color }: { index: number; color: string }) {
  const tail = { borderRadius: 2, backgroundColor: color };
  return (
    <EndlessMotion
      durationMs={FLIGHT_MS}
      waitMs={4700 + 3000 * index}
      startAt={(4000 + 1100 * index) / (4700 + 3000 * index + FLIGHT_MS)}
      translateX={along((progress) => -210 * progress)}
      translateY={along((progress) => 145 * progress)}
      opacity={along(glowAt)}
      style={{
        position: 'absolute',
        left: (0.22 + ((0.25 * index) % 0.7)) * SKY_WINDOW.width,
        top: 36 + ((52 * index) % 160),
      }}
    >
      <View testID="shooting-star" className="flex-row items-center" style={{ transform: [{ rotate: '-34deg' }] }}>
        <View style={dot(7, '#FFFFFF')} />
        <View style={{ ...tail, width: 34, height: 2.5, marginLeft: -2, opacity: 0.9 }} />
        <View style={{ ...tail, width: 28, height: 1.5, marginLeft: -1, opacity: 0.45 }} />
      </View>
    </EndlessMotion>
  );
}
