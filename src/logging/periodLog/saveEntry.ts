import { isDateKey } from '@/base/dates';
import { readPeriods } from '@/prediction/history';
import { predictCycle } from '@/prediction/predictCycle';
import { findPeriodOn } from '@/prediction/trackedCycle';
import { emptyDailyLog } from '@/storage/dailyLogs';
import { findPeriodNear, validatePeriodDates } from '@/storage/periodDates';
import { withPeriod } from '@/storage/periodLogs';
import { mayBeNoPeriod } from '@/storage/pregnancy';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage, DailyLogs, PeriodLog } from '@/storage/types';
import { findRefusal } from '../shared/measured';
import type { PeriodQuestion } from '../shared/questions';
import { saveDay, withSharedEdits } from '../shared/saveDay';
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
  if (openedOn !== period.startDate) return startedOn(ended, start, days);
  const edited = withSharedEdits(ended, days[openedOn] ?? emptyDailyLog(openedOn), edits);
  // What she has just noted for its old first day is that day's, unless only the period had a note.
  return startedOn({ ...edited, notes: period.notes && edited.notes }, start, days);
}

async function savePeriod(entry: Entry, { language, newId, isAgreed }: Attempt): Promise<Objection | undefined> {
  const { opened, start, isNoPeriod } = entry;
  // Read anew: a sync may have changed them while the sheet was open.
  const [periods, days, profile] = await Promise.all([
    StorageService.readPeriodLogs(),
    StorageService.readDailyLogs(),
    StorageService.readProfile(),
  ]);
  const firstDay = days[start] ?? emptyDailyLog(start);
  const flow = firstDay.flow || 'medium';
  const fresh: PeriodLog = { id: newId, startDate: start, flow, ...(isNoPeriod !== undefined && { isNoPeriod }) };
  const unstored = opened ?? withSharedEdits(fresh, firstDay, dayEditsOf(entry));
  const storedIn = (logs: PeriodLog[]) => (opened ? findStored(logs, opened) : logs.find(({ id }) => id === newId));

  const stored = storedIn(periods);
  // One that was deleted meanwhile comes back only with dates that she has given it.
  const before = stored ?? opened;
  const period = withDates(stored ?? unstored, entry, days);
  if (before?.startDate === period.startDate && before.endDate === period.endDate) return undefined;

  const isNew = !opened && !stored;
  const isUnclear = isNew && mayBeDayAlone(entry, firstDay);
  if (isUnclear) return { question: { kind: 'start', day: start } };

  const isHi = language === 'hi';
  const { isValid, error } = validatePeriodDates(period.startDate, period.endDate, periods, period.id, isHi);
  if (!isValid) return { refusal: error || (isHi ? 'कृपया मान्य तिथि चुनें' : 'Please select a valid date') };
  const near = isNew && !isAgreed && findPeriodNear(periods, start, entry.end || start);
  if (near) {
    const prediction = predictCycle(profile, readPeriods(periods), new Date(), isHi);
    const isRunning = findPeriodOn(start, { periods, prediction }) === near;
    return { question: { kind: 'second', period: near, day: start, isRunning } };
  }
  const isAsked = isNew && !isAgreed && isNoPeriod === undefined;
  if (isAsked && mayBeNoPeriod(start, periods, profile)) return { question: { kind: 'bleeding', day: start } };

  // A new first day's own note would hide the one that the period brings.
  if (period.startDate !== (stored ?? unstored).startDate && days[start]?.notes) {
    await StorageService.updateDailyLog(start, (day) => ({ ...day, notes: period.notes }));
  }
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
