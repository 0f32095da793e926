import type { DateKey } from '@/base/dates';
import { emptyDailyLog } from '@/storage/dailyLogs';
import { dayWithPeriod, flowAndNotesOf } from '@/storage/firstDay';
import { findPeriodStarting } from '@/storage/periodCoverage';
import type { CycleRecords, DailyLog, PeriodLog } from '@/storage/types';
import { type DayEdits, joinNotes, withoutRemovals } from '../dailyLog/dayForm';

/** What the user has put into the sheet. */
export type Entry = {
  /** The logged period that she edits, as it was when she opened it. */
  opened?: PeriodLog;
  includesPeriod: boolean;
  start: DateKey;
  /** Empty while the period is ongoing. */
  end: DateKey;
  /** The day of a daily log. */
  day: DateKey;
  /** The day on which she opened a logged period. Its record is shown and saved, wherever the start moves. */
  openedOn?: DateKey;
  /** Only what she has changed: the rest belongs to the stored record of whichever day she saves. */
  edits: DayEdits;
};

export type DateTarget = 'start' | 'end' | 'day';

export type Opening = { logToEdit?: PeriodLog | null; initialIncludePeriod?: boolean; initialDate?: DateKey };

export type LoggedRecords = Pick<CycleRecords, 'periodLogs' | 'dailyLogs'>;

export function openEntry({ logToEdit, initialIncludePeriod = true, initialDate }: Opening, today: DateKey): Entry {
  const start = logToEdit?.startDate || initialDate || today;
  return {
    opened: logToEdit ?? undefined,
    includesPeriod: Boolean(logToEdit) || initialIncludePeriod,
    start,
    end: logToEdit?.endDate ?? '',
    day: start,
    openedOn: logToEdit ? initialDate : undefined,
    edits: {},
  };
}

/** The day whose record takes the flow, the notes and the extras. */
export const targetDayOf = (entry: Entry): DateKey =>
  entry.openedOn || (entry.includesPeriod ? entry.start : entry.day).trim();

function withEditsAlong(from: Entry, to: Entry): Entry {
  return targetDayOf(from) === targetDayOf(to) ? to : { ...to, edits: withoutRemovals(to.edits) };
}

export function withDate(entry: Entry, target: DateTarget, date: DateKey): Entry {
  const passesEnd = target === 'start' && entry.end < date;
  return withEditsAlong(entry, { ...entry, ...(passesEnd && { end: '' }), [target]: date });
}

export function withPeriodSwitch(entry: Entry, includesPeriod: boolean): Entry {
  return withEditsAlong(entry, { ...entry, includesPeriod, day: includesPeriod ? entry.day : entry.start });
}

/** What she began as a new period turns out to be a day of `period`. */
export function asDayOf(entry: Entry, period: PeriodLog): Entry {
  const isEarlier = entry.start < period.startDate;
  const start = isEarlier ? entry.start : period.startDate;
  return { ...entry, opened: period, openedOn: entry.start, start, end: entry.end < period.startDate ? '' : entry.end };
}

/** The period with another first day. Its note comes along, after one that the day has of its own. */
export function startedOn(period: PeriodLog, startDate: DateKey, record: DailyLog | undefined): PeriodLog {
  const notes = joinNotes(record?.notes, period.notes) || undefined;
  return { ...period, startDate, flow: record?.flow || period.flow, notes };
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
  const { flow, notes } = startedOn({ ...edited, ...flowAndNotesOf(edited, dailyLogs[edited.startDate]) }, day, record);
  return { ...record, flow, notes };
}
