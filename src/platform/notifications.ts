import type * as Expo from 'expo-notifications';

export type NotificationChannel = {
  id: string;
  name: string;
  /** Pauses and pulses in turn, in milliseconds. */
  vibrationPattern: readonly number[];
  lightColor: string;
  /** Hides the texts on the lock screen; otherwise the phone's own rule holds. */
  isPrivate?: boolean;
};

export type NotificationRequest = {
  /** A later request with the same identifier replaces this one. */
  identifier?: string;
  title: string;
  body: string;
  data?: Record<string, unknown>;
  channelId: string;
  color: string;
};

export type DailyTime = { hour: number; minute: number };

/** Once at a moment, or every day at a local time. */
export type NotificationTime = { date: Date } | DailyTime;

/** Every channel and notification is of high importance, with the default sound, vibration and a badge. */
export type Notifications = {
  /** False where the facility can't be loaded; every other operation fails there. */
  isAvailable(): boolean;
  /** Installs the rule that a notification shows, sounds and counts while the app is open too. */
  showInForeground(): void;
  setChannel(channel: NotificationChannel): Promise<void>;
  /** Never asks the user. */
  hasPermission(): Promise<boolean>;
  requestPermission(): Promise<boolean>;
  getPushToken(projectId: string): Promise<string | null>;
  /** Shows the notification at once and gives its id. */
  present(request: NotificationRequest): Promise<string>;
  /** Gives the id of the schedule. */
  schedule(request: NotificationRequest, time: NotificationTime): Promise<string>;
  cancel(id: string): Promise<void>;
  cancelAll(): Promise<void>;
};

const expo = (): typeof Expo => require('expo-notifications');

function hand(
  { identifier, title, body, data = {}, color }: NotificationRequest,
  trigger: Expo.NotificationTriggerInput,
) {
  const content = { title, body, data, color, sound: 'default', priority: expo().AndroidNotificationPriority.HIGH };
  return expo().scheduleNotificationAsync({ ...(identifier && { identifier }), content, trigger });
}

export const notifications: Notifications = {
  isAvailable() {
    try {
      return typeof expo().scheduleNotificationAsync === 'function';
    } catch {
      return false;
    }
  },

  showInForeground: () =>
    expo().setNotificationHandler({
      handleNotification: async () => ({
        shouldShowBanner: true,
        shouldShowList: true,
        shouldPlaySound: true,
        shouldSetBadge: true,
      }),
    }),

  async setChannel({ id, name, vibrationPattern, lightColor, isPrivate }) {
    const { AndroidImportance, AndroidNotificationVisibility, setNotificationChannelAsync } = expo();
    // No sound is named: a channel takes a name for a file of the app's, and plays the default without one.
    await setNotificationChannelAsync(id, {
      name,
      importance: AndroidImportance.HIGH,
      enableVibrate: true,
      vibrationPattern: [...vibrationPattern],
      lightColor,
      showBadge: true,
      ...(isPrivate && { lockscreenVisibility: AndroidNotificationVisibility.PRIVATE }),
    });
  },

  hasPermission: async () => (await expo().getPermissionsAsync()).granted,
  requestPermission: async () => (await expo().requestPermissionsAsync()).granted,
  getPushToken: async (projectId) => (await expo().getExpoPushTokenAsync({ projectId })).data || null,

  // Android reads the channel from the trigger; one that names nothing else fires at once.
  present: async (request) => hand(request, { channelId: request.channelId }),

  async schedule(request, time) {
    const { DATE, DAILY } = expo().SchedulableTriggerInputTypes;
    const { channelId } = request;
    return hand(request, 'date' in time ? { type: DATE, channelId, ...time } : { type: DAILY, channelId, ...time });
  },

  cancel: async (id) => expo().cancelScheduledNotificationAsync(id),
  cancelAll: async () => expo().cancelAllScheduledNotificationsAsync(),
};
