import { addDays, type DateKey, isDateKey } from '@/base/dates';
import { dueDatesOn } from '@/storage/pregnancy';

export function isDueDateOn(today: DateKey, dueDate: DateKey): boolean {
  const { earliest, latest } = dueDatesOn(today);
  return earliest <= dueDate && dueDate <= latest;
}

/** The due date moved by so many weeks, or as it was where no pregnancy of today can have that. */
export function shiftedDueDate(dueDate: string, weeks: number, today: DateKey): string {
  const shifted = addDays(isDateKey(dueDate) ? dueDate : today, weeks * 7);
  return isDueDateOn(today, shifted) ? shifted : dueDate;
}
