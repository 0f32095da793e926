import { addDays, MINUTE_MS } from '@/base/dates';

export const PERIOD_REMINDER_DAYS_BEFORE = 2;
export const DAILY_LOG_TIME = { hour: 21, minute: 0 };
export const TODO_TIME = { hour: 9, minute: 0 };
/** A reminder that would come sooner than this is put off to its next turn. */
export const LEAD_MS = MINUTE_MS;

const CYCLE_REMINDER_HOUR = 9;
const LATE_ALERT_HOUR = 10;
const ASSUMED_CYCLE_DAYS = 28;

const atHour = (day: Date, hour: number) => new Date(day.getFullYear(), day.getMonth(), day.getDate(), hour);

export const morningOf = (day: Date): Date => atHour(day, CYCLE_REMINDER_HOUR);

/** The morning of that day or, when it is too late for that, of the same day of a later cycle. */
export function cycleReminderTime(day: Date, now: Date): Date {
  let time = morningOf(day);
  while (time.getTime() < now.getTime() + LEAD_MS) time = addDays(time, ASSUMED_CYCLE_DAYS);
  return time;
}

export function nextLateAlertTime(now: Date): Date {
  const today = atHour(now, LATE_ALERT_HOUR);
  return today.getTime() > now.getTime() + LEAD_MS ? today : addDays(today, 1);
}

/** The first moment at which a period expected on that day is called late. */
export const firstLateAlertTime = (expectedDate: Date): Date => atHour(addDays(expectedDate, 1), LATE_ALERT_HOUR);

/** The phone drops a schedule whose moment has passed by the time it gets there. */
export function computeFutureDateTrigger(date: Date, now = new Date()): Date {
  return date.getTime() > now.getTime() + 5_000 ? date : new Date(now.getTime() + 15_000);
}
