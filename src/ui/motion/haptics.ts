import { ignoreFailure } from '@/base/failures';
import { keyValueStore } from '@/platform/keyValueStore';
import { vibration } from '@/platform/vibration';
import { EXTERNAL_USER_KEYS } from '@/storage/keys';

/** Holds the plain text "true" or "false"; no key means on. */
const SWITCH_KEY = EXTERNAL_USER_KEYS.HAPTICS_ENABLED;
const CELEBRATION_ECHO_MS = 120;

/**
 * The feel of taps and outcomes. No feedback makes its caller wait, and none fails: where a device
 * refuses the request, a vibration pattern plays instead. Each can be handed on as a handler.
 */
export class HapticsService {
  /** On until the stored switch has been read. */
  private storedSwitch = true;
  /** A choice made in this run, which a late answer of the store can't undo. */
  private chosenSwitch: boolean | undefined;

  constructor() {
    keyValueStore.getItem(SWITCH_KEY).then((text) => {
      this.storedSwitch = (text ?? 'true') === 'true';
    }, ignoreFailure);
  }

  isEnabled = (): boolean => this.chosenSwitch ?? this.storedSwitch;

  setEnabled = async (enabled: boolean): Promise<void> => {
    this.chosenSwitch = enabled;
    await keyValueStore.setItem(SWITCH_KEY, String(enabled)).catch(ignoreFailure);
    if (enabled) this.selection();
  };

  selection = () => this.play(() => vibration.selection(), [0, 8]);
  softTick = () => this.play(() => vibration.impact('soft'), [0, 10]);
  light = () => this.play(() => vibration.impact('light'), [0, 14]);
  medium = () => this.play(() => vibration.impact('medium'), [0, 24]);
  heavy = () => this.play(() => vibration.impact('heavy'), [0, 36]);
  success = () => this.play(() => vibration.notification('success'), [0, 16, 35, 22]);
  warning = () => this.play(() => vibration.notification('warning'), [0, 28, 30, 28]);
  error = () => this.play(() => vibration.notification('error'), [0, 35, 30, 42]);

  notificationSuccess = () => this.success();
  notificationWarning = () => this.warning();
  notificationError = () => this.error();

  /** For rewards: a success with a soft echo. */
  celebrate = () => {
    const successWithEcho = async () => {
      await vibration.notification('success');
      setTimeout(() => this.play(() => vibration.impact('soft')), CELEBRATION_ECHO_MS);
    };
    this.play(successWithEcho, [0, 18, 45, 22]);
  };

  private play(request: () => Promise<void>, fallbackPattern?: number[]): void {
    if (!this.isEnabled()) return;
    // Inside a promise, so that a request that throws at once falls back like one that rejects.
    new Promise((resolve) => resolve(request())).catch(() => {
      if (fallbackPattern && this.isEnabled()) vibration.vibrate(fallbackPattern);
    });
  }
}

export const Haptics = new HapticsService();
export const HapticFeedback = Haptics;
