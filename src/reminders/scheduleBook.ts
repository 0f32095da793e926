import { HOUR_MS } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import type { DailyTime, Notifications } from '@/platform/notifications';
import { otherTabs } from '@/platform/otherTabs';
import { SERVICE_KEYS } from '@/storage/keys';
import { changeRecord, readIntactRecord, readRecordOr, removeRecord, writeRecord } from '@/storage/records';
import { NOTIF_CHANNEL_REMINDERS, NOTIFICATION_COLOR } from './notificationChannels';
import type { ReminderScheduleRequest } from './reminderCatalog';
import { computeFutureDateTrigger, DAILY_LOG_TIME, TODO_TIME } from './reminderTimes';

/** What the app scheduled. It outlives the firing: the record is also the reminder's switch. */
export type ScheduledReminderRecord = {
  identifier: string;
  nativeNotificationId: string;
  title: string;
  body: string;
  /** As asked for, even where the phone was given a moment a few seconds later. Absent for a daily one. */
  triggerDate?: string;
  daily?: DailyTime;
  detailed?: ReminderScheduleRequest['detailed'];
  /** Switched on, but cancelled with the phone until there is a date for it, or she leaves the partner mode. */
  isResting?: boolean;
  scheduledAt: string;
  type: string;
};

const KEY = SERVICE_KEYS.SCHEDULED_REMINDERS;

/** The phone's schedule and the list change as one step, so that neither holds what the other has dropped. */
const inOrder = otherTabs.createQueue('reminders');

const read = () => readRecordOr<ScheduledReminderRecord[]>(KEY, []);

/** For acting on what the list lacks: rejects where `read` would give an empty one for any trouble. */
const readOrFail = async () => (await readIntactRecord<ScheduledReminderRecord[]>(KEY, Array.isArray)) ?? [];

const find = async (identifier: string) => (await read()).find((record) => record.identifier === identifier);

const replace = (identifier: string, replacements: ScheduledReminderRecord[]) =>
  changeRecord<ScheduledReminderRecord[]>(KEY, [], (records) => [
    ...records.filter((record) => record.identifier !== identifier),
    ...replacements,
  ]);

async function handToPhone(phone: Notifications, request: ReminderScheduleRequest): Promise<string | null> {
  const { identifier, title, body, type, daily, triggerDate = new Date() } = request;
  try {
    const look = { channelId: NOTIF_CHANNEL_REMINDERS, color: NOTIFICATION_COLOR };
    const time = daily ?? { date: computeFutureDateTrigger(triggerDate) };
    return await phone.schedule({ identifier, title, body, data: { identifier, type }, ...look }, time);
  } catch (error) {
    console.warn('Notification scheduling error:', error);
    return null;
  }
}

async function place(phone: Notifications, request: ReminderScheduleRequest): Promise<boolean> {
  const { identifier, title, body, type, daily, detailed } = request;
  const triggerDate = daily ? undefined : request.triggerDate?.toISOString();
  await phone.cancel(identifier).catch(ignoreFailure);
  const nativeNotificationId = await handToPhone(phone, request);
  if (!nativeNotificationId) return false;
  const scheduledAt = new Date().toISOString();
  const texts = { title, body, detailed };
  await replace(identifier, [{ identifier, nativeNotificationId, ...texts, triggerDate, daily, scheduledAt, type }]);
  return true;
}

/** Older records of daily reminders lack their time. */
export const dailyTimeOf = ({ daily, type }: ScheduledReminderRecord): DailyTime =>
  daily ?? (type === 'daily-log' ? DAILY_LOG_TIME : TODO_TIME);

/** What the phone has yet to show of a record; nothing when it has fired or rests. */
function pendingRequest(record: ScheduledReminderRecord): ReminderScheduleRequest | null {
  const { identifier, title, body, detailed, type, triggerDate, isResting } = record;
  const texts = { identifier, title, body, detailed, type };
  if (isResting) return null;
  if (!triggerDate) return { ...texts, daily: dailyTimeOf(record) };
  return new Date(triggerDate) <= new Date() ? null : { ...texts, triggerDate: new Date(triggerDate) };
}

/** Without exact alarms Android may ring this much later. */
const LATEST_RING_MS = HOUR_MS;

function mayBeRinging({ daily }: ReminderScheduleRequest, now = new Date()): boolean {
  if (!daily) return false;
  const sinceItsTime = now.getTime() - new Date(now).setHours(daily.hour, daily.minute, 0, 0);
  return sinceItsTime >= 0 && sinceItsTime < LATEST_RING_MS;
}

export const isPending = (record: ScheduledReminderRecord): boolean => pendingRequest(record) !== null;

/** Keeps the phone's schedules and the stored list of them in step. */
export const scheduleBook = {
  read,
  readOrFail,

  write: (records: readonly ScheduledReminderRecord[]) => inOrder(() => writeRecord(KEY, records)),

  add: (phone: Notifications, request: ReminderScheduleRequest) => inOrder(() => place(phone, request)),

  /** As `add`, but a reminder that has been switched off in the meantime stays off. */
  move: (phone: Notifications, request: ReminderScheduleRequest) =>
    inOrder(async () => Boolean(await find(request.identifier)) && place(phone, request)),

  /** Cancels with the phone and keeps the record, so that the switch stays on. */
  rest: (phone: Notifications | null, identifier: string) =>
    inOrder(async () => {
      const record = await find(identifier);
      if (!record) return;
      await phone?.cancel(record.nativeNotificationId);
      await replace(identifier, [{ ...record, isResting: true }]);
    }),

  /**
   * A force stop drops the phone's alarms. One that it still holds is replaced, since the identifier is the same. A daily
   * one that is about to ring is left alone: handed over anew, it would ring tomorrow.
   */
  handOverAgain: (phone: Notifications) =>
    inOrder(async () => {
      for (const record of await read()) {
        const pending = pendingRequest(record);
        if (pending && !mayBeRinging(pending)) await handToPhone(phone, pending);
      }
    }),

  /** Gives each reminder that is yet to come other texts, at its own time. One that the phone then refuses is off. */
  reword: (phone: Notifications, word: (request: ReminderScheduleRequest) => ReminderScheduleRequest) =>
    inOrder(async () => {
      for (const record of await readOrFail()) {
        const pending = pendingRequest(record);
        const request = pending && word(pending);
        if (!request || (request.title === record.title && request.body === record.body)) continue;
        if (!(await place(phone, request))) await replace(record.identifier, []);
      }
    }),

  remove: (phone: Notifications | null, identifier: string) =>
    inOrder(async () => {
      const nativeId = (await find(identifier))?.nativeNotificationId;
      await phone?.cancel(identifier).catch(ignoreFailure);
      if (nativeId && nativeId !== identifier) await phone?.cancel(nativeId).catch(ignoreFailure);
      await replace(identifier, []);
    }),

  clear: (phone: Notifications | null) =>
    inOrder(async () => {
      await phone?.cancelAll().catch(ignoreFailure);
      await removeRecord(KEY);
    }),
};
