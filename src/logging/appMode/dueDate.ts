import { addDays, DAY_MS, type DateKey, formatDate, isDateKey, parseDateKey } from '@/base/dates';
import { gestationWeekWith } from '@/partner/pregnancyProgress';

export type PregnancyProgress = { formattedDueDate: string; daysLeft: number; week: number };

/** Counts whole days of 24 hours, so the day before the due date has none left. */
export function progressAt(now: Date, dueDate: string): PregnancyProgress | undefined {
  if (!isDateKey(dueDate)) return undefined;
  const daysLeft = Math.max(0, Math.floor((parseDateKey(dueDate).getTime() - now.getTime()) / DAY_MS));
  return { formattedDueDate: formatDate(dueDate, 'dd MMM yyyy'), daysLeft, week: gestationWeekWith(daysLeft) };
}

export const shiftedDueDate = (dueDate: string, weeks: number, today: DateKey): DateKey =>
  addDays(isDateKey(dueDate) ? dueDate : today, weeks * 7);
