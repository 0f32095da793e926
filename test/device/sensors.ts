/*
 * Answers for the phone's biometric check and its accelerometer from state that the test sets. No
 * reading comes by itself: the test calls the functions in `fakeAccelerometer.listeners`.
 */
import type { Acceleration } from '@/platform/accelerometer';
import { fakePackage, fakeState, listen } from './fake';

export const fakeBiometrics = fakeState(() => ({
  hasHardware: true,
  isEnrolled: true,
  recognises: true,
  prompts: [] as { promptMessage: string; fallbackLabel?: string; cancelLabel?: string }[],
}));

fakePackage('expo-local-authentication', {
  hasHardwareAsync: async () => fakeBiometrics.hasHardware,
  isEnrolledAsync: async () => fakeBiometrics.isEnrolled,
  async authenticateAsync(prompt: { promptMessage: string }) {
    // Kept before the answer, so a failed check leaves its prompt here too.
    fakeBiometrics.prompts.push(prompt);
    return { success: fakeBiometrics.recognises };
  },
});

export const fakeAccelerometer = fakeState(() => ({
  isAvailable: true,
  intervalMs: 0,
  listeners: new Set<(reading: Acceleration) => void>(),
}));

fakePackage('expo-sensors', {
  Accelerometer: {
    isAvailableAsync: async () => fakeAccelerometer.isAvailable,
    setUpdateInterval(intervalMs: number) {
      fakeAccelerometer.intervalMs = intervalMs;
    },
    // Takes the set at the moment of subscribing, because every reset puts a new one in its place.
    // A listener left over from an earlier test is therefore no longer in `listeners`.
    addListener: (listener: (reading: Acceleration) => void) => listen(fakeAccelerometer.listeners, listener),
  },
});
