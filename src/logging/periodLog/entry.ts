import type { DateKey } from '@/base/dates';
import { emptyDailyLog } from '@/storage/dailyLogs';
import { dayWithPeriod } from '@/storage/firstDay';
import { findPeriodStarting } from '@/storage/periodCoverage';
import type { CycleRecords, DailyLog, DailyLogs, PeriodLog } from '@/storage/types';
import { changesDay, type DayEdits, joinNotes, withoutRemovals } from '../shared/dayForm';

/** What the user has put into the sheet. */
export type Entry = {
  /** The logged period that she edits, as it was when she opened it. */
  opened?: PeriodLog;
  includesPeriod: boolean;
  /** The sheet began as a period by itself, and she has not said that it is one. */
  isOffer: boolean;
  /** Her answer to whether it is a period or other bleeding. */
  isNoPeriod?: boolean;
  /** The period's first day, or the day of a daily log. */
  start: DateKey;
  /** Empty while the period is ongoing. */
  end: DateKey;
  /** The day on which she opened a logged period. Its record is shown and saved, wherever the start moves. */
  openedOn?: DateKey;
  /** Only what she has changed: the rest belongs to the stored record of whichever day she saves. */
  edits: DayEdits;
};

export type DateTarget = 'start' | 'end' | 'day';

export type Opening = {
  logToEdit?: PeriodLog | null;
  /** Whether she has asked for a period or for a daily log. "Log" may mean either, and then offers a period. */
  initialIncludePeriod?: boolean;
  initialDate?: DateKey;
};

export type LoggedRecords = Pick<CycleRecords, 'periodLogs' | 'dailyLogs'>;

export function openEntry({ logToEdit, initialIncludePeriod, initialDate }: Opening, today: DateKey): Entry {
  const start = logToEdit?.startDate || initialDate || today;
  return {
    opened: logToEdit ?? undefined,
    includesPeriod: Boolean(logToEdit) || initialIncludePeriod !== false,
    isOffer: !logToEdit && initialIncludePeriod === undefined,
    start,
    end: logToEdit?.endDate ?? '',
    openedOn: logToEdit ? initialDate : undefined,
    edits: {},
  };
}

/** The day whose record takes the flow, the notes and the extras. */
export const targetDayOf = ({ openedOn, start }: Entry): DateKey => openedOn || start.trim();

export const dateOf = (entry: Entry, target: DateTarget): DateKey => (target === 'end' ? entry.end : entry.start);

export function withDate(entry: Entry, target: DateTarget, date: DateKey): Entry {
  if (target === 'end') return { ...entry, end: date };
  // Her answer was about a bleeding on another day.
  const to = { ...entry, start: date, end: entry.end < date ? '' : entry.end, isNoPeriod: undefined };
  return targetDayOf(entry) === targetDayOf(to) ? to : { ...to, edits: withoutRemovals(to.edits) };
}

/** By the switch, or by her answer to a question. */
export const withPeriodSaid = (entry: Entry, includesPeriod: boolean): Entry => ({
  ...entry,
  includesPeriod,
  isOffer: false,
});

/** Whether she has logged something of that day, and nothing that only a period has. Spotting comes between periods too. */
export const mayBeDayAlone = ({ isOffer, end, edits }: Entry, record: DailyLog): boolean =>
  isOffer && !end && (edits.flow ?? 'spotting') === 'spotting' && changesDay(record, edits);

function withoutFlow({ flow, ...others }: DayEdits): DayEdits {
  return others;
}

/**
 * The edits that a save takes: a day without a period has no flow but spotting, though she may have chosen one before she
 * switched it so, or moved the period's start past it.
 */
export function dayEditsOf(entry: Entry): DayEdits {
  const { includesPeriod, start, edits } = entry;
  const mayFlow = (includesPeriod && start <= targetDayOf(entry)) || edits.flow === 'spotting';
  return mayFlow ? edits : withoutFlow(edits);
}

/** What is left of the entry once its period has been deleted. */
export const asDayAlone = (entry: Entry): Entry => ({
  ...withPeriodSaid(entry, false),
  opened: undefined,
  openedOn: undefined,
  start: targetDayOf(entry),
  end: '',
  edits: withoutFlow(entry.edits),
});

/** What she began as a new period turns out to be a day of `period`, which then reaches to that day. */
export function asDayOf(entry: Entry, { period, isRunning }: { period: PeriodLog; isRunning?: boolean }): Entry {
  const joined = { ...entry, opened: period, openedOn: entry.start };
  if (entry.start < period.startDate) return { ...joined, end: period.endDate ?? '' };
  return { ...joined, start: period.startDate, end: entry.end || (isRunning ? '' : entry.start) };
}

/**
 * The period with another first day. What a day's record holds is that day's own, and stays there whatever becomes of the
 * period. A note goes along only if no record holds it. The flow always does, and shows where the day has none of its own.
 */
export function startedOn(period: PeriodLog, startDate: DateKey, days: DailyLogs): PeriodLog {
  const [left, day] = [days[period.startDate], days[startDate]];
  const notes = joinNotes(day?.notes, left?.notes ? '' : period.notes) || undefined;
  // A spotting gives way to the day's own flow: a pregnancy would take the whole period for one.
  const flow = (period.flow === 'spotting' && day?.flow) || period.flow;
  return { ...period, startDate, flow, notes };
}

/** A merge may have left the period that she opened with the id of its twin from another phone. */
export const findStored = (periods: readonly PeriodLog[], { id, startDate }: PeriodLog): PeriodLog | undefined =>
  periods.find((period) => period.id === id) ?? findPeriodStarting(periods, startDate);

/** The stored record that the form shows below her edits. */
export function seenDayOf(entry: Entry, { periodLogs, dailyLogs }: LoggedRecords): DailyLog {
  const day = targetDayOf(entry);
  const record = dailyLogs[day] ?? emptyDailyLog(day);
  const edited = entry.opened && (findStored(periodLogs, entry.opened) ?? entry.opened);
  if (!edited || day !== entry.start) return dayWithPeriod(record, findPeriodStarting(periodLogs, day));
  const { flow, notes } = startedOn(edited, day, dailyLogs);
  return { ...record, flow: record.flow || flow, notes };
}
