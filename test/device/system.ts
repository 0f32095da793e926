/*
 * Stands in for the parts of React Native and Expo through which the app meets the system: its
 * phase, the back key, links, alerts, vibration, haptics and the wake lock. What the app does is
 * recorded in `fakeSystem`. For the other direction the test calls `moveAppTo`, `pressBackKey` or
 * `receiveLink`, which call the listeners that the app has added.
 */
import type { AlertButton } from 'react-native';
import type { AppPhase } from '@/platform/appState';
import { fakeCoreModule, fakePackage, fakeState, listen } from './fake';

/**
 * These sets stand outside `fakeState`, so a reset doesn't empty them. A listener stays until the
 * `remove` that it was given is called.
 */
const phaseListeners = new Set<(phase: AppPhase) => void>();
const backListeners = new Set<() => boolean>();
const linkListeners = new Set<(event: { url: string }) => void>();

export const fakeSystem = fakeState(() => ({
  phase: 'active' as AppPhase,
  hasExited: false,
  launchLink: null as string | null,
  openedLinks: [] as string[],
  /** Beginnings of links that no installed app takes, such as "market:". */
  unopenableLinks: [] as string[],
  alerts: [] as { title: string; message?: string; buttons?: AlertButton[] }[],
  /** "selection", an impact style or an outcome type for each feedback played. */
  haptics: [] as string[],
  hasHaptics: true,
  /** The tags under which the screen is kept on. */
  wakeLocks: new Set<string>(),
  vibrations: [] as (number | number[])[],
}));

export function moveAppTo(phase: AppPhase) {
  // Set before the listeners run, so one that reads `currentState` finds the new phase.
  fakeSystem.phase = phase;
  for (const listener of [...phaseListeners]) listener(phase);
}

/** As on a phone, a press that nobody uses leaves the app. */
export function pressBackKey() {
  // Asks the newest listener first and stops at the first that returns true. With no listeners,
  // `some` gives false and the app is left.
  if (![...backListeners].reverse().some((listener) => listener())) fakeSystem.hasExited = true;
}

export function receiveLink(url: string) {
  for (const listener of [...linkListeners]) listener({ url });
}

const canOpen = (url: string) => !fakeSystem.unopenableLinks.some((beginning) => url.startsWith(beginning));

fakeCoreModule('AppState/AppState', {
  // A getter, so that each read gives the phase of that moment and not the one at the time of
  // mocking.
  get currentState() {
    return fakeSystem.phase;
  },
  // Only "change" is played. Listeners for other events go into a set that nobody keeps, so they
  // are never called but can still be removed.
  addEventListener: (event: string, listener: (phase: AppPhase) => void) =>
    listen(event === 'change' ? phaseListeners : new Set(), listener),
});

fakeCoreModule('Utilities/BackHandler', {
  addEventListener: (_event: string, listener: () => boolean) => listen(backListeners, listener),
  exitApp() {
    fakeSystem.hasExited = true;
  },
});

fakeCoreModule('Linking/Linking', {
  canOpenURL: async (url: string) => canOpen(url),
  async openURL(url: string) {
    // A link that can't be opened rejects and doesn't appear in `openedLinks`.
    if (!canOpen(url)) throw new Error(`No app opens ${url}`);
    fakeSystem.openedLinks.push(url);
  },
  getInitialURL: async () => fakeSystem.launchLink,
  addEventListener: (_event: string, listener: (event: { url: string }) => void) => listen(linkListeners, listener),
});

fakeCoreModule('Alert/Alert', {
  // Nobody presses a button here. The test takes the recorded one and calls its `onPress`.
  alert: (title: string, message?: string, buttons?: AlertButton[]) =>
    fakeSystem.alerts.push({ title, message, buttons }),
});

fakeCoreModule('Vibration/Vibration', {
  vibrate: (pattern: number | number[]) => fakeSystem.vibrations.push(pattern),
});

async function play(feedback: string) {
  // Rejects on a phone without haptics, so the app has to cope with a failed promise.
  if (!fakeSystem.hasHaptics) throw new Error('No haptic feedback on this phone.');
  fakeSystem.haptics.push(feedback);
}

fakePackage('expo-haptics', {
  ImpactFeedbackStyle: { Soft: 'soft', Light: 'light', Medium: 'medium', Heavy: 'heavy' },
  NotificationFeedbackType: { Success: 'success', Warning: 'warning', Error: 'error' },
  selectionAsync: () => play('selection'),
  impactAsync: play,
  notificationAsync: play,
});

fakePackage('expo-keep-awake', {
  // Tags form a set: keeping the screen on twice under one tag takes a single release.
  activateKeepAwakeAsync: async (tag: string) => fakeSystem.wakeLocks.add(tag),
  deactivateKeepAwake: async (tag: string) => fakeSystem.wakeLocks.delete(tag),
});
