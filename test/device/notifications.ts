/*
 * Plays the phone's notification service, with its permission, channels, push token and two places
 * for notifications: `shown` for those that appear at once, `scheduled` for those that wait. No
 * clock runs here, so a scheduled one stays in its map until it is cancelled or the state is
 * reset.
 */
import { fakePackage, fakeState } from './fake';

export type FakeNotification = {
  identifier: string;
  content: { title: string; body: string; data: Record<string, unknown>; color: string };
  trigger: { channelId: string; type?: 'date' | 'daily'; date?: Date; hour?: number; minute?: number };
};

export const fakeNotifications = fakeState(() => ({
  isGranted: true,
  /** What the user answers when she is asked. */
  grantsWhenAsked: true,
  timesAsked: 0,
  pushToken: 'ExponentPushToken[test-phone]',
  showsInForeground: false,
  channels: new Map<string, Record<string, unknown>>(),
  shown: [] as FakeNotification[],
  /** By identifier. */
  scheduled: new Map<string, FakeNotification>(),
}));

/**
 * Stands outside `fakeState`, so it counts on from test to test. Use the identifier that was
 * returned and don't expect "assigned-1".
 */
let assignedIds = 0;

fakePackage('expo-notifications', {
  AndroidImportance: { HIGH: 6 },
  AndroidNotificationPriority: { HIGH: 'high' },
  AndroidNotificationVisibility: { PRIVATE: 2 },
  SchedulableTriggerInputTypes: { DATE: 'date', DAILY: 'daily' },

  setNotificationHandler() {
    // Notes only that a handler was set; the handler itself is never called.
    fakeNotifications.showsInForeground = true;
  },
  setNotificationChannelAsync: async (id: string, channel: Record<string, unknown>) =>
    void fakeNotifications.channels.set(id, channel),
  getPermissionsAsync: async () => ({ granted: fakeNotifications.isGranted }),
  async requestPermissionsAsync() {
    fakeNotifications.timesAsked += 1;
    // A permission once given stays, whatever `grantsWhenAsked` says. Without one, that answer
    // becomes the new state, which later looks see too.
    fakeNotifications.isGranted ||= fakeNotifications.grantsWhenAsked;
    return { granted: fakeNotifications.isGranted };
  },
  getExpoPushTokenAsync: async () => ({ data: fakeNotifications.pushToken }),

  async scheduleNotificationAsync(request: Omit<FakeNotification, 'identifier'>) {
    // The request is spread last, so an identifier of its own would win over the assigned one.
    const notification = { identifier: `assigned-${++assignedIds}`, ...request };
    // A trigger with a type, "date" or "daily", waits for its time. One that names only a channel
    // is due at once.
    if (request.trigger.type) fakeNotifications.scheduled.set(notification.identifier, notification);
    else fakeNotifications.shown.push(notification);
    return notification.identifier;
  },
  // Reaches only what still waits; a notification in `shown` stays there.
  cancelScheduledNotificationAsync: async (id: string) => void fakeNotifications.scheduled.delete(id),
  cancelAllScheduledNotificationsAsync: async () => fakeNotifications.scheduled.clear(),
});
