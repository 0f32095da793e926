import { type Day, daysBetween } from '@/base/dates';
import { clamp } from '@/base/rounding';

const PREGNANCY_DAYS = 280;

/** From 1 to 41: the count stops on the due date. */
export function gestationWeekOn(today: Day, dueDate: Day): number {
  const elapsedDays = clamp(PREGNANCY_DAYS - daysBetween(today, dueDate), 0, PREGNANCY_DAYS);
  return Math.floor(elapsedDays / 7) + 1;
}

export function trimesterOf(week: number): 1 | 2 | 3 {
  if (week <= 13) return 1;
  return week <= 27 ? 2 : 3;
}
