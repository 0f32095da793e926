/*
 * Both calls resolve to false without showing a prompt or loading a module.
 */
import type { Biometrics } from './biometrics';

export const biometrics: Biometrics = {
  isAvailable: async () => false,
  authenticate: async () => false,
};
