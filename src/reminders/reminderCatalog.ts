/*
 * Builds the reminder requests and their wordings. The builders know nothing of the privacy choice
 * and always write the detailed text; `worded` applies the choice afterwards, before a request is
 * armed and again when the choice changes. The moment is passed in as `now`, or as a ready
 * trigger, so the builders read no clock.
 */
import { addDays } from '@/base/dates';
import { isOwnKey } from '@/base/guards';
import { countOf, dayCount } from '@/base/text';
import type { DailyTime } from '@/platform/notifications';
import { cycleReminderTime } from './reminderTimes';

/**
 * One fixed identifier for each kind. A reminder armed under an old value couldn't be cancelled by
 * a changed one.
 */
export const NOTIF_IDS = {
  PERIOD_REMINDER: 'miravel-period-reminder',
  LATE_PERIOD_ALERT: 'miravel-late-period-alert',
  OVULATION_REMINDER: 'miravel-ovulation-reminder',
  DAILY_LOG: 'miravel-daily-log',
} as const;

export const todoReminderId = (todoId: string): string => `miravel-todo-${todoId}`;

/** Says nothing to somebody who glances at her lock screen. */
export const NEUTRAL_TITLE = 'Miravel Care';

export type ReminderScheduleRequest = {
  identifier: string;
  title: string;
  body: string;
  type: string;
  triggerDate?: Date;
  /** Wins over `triggerDate`. */
  daily?: DailyTime;
  /** What a discreet wording hides, for the day she turns that off. */
  detailed?: { title: string; body: string };
};

/**
 * The keys also define the types that a `Reminder` may have, so a new kind doesn't compile until
 * it has a discreet body here.
 */
const DISCREET_BODIES = {
  'period-reminder': 'You have a personal reminder scheduled for today.',
  'late-period-alert': 'Daily health and wellness check-in reminder.',
  'ovulation-reminder': 'Daily wellness note available.',
  'daily-log': 'Take a quiet moment for your daily wellness check-in.',
  'todo-reminder': 'You have a personal task reminder.',
};

/** A request in its detailed wording. */
export type Reminder = ReminderScheduleRequest & { type: keyof typeof DISCREET_BODIES };

/**
 * Starts from `detailed` when there is one, so it can be applied repeatedly. 'Buy pads' moves into
 * `detailed` on the first discreet pass, is taken from there on the second, and becomes the body
 * again once discreet mode is off.
 */
export function worded(request: ReminderScheduleRequest, isDiscreet: boolean): ReminderScheduleRequest {
  const { title, body } = request.detailed ?? request;
  // A type without a discreet body keeps its own words even in discreet mode. `detailed` is
  // emptied because the visible text is the true one again.
  if (!isDiscreet || !isOwnKey(DISCREET_BODIES, request.type)) return { ...request, title, body, detailed: undefined };
  return { ...request, title: NEUTRAL_TITLE, body: DISCREET_BODIES[request.type], detailed: { title, body } };
}

export const periodReminder = (nextPeriodDate: Date, daysBefore: number, now: Date): Reminder => ({
  identifier: NOTIF_IDS.PERIOD_REMINDER,
  type: 'period-reminder',
  triggerDate: cycleReminderTime(addDays(nextPeriodDate, -daysBefore), now),
  title: 'Period Reminder',
  body: `Your next period is expected in ${dayCount(daysBefore)}. Stay prepared.`,
});

/**
 * The text is fixed when the alert is armed, so it reads right only if `daysLate` was counted up
 * to `triggerDate`, not up to today.
 */
export function latePeriodAlert(expectedDate: Date, daysLate: number, triggerDate: Date): Reminder {
  const expected = expectedDate.toLocaleDateString(undefined, { month: 'short', day: 'numeric' });
  return {
    identifier: NOTIF_IDS.LATE_PERIOD_ALERT,
    type: 'late-period-alert',
    triggerDate,
    title: `Period ${countOf(daysLate, 'Day')} Late`,
    body: `Your period was expected on ${expected}. Tap to log symptoms or flow.`,
  };
}

export const ovulationReminder = (ovulationDate: Date, now: Date): Reminder => ({
  identifier: NOTIF_IDS.OVULATION_REMINDER,
  type: 'ovulation-reminder',
  triggerDate: cycleReminderTime(ovulationDate, now),
  title: 'Fertile Window',
  body: 'Today is your estimated ovulation day. Your energy is at its peak.',
});

export const dailyLogReminder = (daily: DailyTime): Reminder => ({
  identifier: NOTIF_IDS.DAILY_LOG,
  type: 'daily-log',
  daily,
  title: 'Daily Health Log',
  body: 'Do not forget to log your symptoms and mood today.',
});

export const todoReminder = (todoId: string, todoTitle: string, daily: DailyTime): Reminder => ({
  identifier: todoReminderId(todoId),
  type: 'todo-reminder',
  daily,
  title: 'To-Do Reminder',
  body: todoTitle,
});

export const TEST_NOTIFICATION_TEXTS = {
  discreet: {
    en: { title: NEUTRAL_TITLE, body: 'Your private wellness notifications are active and working.' },
    hi: { title: NEUTRAL_TITLE, body: 'आपकी गोपनीय वेलनेस सूचनाएँ सही ढंग से काम कर रही हैं।' },
  },
  detailed: {
    en: {
      title: 'Miravel Care Reminder',
      body: 'Notification panel alerts are active — your reminders will appear right here.',
    },
    hi: { title: 'मिरावेल केयर रिमाइंडर', body: 'सूचना पैनल अलर्ट सक्रिय हैं — आपके रिमाइंडर समय पर यहाँ दिखेंगे।' },
  },
};

export const ASK_FOR_PERMISSION = { en: 'Please allow notification permission.', hi: 'कृपया सूचना अनुमति दें।' };
