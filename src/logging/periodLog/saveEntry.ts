import { isDateKey } from '@/base/dates';
import { emptyDailyLog } from '@/storage/dailyLogs';
import { flowAndNotesOf } from '@/storage/firstDay';
import { findPeriodNear, validatePeriodDates } from '@/storage/periodDates';
import { withPeriod } from '@/storage/periodLogs';
import { mayBeNoPeriod } from '@/storage/pregnancy';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage, DailyLogs, PeriodLog } from '@/storage/types';
import { withDayEdits } from '../shared/dayForm';
import { findRefusal } from '../shared/measured';
import type { PeriodQuestion } from '../shared/questions';
import { dropFlowOf, saveDay, withSharedEdits } from '../shared/saveDay';
import { dayEditsOf, type Entry, findStored, mayBeDayAlone, startedOn, targetDayOf } from './entry';

/** Why nothing was stored. */
export type Objection = { refusal?: string; question?: PeriodQuestion };

type Attempt = {
  language: AppLanguage;
  /** What a new period is stored as. */
  newId: string;
  /** She has said that it is a new period, though another lies near. */
  isAgreed?: boolean;
};

/** The period with the dates that she has changed; everything else stays as it is stored. */
function withDates(period: PeriodLog, entry: Entry, days: DailyLogs): PeriodLog {
  const { opened, openedOn, start, end, edits } = entry;
  const ended = opened && end === (opened.endDate ?? '') ? period : { ...period, endDate: end || undefined };
  if (start === opened?.startDate || start === period.startDate) return ended;
  const firstDay = days[period.startDate] ?? emptyDailyLog(period.startDate);
  // What she has changed while its old first day was shown is the period's, and saved for that day too.
  const editsThere = openedOn === period.startDate ? edits : {};
  // A note that only the period holds would be lost if it stayed behind.
  const hasNote = firstDay.notes === flowAndNotesOf(period, firstDay).notes;
  const dayLeft = hasNote ? withDayEdits(firstDay, editsThere) : undefined;
  return startedOn(withSharedEdits(ended, firstDay, editsThere), start, days[start], dayLeft);
}

async function savePeriod(entry: Entry, { language, newId, isAgreed }: Attempt): Promise<Objection | undefined> {
  const { opened, start, isNoPeriod } = entry;
  // Read anew: a sync may have changed them while the sheet was open.
  const [periods, days, profile] = await Promise.all([
    StorageService.readPeriodLogs(),
    StorageService.readDailyLogs(),
    StorageService.readProfile(),
  ]);
  const fresh: PeriodLog = { id: newId, startDate: start, flow: 'medium', ...(isNoPeriod && { isNoPeriod }) };
  const unstored = opened ?? withSharedEdits(fresh, days[start] ?? emptyDailyLog(start), dayEditsOf(entry));
  const storedIn = (logs: PeriodLog[]) => (opened ? findStored(logs, opened) : logs.find(({ id }) => id === newId));

  const stored = storedIn(periods);
  // One that was deleted meanwhile comes back only with dates that she has given it.
  const before = stored ?? opened;
  const period = withDates(stored ?? unstored, entry, days);
  if (before?.startDate === period.startDate && before.endDate === period.endDate) return undefined;

  const isNew = !opened && !stored;
  const isUnclear = isNew && mayBeDayAlone(entry, days[start] ?? emptyDailyLog(start));
  if (isUnclear) return { question: { kind: 'start', day: start } };

  const isHi = language === 'hi';
  const { isValid, error } = validatePeriodDates(period.startDate, period.endDate, periods, period.id, isHi);
  if (!isValid) return { refusal: error || (isHi ? 'कृपया मान्य तिथि चुनें' : 'Please select a valid date') };
  const near = isNew && !isAgreed && findPeriodNear(periods, start, entry.end || start);
  if (near) return { question: { kind: 'second', period: near, day: start } };
  const isAsked = isNew && !isAgreed && isNoPeriod === undefined;
  if (isAsked && mayBeNoPeriod(start, periods, profile)) return { question: { kind: 'bleeding', day: start } };

  // A new first day's own note would hide the one that the period brings.
  if (period.startDate !== (stored ?? unstored).startDate && days[start]?.notes) {
    await StorageService.updateDailyLog(start, (day) => ({ ...day, notes: period.notes }));
  }
  // As after a deletion, a day on which it has not begun keeps her note, but no flow.
  if (stored && stored.startDate < period.startDate) await dropFlowOf(stored);
  await StorageService.updatePeriodLogs((logs) => withPeriod(logs, withDates(storedIn(logs) ?? unstored, entry, days)));
  return undefined;
}

/** Stores the period, then the day. Rejects when a write fails. */
export async function saveEntry(entry: Entry, attempt: Attempt): Promise<Objection | undefined> {
  const refusal = findRefusal(entry.edits)?.[attempt.language];
  if (refusal) return { refusal };
  const objection = entry.includesPeriod ? await savePeriod(entry, attempt) : undefined;
  if (objection) return objection;

  const day = targetDayOf(entry);
  if (isDateKey(day)) await saveDay(day, dayEditsOf(entry));
  return undefined;
}
