import type { Accelerometer } from './accelerometer';

const GRAVITY = 9.80665;

export const accelerometer: Accelerometer = {
  // Desktop browsers know the event too, but have nothing to report.
  isAvailable: async () => 'DeviceMotionEvent' in window && navigator.maxTouchPoints > 0,

  subscribe(intervalMs, listener) {
    let lastReadingAt = Number.NEGATIVE_INFINITY;
    const onMotion = ({ accelerationIncludingGravity: reading, timeStamp }: DeviceMotionEvent) => {
      if (typeof reading?.x !== 'number' || timeStamp - lastReadingAt < intervalMs) return;
      lastReadingAt = timeStamp;
      listener({ x: reading.x / GRAVITY, y: (reading.y ?? 0) / GRAVITY, z: (reading.z ?? 0) / GRAVITY });
    };
    window.addEventListener('devicemotion', onMotion);
    return () => window.removeEventListener('devicemotion', onMotion);
  },
};
