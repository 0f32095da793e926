import type { DateKey } from '@/base/dates';
import type { FlowLevel, PeriodLog } from '@/storage/types';
import type { Extras } from './extras';

/** What the user has put into the sheet. */
export type Entry = {
  includesPeriod: boolean;
  start: DateKey;
  /** Empty while the period is ongoing. */
  end: DateKey;
  /** The day of a daily log. */
  day: DateKey;
  /** The day on which she opened a logged period. Its record is shown and saved, wherever the start moves. */
  openedOn?: DateKey;
  /** That day isn't the period's first, so its notes are not the period's. */
  isLaterDay: boolean;
  flow: FlowLevel;
  /** The flow is that of a logged period, and she has left it alone. */
  isFlowUntouched: boolean;
  /** Only what she has changed: the rest belongs to the stored record of whichever day she saves. */
  edits: Partial<Extras>;
};

export type DateTarget = 'start' | 'end' | 'day';

export type Opening = { logToEdit?: PeriodLog | null; initialIncludePeriod?: boolean; initialDate?: DateKey };

export function openEntry({ logToEdit, initialIncludePeriod = true, initialDate }: Opening, today: DateKey): Entry {
  const start = logToEdit?.startDate || initialDate || today;
  const openedOn = logToEdit ? initialDate : undefined;
  return {
    includesPeriod: Boolean(logToEdit) || initialIncludePeriod,
    start,
    end: logToEdit?.endDate ?? '',
    day: start,
    openedOn,
    isLaterDay: Boolean(openedOn) && openedOn !== start,
    flow: logToEdit?.flow || 'medium',
    isFlowUntouched: Boolean(logToEdit),
    edits: {},
  };
}

/** The day whose record takes the notes and the extras. */
export const targetDayOf = (entry: Entry): DateKey =>
  entry.openedOn || (entry.includesPeriod ? entry.start : entry.day).trim();

export function withDate(entry: Entry, target: DateTarget, date: DateKey): Entry {
  const passesEnd = target === 'start' && entry.end < date;
  return { ...entry, ...(passesEnd && { end: '' }), [target]: date };
}

export function withPeriodSwitch(entry: Entry, includesPeriod: boolean): Entry {
  return { ...entry, includesPeriod, day: includesPeriod ? entry.day : entry.start };
}
