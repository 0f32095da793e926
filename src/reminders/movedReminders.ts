import { daysBetween } from '@/base/dates';
import type { CyclePrediction } from '@/prediction/types';
import { latePeriodAlert, NOTIF_IDS, ovulationReminder, periodReminder, type Reminder } from './reminderCatalog';
import { firstLateAlertTime, LEAD_MS, nextLateAlertTime, PERIOD_REMINDER_DAYS_BEFORE } from './reminderTimes';
import type { ScheduledReminderRecord } from './scheduleBook';

type CycleDates = Pick<CyclePrediction, 'nextPeriodDate' | 'ovulationDate'>;

function lateAlertFor(expectedDate: Date, armedFor: Date, now: Date): Reminder | null {
  const first = firstLateAlertTime(expectedDate);
  // She has been told of this delay; saying it again every morning would only worry her.
  if (first <= armedFor && armedFor <= now) return null;
  const time = new Date(Math.max(first.getTime(), nextLateAlertTime(now).getTime()));
  return latePeriodAlert(expectedDate, daysBetween(expectedDate, time), time);
}

function reminderFor(identifier: string, dates: CycleDates, armedFor: Date, now: Date): Reminder | null {
  switch (identifier) {
    case NOTIF_IDS.PERIOD_REMINDER:
      return periodReminder(dates.nextPeriodDate, PERIOD_REMINDER_DAYS_BEFORE, now);
    case NOTIF_IDS.OVULATION_REMINDER:
      return ovulationReminder(dates.ovulationDate, now);
    case NOTIF_IDS.LATE_PERIOD_ALERT:
      return lateAlertFor(dates.nextPeriodDate, armedFor, now);
    default:
      return null;
  }
}

/** The switched-on cycle reminders that the prediction wants at another time than they are armed for. */
export function movedReminders(records: readonly ScheduledReminderRecord[], dates: CycleDates, now: Date): Reminder[] {
  return records.flatMap(({ identifier, triggerDate }) => {
    const armedFor = new Date(triggerDate ?? 0);
    const msLeft = armedFor.getTime() - now.getTime();
    // Worked out anew in its last minute, a reminder would be put off and never come.
    if (msLeft > 0 && msLeft <= LEAD_MS) return [];
    const reminder = reminderFor(identifier, dates, armedFor, now);
    return reminder && reminder.triggerDate?.getTime() !== armedFor.getTime() ? [reminder] : [];
  });
}
