import { addDays, type DateKey, isDateKey } from '@/base/dates';

export const shiftedDueDate = (dueDate: string, weeks: number, today: DateKey): DateKey =>
  addDays(isDateKey(dueDate) ? dueDate : today, weeks * 7);
