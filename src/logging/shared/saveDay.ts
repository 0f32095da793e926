import type { DateKey } from '@/base/dates';
import { emptyDailyLog } from '@/storage/dailyLogs';
import { dayWithPeriod } from '@/storage/firstDay';
import { findPeriodStarting } from '@/storage/periodCoverage';
import { StorageService } from '@/storage/storageService';
import type { DailyLog, PeriodLog } from '@/storage/types';
import { countLogged, type DayEdits, formOf, intercourseOf, withDayEdits } from './dayForm';

/** Gives a period that starts on `day` the edited flow and note. Answers with that period as it was before. */
async function editPeriodOn(day: DateKey, edits: DayEdits): Promise<PeriodLog | undefined> {
  const before = findPeriodStarting(await StorageService.readPeriodLogs(), day);
  if (!before || (edits.flow === undefined && !edits.note)) return before;
  const record = (await StorageService.readDailyLogs())[day] ?? emptyDailyLog(day);
  await StorageService.updatePeriodLogs((periods) =>
    periods.map((period) => (period.startDate === day ? withSharedEdits(period, record, edits) : period)),
  );
  return before;
}

export function withSharedEdits(period: PeriodLog, firstDay: DailyLog, edits: DayEdits): PeriodLog {
  const { flow, notes } = withDayEdits(dayWithPeriod(firstDay, period), edits);
  return { ...period, notes, ...(edits.flow !== undefined && { flow }) };
}

/**
 * Adds her edits to the day as it is stored. The day is written last: its water must not be added twice when she
 * tries again. The daily log saves a whole day, which has a record even if it holds nothing.
 */
export async function saveDay(day: DateKey, edits: DayEdits, { isWholeDay = false } = {}): Promise<DailyLog> {
  const period = await editPeriodOn(day, edits);
  return StorageService.updateDailyLog(day, (stored, isNew) => {
    // Not the period's flow, which she may never have chosen.
    const edited = withDayEdits({ ...stored, notes: dayWithPeriod(stored, period).notes }, edits);
    const form = formOf(edited, {});
    if (isWholeDay) return { ...edited, intercourse: edited.intercourse ?? intercourseOf(form) };
    return isNew && countLogged(form, false) === 0 ? stored : edited;
  });
}
