import { type DateKey, daysBetween, formatDate, toDateKey } from '@/base/dates';
import { dueDatesOn, PREGNANCY_DAYS } from '@/storage/pregnancy';
import type { ReceivedPayload } from './payload';
import { safeParseDate } from './safeParseDate';

export type PregnancyProgress = { daysLeft: number; week: number; trimester: 1 | 2 | 3 };

/**
 * By calendar days. The weeks run from 1 to 41, since the count stops on the due date. None once the child must have
 * been born: she may stay in the pregnancy mode with it.
 */
export function progressOn(today: DateKey, dueDate: DateKey): PregnancyProgress | undefined {
  if (dueDate < dueDatesOn(today).earliest) return undefined;
  const daysLeft = Math.max(0, daysBetween(today, dueDate));
  const week = Math.floor(Math.max(0, PREGNANCY_DAYS - daysLeft) / 7) + 1;
  if (week <= 13) return { daysLeft, week, trimester: 1 };
  return { daysLeft, week, trimester: week <= 27 ? 2 : 3 };
}

export type PartnerPregnancySummary = Partial<PregnancyProgress> & {
  dueDate?: Date;
  /** "MMM d", or the text as sent when it names no day. */
  dueStr?: string;
};

/** Counted from today; the week that she sent serves only without a due date. None once that pregnancy is over. */
export function summarizePregnancy(sent: ReceivedPayload, today: DateKey): PartnerPregnancySummary | undefined {
  const dueDate = safeParseDate(sent.dueDate);
  if (!dueDate) {
    return {
      dueStr: sent.dueDate || undefined,
      week: sent.gestationWeek || undefined,
      trimester: sent.currentTrimester || undefined,
    };
  }
  const progress = progressOn(today, toDateKey(dueDate));
  return progress && { dueDate, dueStr: formatDate(dueDate, 'MMM d'), ...progress };
}
