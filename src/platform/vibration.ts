import * as Feedback from 'expo-haptics';
import { Vibration as Motor } from 'react-native';

export type ImpactStyle = 'soft' | 'light' | 'medium' | 'heavy';
export type OutcomeType = 'success' | 'warning' | 'error';

/** The three requests reject on a device that has no such feedback. */
export type Vibration = {
  selection(): Promise<void>;
  impact(style: ImpactStyle): Promise<void>;
  notification(type: OutcomeType): Promise<void>;
  /** One pulse, or pauses and pulses in turn beginning with a pause, in milliseconds. Never fails. */
  vibrate(pattern: number | readonly number[]): void;
};

const IMPACTS = { soft: 'Soft', light: 'Light', medium: 'Medium', heavy: 'Heavy' } as const;
const OUTCOMES = { success: 'Success', warning: 'Warning', error: 'Error' } as const;

export const vibration: Vibration = {
  selection: () => Feedback.selectionAsync(),
  impact: (style) => Feedback.impactAsync(Feedback.ImpactFeedbackStyle[IMPACTS[style]]),
  notification: (type) => Feedback.notificationAsync(Feedback.NotificationFeedbackType[OUTCOMES[type]]),

  vibrate(pattern) {
    try {
      Motor.vibrate(typeof pattern === 'number' ? pattern : [...pattern]);
    } catch {
      // A device without a motor stays still.
    }
  },
};
