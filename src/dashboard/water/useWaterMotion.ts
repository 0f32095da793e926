/*
 * Keeps the animated values behind the water: the level springs to each new fill, the splash
 * swells and falls back after an increase, and the tilt follows the sensor while motion is
 * allowed.
 */
import { useEffect, useRef } from 'react';
import { Animated, Easing } from 'react-native';
import { accelerometer } from '@/platform/accelerometer';
import { springTo, timeTo, useMotionValue } from '@/ui/motion/motion';
import { useMayMove } from '@/ui/motion/useMayMove';
import { nextTilt } from './waterGauge';

const READING_INTERVAL_MS = 160;

function useTilt(isMoving: boolean) {
  const tilt = useMotionValue(0);

  useEffect(() => {
    if (!isMoving) return;
    // The last target that was accepted, so a slow turn made of small steps still gets through
    // once it adds up to more than 1.2.
    let lastTilt = 0;
    const stopReading = accelerometer.subscribe(READING_INTERVAL_MS, ({ x }) => {
      const target = nextTilt(x, lastTilt);
      if (target === null) return;
      lastTilt = target;
      springTo(tilt, target, { friction: 10, tension: 28, isInteraction: false }).start();
    });
    return () => {
      stopReading();
      tilt.setValue(0);
    };
  }, [tilt, isMoving]);

  return tilt;
}

/** `fill` runs from 0 to 1. More water splashes; less only drains. */
export function useWaterMotion(fill: number, waterMl: number) {
  const level = useMotionValue(fill);
  const splash = useMotionValue(0);
  const lastSeenMl = useRef(waterMl);
  const tilt = useTilt(useMayMove());

  useEffect(() => {
    springTo(level, fill, { friction: 7, tension: 40 }).start();
    // Looks at the millilitres, since `fill` stays at 1 beyond the goal: going from 2000 to 2250
    // ml of 2000 still splashes.
    if (waterMl > lastSeenMl.current) {
      const rise = timeTo(splash, 1, 160, { easing: Easing.out(Easing.quad) });
      Animated.sequence([rise, springTo(splash, 0, { friction: 6, tension: 35 })]).start();
    }
    lastSeenMl.current = waterMl;
  }, [level, splash, fill, waterMl]);

  return { level, splash, tilt };
}
