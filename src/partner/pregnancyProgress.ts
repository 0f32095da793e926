import { type Day, daysBetween, formatDate } from '@/base/dates';
import { clamp } from '@/base/rounding';
import { PREGNANCY_DAYS } from '@/storage/pregnancy';
import type { ReceivedPayload } from './payload';
import { safeParseDate } from './safeParseDate';

/** From 1 to 41: the count stops on the due date. */
export function gestationWeekWith(daysLeft: number): number {
  const elapsedDays = clamp(PREGNANCY_DAYS - daysLeft, 0, PREGNANCY_DAYS);
  return Math.floor(elapsedDays / 7) + 1;
}

export const gestationWeekOn = (today: Day, dueDate: Day): number => gestationWeekWith(daysBetween(today, dueDate));

export function trimesterOf(week: number): 1 | 2 | 3 {
  if (week <= 13) return 1;
  return week <= 27 ? 2 : 3;
}

export type PartnerPregnancySummary = {
  dueDate?: Date;
  /** "MMM d", or the text as sent when it names no day. */
  dueStr?: string;
  daysLeft?: number;
  week?: number;
  trimester?: 1 | 2 | 3;
};

/** Counted from today; the week that she sent serves only without a due date. */
export function summarizePregnancy(sent: ReceivedPayload, today: Day): PartnerPregnancySummary {
  const dueDate = safeParseDate(sent.dueDate);
  if (!dueDate) {
    return {
      dueStr: sent.dueDate || undefined,
      week: sent.gestationWeek || undefined,
      trimester: sent.currentTrimester || undefined,
    };
  }
  const week = gestationWeekOn(today, dueDate);
  const daysLeft = Math.max(0, daysBetween(today, dueDate));
  return { dueDate, dueStr: formatDate(dueDate, 'MMM d'), daysLeft, week, trimester: trimesterOf(week) };
}
