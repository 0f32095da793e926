export type BiometricPrompt = { message: string; fallbackLabel?: string; cancelLabel?: string };

export type Biometrics = {
  /** True when the device has the hardware and a finger or face is enrolled. Never fails. */
  isAvailable(): Promise<boolean>;
  /** The device's own screen lock is allowed instead. A cancelled or failing prompt gives false. */
  authenticate(prompt: BiometricPrompt): Promise<boolean>;
};

const load = () => import('expo-local-authentication');

export const biometrics: Biometrics = {
  isAvailable: () =>
    load()
      .then(async (device) => (await device.hasHardwareAsync()) && device.isEnrolledAsync())
      .catch(() => false),

  authenticate: ({ message, ...labels }) =>
    load()
      .then((device) => device.authenticateAsync({ promptMessage: message, ...labels, disableDeviceFallback: false }))
      .then(
        ({ success }) => success,
        () => false,
      ),
};
