import { addDays, type DateKey, daysBetween, isDateKey } from '@/base/dates';
import { isAsPrefilled } from '@/storage/firstRunPeriod';
import { conceptionBefore, isSlip, latestPeriodBy, PREGNANCY_DAYS } from '@/storage/pregnancy';
import type { PeriodLog, UserProfile } from '@/storage/types';

/** Back in the mode sooner than this, she has come back to the same pregnancy. */
const DAYS_TO_KNOW_OF_ANOTHER = 28;

type Known = Partial<
  Pick<UserProfile, 'appMode' | 'isPregnancyMode' | 'pregnancyDueDate' | 'pregnancySpan' | 'createdAt'>
>;

/** None for today: nobody knows of a pregnancy on a period's first day. */
export function dueDateAfter(lastPeriodStart: string | undefined, today: DateKey): DateKey | undefined {
  if (!isDateKey(lastPeriodStart) || lastPeriodStart >= today) return undefined;
  const dueDate = addDays(lastPeriodStart, PREGNANCY_DAYS);
  return dueDate > today ? dueDate : undefined;
}

/** The stored due date, unless it belongs to an earlier pregnancy. Else her last period's, if that is known. */
export function dueDateOnEntering(profile: Known, periods: readonly PeriodLog[], today: DateKey): string | undefined {
  const { appMode, pregnancyDueDate: stored, pregnancySpan: span } = profile;
  const hasHardlyLeft = profile.isPregnancyMode || (span?.until && isSlip(span.until, today));
  if (stored && hasHardlyLeft) return stored;

  const latest = latestPeriodBy(today, periods);
  const lastStart = !latest || latest.beforePregnancy || isAsPrefilled(latest, profile) ? undefined : latest.startDate;
  // From a pregnancy to the partner mode and back, however late, she has told of no end.
  const hasHadTime = appMode !== 'partner' && span?.until && daysBetween(span.until, today) >= DAYS_TO_KNOW_OF_ANOTHER;
  const isEarlier =
    !isDateKey(stored) || stored < today || (lastStart && lastStart > conceptionBefore(stored)) || hasHadTime;
  return isEarlier ? dueDateAfter(lastStart, today) : stored;
}
