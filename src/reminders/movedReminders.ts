import { addDays, daysBetween } from '@/base/dates';
import type { CyclePrediction } from '@/prediction/types';
import {
  dailyLogReminder,
  latePeriodAlert,
  NEUTRAL_TITLE,
  NOTIF_IDS,
  ovulationReminder,
  periodReminder,
  type Reminder,
} from './reminderCatalog';
import {
  firstLateAlertTime,
  LEAD_MS,
  morningOf,
  nextLateAlertTime,
  PERIOD_REMINDER_DAYS_BEFORE,
} from './reminderTimes';
import { dailyTimeOf, type ScheduledReminderRecord } from './scheduleBook';

type CycleDates = Pick<CyclePrediction, 'nextPeriodDate' | 'ovulationDate'>;

/** What becomes of a reminder: it is armed so, it rests, or it stays as it is. */
type Fate = Reminder | 'rests' | 'stays';

const { PERIOD_REMINDER, LATE_PERIOD_ALERT, OVULATION_REMINDER, DAILY_LOG } = NOTIF_IDS;

type OwnReminderRecord = ScheduledReminderRecord & { identifier: (typeof NOTIF_IDS)[keyof typeof NOTIF_IDS] };

const isOwn = (record: ScheduledReminderRecord): record is OwnReminderRecord =>
  Object.values<string>(NOTIF_IDS).includes(record.identifier);

const isAt = (time: Date | null | undefined, other: Date | undefined) => time?.getTime() === other?.getTime();

/** A reminder comes on the predicted day or not at all: the same day of a later cycle would be made up. */
function onlyOn(day: Date, reminder: Reminder, armedFor: Date | null): Fate {
  // Even when that moment has just passed: a dozing phone delivers late.
  if (isAt(armedFor, morningOf(day))) return 'stays';
  return isAt(reminder.triggerDate, morningOf(day)) ? reminder : 'rests';
}

function lateAlertFor(expectedDate: Date, armedFor: Date | null, armedTitle: string, now: Date): Fate {
  const first = firstLateAlertTime(expectedDate);
  // A delay that began while the alert rested, as in a pregnancy, is none.
  if (!armedFor && first <= now) return 'rests';
  // She has been told of this delay; saying it again every morning would only worry her.
  if (armedFor && first <= armedFor && armedFor <= now) return 'stays';
  const time = new Date(Math.max(first.getTime(), nextLateAlertTime(now).getTime()));
  const alert = latePeriodAlert(expectedDate, daysBetween(expectedDate, time), time);
  // The title holds the days late, which may be wrong although the time is right.
  return isAt(armedFor, time) && [alert.title, NEUTRAL_TITLE].includes(armedTitle) ? 'stays' : alert;
}

/** It has no default, so that a new reminder doesn't compile before it has a case of its own. */
function fateOf(record: OwnReminderRecord, dates: CycleDates | null, now: Date): Fate {
  const { identifier, detailed, triggerDate, isResting } = record;
  const armedFor = isResting ? null : new Date(triggerDate ?? 0);
  // Worked out anew in its last minute, a reminder would be put off and never come.
  if (dates && armedFor && armedFor > now && armedFor.getTime() - now.getTime() <= LEAD_MS) return 'stays';
  switch (identifier) {
    case DAILY_LOG:
      return isResting ? dailyLogReminder(dailyTimeOf(record)) : 'stays';
    case PERIOD_REMINDER: {
      if (!dates) return 'rests';
      const reminder = periodReminder(dates.nextPeriodDate, PERIOD_REMINDER_DAYS_BEFORE, now);
      return onlyOn(addDays(dates.nextPeriodDate, -PERIOD_REMINDER_DAYS_BEFORE), reminder, armedFor);
    }
    case LATE_PERIOD_ALERT:
      return dates ? lateAlertFor(dates.nextPeriodDate, armedFor, (detailed ?? record).title, now) : 'rests';
    case OVULATION_REMINDER:
      return dates ? onlyOn(dates.ovulationDate, ovulationReminder(dates.ovulationDate, now), armedFor) : 'rests';
  }
}

/** What the reminders go by: without `dates` there is no cycle to count, and a partner has none of his own. */
type Basis = { dates: CycleDates | null; isPartner: boolean };

/** The switched-on reminders of her own cycle that are to come at another time, and those that are to rest. */
export function movedReminders(records: readonly ScheduledReminderRecord[], { dates, isPartner }: Basis, now: Date) {
  const moved: Reminder[] = [];
  const restingIds: string[] = [];
  for (const record of records.filter(isOwn)) {
    const fate = isPartner ? 'rests' : fateOf(record, dates, now);
    if (typeof fate === 'object') moved.push(fate);
    else if (fate === 'rests' && !record.isResting) restingIds.push(record.identifier);
  }
  return { moved, restingIds };
}
