import { daysBetween, isDateKey, todayKey } from '@/base/dates';
import type { Bilingual } from '@/base/text';
import { coversDate, lastDayOf } from './periodCoverage';
import type { PeriodLog } from './types';

export const MAX_PERIOD_DAYS = 14;

export type PeriodDateValidation = { isValid: boolean; error?: string };

const MESSAGES = {
  startMissing: {
    en: 'Please select a valid start date (YYYY-MM-DD)',
    hi: 'कृपया प्रारंभ तिथि चुनें (YYYY-MM-DD)',
  },
  startMalformed: {
    en: 'Start date must be in YYYY-MM-DD format (e.g. 2026-08-01)',
    hi: 'प्रारंभ तिथि YYYY-MM-DD प्रारूप में होनी चाहिए (उदा. 2026-08-01)',
  },
  startInFuture: {
    en: 'Start date cannot be in the future for an actual period.',
    hi: 'पीरियड प्रारंभ तिथि भविष्य में नहीं हो सकती।',
  },
  endMalformed: {
    en: 'End date must be in YYYY-MM-DD format (e.g. 2026-08-05)',
    hi: 'समाप्ति तिथि YYYY-MM-DD प्रारूप में होनी चाहिए (उदा. 2026-08-05)',
  },
  endBeforeStart: {
    en: 'End date cannot be earlier than start date.',
    hi: 'समाप्ति तिथि प्रारंभ तिथि के बाद होनी चाहिए।',
  },
  endInFuture: {
    en: 'End date cannot be in the future for an actual period.',
    hi: 'समाप्ति तिथि भविष्य में नहीं हो सकती।',
  },
  tooLong: {
    en: 'Period duration cannot exceed 14 days.',
    hi: 'पीरियड की अवधि 14 दिनों से अधिक नहीं हो सकती।',
  },
} satisfies Record<string, Bilingual>;

export function isValidDateString(text: unknown): boolean {
  return typeof text === 'string' && isDateKey(text.trim());
}

export function isFutureDate(text?: string | null): boolean {
  const day = text?.trim();
  return isDateKey(day) && day > todayKey();
}

export function isTooLong(start: string, end: string): boolean {
  return daysBetween(start, end) + 1 > MAX_PERIOD_DAYS;
}

function otherPeriods(logs: readonly PeriodLog[], editedId?: string | null): PeriodLog[] {
  return logs.filter((log) => log.startDate && !(editedId && log.id === editedId));
}

function findDateProblem(start: string, end: string): Bilingual | undefined {
  if (!start) return MESSAGES.startMissing;
  if (!isValidDateString(start)) return MESSAGES.startMalformed;
  if (isFutureDate(start)) return MESSAGES.startInFuture;
  if (!end) return undefined;
  if (!isValidDateString(end)) return MESSAGES.endMalformed;
  if (end < start) return MESSAGES.endBeforeStart;
  if (isFutureDate(end)) return MESSAGES.endInFuture;
  return isTooLong(start, end) ? MESSAGES.tooLong : undefined;
}

function findOverlap(start: string, end: string, others: PeriodLog[]): Bilingual | undefined {
  const other = others.find((log) => start <= lastDayOf(log) && end >= log.startDate);
  return (
    other && {
      en: `This interval overlaps with an existing period (${other.startDate} to ${lastDayOf(other)}).`,
      hi: `यह तारीख पहले से दर्ज पीरियड (${other.startDate} से ${lastDayOf(other)}) के साथ ओवरलैप करती है।`,
    }
  );
}

/** `validatePeriodDates` for trimmed dates, with the message in both languages. */
export function findPeriodProblem(
  start: string,
  end: string,
  logs: readonly PeriodLog[] = [],
  editedId?: string | null,
) {
  return findDateProblem(start, end) ?? findOverlap(start, end || start, otherPeriods(logs, editedId));
}

/** The latest period so near that a new one from `start` to `end` may be a part of it. */
export function findPeriodNear(logs: readonly PeriodLog[], start: string, end: string): PeriodLog | undefined {
  const daysApart = (log: PeriodLog) =>
    log.startDate < start ? daysBetween(log.startDate, end) : daysBetween(start, lastDayOf(log));
  return otherPeriods(logs)
    .filter((log) => daysApart(log) < MAX_PERIOD_DAYS)
    .at(-1);
}

/** Judges a period about to be saved; an empty end means that it has none yet. */
export function validatePeriodDates(
  startDate?: string | null,
  endDate?: string | null,
  logs: readonly PeriodLog[] = [],
  editedId?: string | null,
  isHi = false,
): PeriodDateValidation {
  const problem = findPeriodProblem(startDate?.trim() ?? '', endDate?.trim() ?? '', logs, editedId);
  return problem ? { isValid: false, error: isHi ? problem.hi : problem.en } : { isValid: true };
}

export function isPeriodDayDisabled(
  day: string,
  mode: 'start' | 'end',
  startDate?: string | null,
  logs: readonly PeriodLog[] = [],
  editedId?: string | null,
): boolean {
  if (!isDateKey(day) || day > todayKey()) return true;
  if (mode === 'end' && startDate && (day < startDate || isTooLong(startDate, day))) return true;
  return otherPeriods(logs, editedId).some((log) => coversDate(log, day));
}
