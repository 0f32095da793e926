/*
 * Records channels and reminders on the device, but first checks what Android would have to read
 * from them. A failed check throws a Refusal, which the bridge reports even if the app catches the
 * error. Channels must be made before the reminders that name them.
 */
import { type Answers, Refusal } from '../bridge';
import type { Device } from './device';

/** What Android reads from each kind of trigger, as a number. */
const TRIGGERS: Record<string, string[]> = {
  timeInterval: ['seconds'],
  date: ['timestamp'],
  daily: ['hour', 'minute'],
  weekly: ['weekday', 'hour', 'minute'],
  monthly: ['day', 'hour', 'minute'],
  yearly: ['month', 'day', 'hour', 'minute'],
  channel: [],
};
const PRIORITIES = ['min', 'low', 'default', 'high', 'max'];
/**
 * Six or eight hex digits after the hash, so "#fff" and colour names are refused.
 */
const COLOR = /^#([0-9a-f]{6}|[0-9a-f]{8})$/i;

type Content = { title?: unknown; body?: unknown; color?: unknown; priority?: unknown };
type Trigger = Record<string, unknown>;
type Channel = { name?: unknown; lightColor?: unknown; vibrationPattern?: unknown };

/** The module takes any object here, and refuses or drops what it can't read only later. */
function check(isRight: boolean, what: string) {
  if (!isRight) throw new Refusal(`Android can't read the ${what}.`);
}

export function notificationAnswers(device: Device): Answers {
  const { alarms, channels } = device;
  return {
    'ExpoNotificationChannelManager.setNotificationChannelAsync'(id: string, channel: Channel) {
      // The defaults stand in only for what is left out. A null colour becomes the text "null" and
      // is refused.
      const { name, lightColor = '#000000', vibrationPattern = [] } = channel;
      check(typeof name === 'string', 'name of the channel');
      check(COLOR.test(String(lightColor)), 'colour of the channel');
      // Flattening lets a single number pass as well as a list, and an empty list passes too.
      check([vibrationPattern].flat().every(Number.isFinite), 'vibration of the channel');
      channels.set(id, channel);
      return { id, ...channel };
    },

    'ExpoNotificationScheduler.scheduleNotificationAsync'(id: string, content: Content, trigger: Trigger | null) {
      const { title, body, color = '#000000', priority = 'default' } = content;
      check(
        [title, body].every((text) => typeof text === 'string'),
        'texts of the notification',
      );
      check(COLOR.test(String(color)), 'colour of the notification');
      check(PRIORITIES.includes(String(priority)), 'priority of the notification');
      // No trigger needs no numbers, while an unknown type finds no list and fails the next check.
      // A daily trigger with hour 21 but no minute fails there too.
      const numbers = trigger ? TRIGGERS[String(trigger.type)] : [];
      check(numbers?.every((name) => Number.isFinite(trigger?.[name])) === true, 'trigger of the notification');
      check(!trigger?.channelId || channels.has(String(trigger.channelId)), 'channel, which nobody has made');
      // The same id replaces the earlier reminder. The copies keep later changes to the script's
      // own objects out of the record, though only at the top level.
      alarms.set(id, { content: { ...content }, trigger: trigger && { ...trigger } });
      return id;
    },
    'ExpoNotificationScheduler.cancelScheduledNotificationAsync': (id: string) => void alarms.delete(id),
    'ExpoNotificationScheduler.cancelAllScheduledNotificationsAsync': () => alarms.clear(),
  };
}
