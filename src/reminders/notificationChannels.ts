import type { NotificationChannel } from '@/platform/notifications';

export const NOTIF_CHANNEL_REMINDERS = 'miravel-reminders';
export const NOTIF_CHANNEL_DEFAULT = 'default';
export const NOTIFICATION_COLOR = '#E91E63';

const SIGNALS = { vibrationPattern: [0, 250, 200, 250], lightColor: NOTIFICATION_COLOR };

export const CHANNELS: readonly NotificationChannel[] = [
  { id: NOTIF_CHANNEL_REMINDERS, name: 'Cycle & Wellness Reminders', ...SIGNALS, isPrivate: true },
  { id: NOTIF_CHANNEL_DEFAULT, name: 'General Alerts', ...SIGNALS },
];
