import { useEffect, useRef, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { type BurstSpark, createBurst, withoutBurst } from '@/ui/sky/bursts';
import { FestivalSkyEvents } from '@/ui/sky/festivalSkyEvents';
import type { SkyType } from '@/ui/sky/skyLayout';
import { between, dot, moveTo, useRunningValue } from '@/ui/sky/skyMotion';

const FLIGHT_MS = 820;
const BURST_LIFE_MS = 900;
const MAX_OLD_SPARKS = 30;

function InteractiveBurstSpark({ spark }: { spark: BurstSpark }) {
  const flight = useRunningValue(0, (value) => moveTo(value, 1, FLIGHT_MS, Easing.out(Easing.quad)));

  return (
    <Animated.View
      testID="burst-spark"
      style={{
        position: 'absolute',
        left: spark.x,
        top: spark.y,
        opacity: between(flight, 1, 0),
        transform: [
          { translateX: between(flight, 0, spark.dx) },
          { translateY: between(flight, 0, spark.dy) },
          { scale: between(flight, 1.3, 0.35) },
        ],
        ...dot(spark.size, spark.color),
      }}
    />
  );
}

/** Holds the sparks apart from the rest of the sky, which a burst then doesn't redraw. */
export function Sparks({ type }: { type: SkyType }) {
  const [sparks, setSparks] = useState<BurstSpark[]>([]);
  const burstCount = useRef(0);

  useEffect(
    () =>
      FestivalSkyEvents.subscribe((options) => {
        burstCount.current += 1;
        const burstNumber = burstCount.current;
        const burst = createBurst(burstNumber, type, options);
        setSparks((shown) => [...shown.slice(-MAX_OLD_SPARKS), ...burst]);
        setTimeout(() => setSparks((shown) => withoutBurst(shown, burstNumber)), BURST_LIFE_MS);
      }),
    [type],
  );

  return sparks.map((spark) => <InteractiveBurstSpark key={spark.id} spark={spark} />);
}
