import { ignoreFailure } from '@/base/failures';

/** In units of g, gravity included. */
export type Acceleration = { x: number; y: number; z: number };

export type Accelerometer = {
  /** Never fails. */
  isAvailable(): Promise<boolean>;
  /** Returns the call that ends the readings. Without a sensor none ever comes. */
  subscribe(intervalMs: number, listener: (reading: Acceleration) => void): () => void;
};

const loadSensor = () => import('expo-sensors').then((sensors) => sensors.Accelerometer);

export const accelerometer: Accelerometer = {
  isAvailable: () =>
    loadSensor()
      .then((sensor) => sensor.isAvailableAsync())
      .catch(() => false),

  subscribe(intervalMs, listener) {
    let isWanted = true;
    let subscription: { remove(): void } | undefined;
    loadSensor()
      .then(async (sensor) => {
        if (!(await sensor.isAvailableAsync()) || !isWanted) return;
        sensor.setUpdateInterval(intervalMs);
        subscription = sensor.addListener(listener);
      })
      .catch(ignoreFailure);
    return () => {
      isWanted = false;
      subscription?.remove();
    };
  },
};
