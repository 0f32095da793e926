import { addDays, type DateKey, daysBetween, isDateKey } from '@/base/dates';
import { conceptionBefore, isSlip, lastPeriodBy, PREGNANCY_DAYS, pregnanciesOf } from '@/storage/pregnancy';
import type { PeriodLog, UserProfile } from '@/storage/types';

/** Back in the mode sooner than this, she has come back to the same pregnancy. */
const DAYS_TO_KNOW_OF_ANOTHER = 28;

/** None for today: nobody knows of a pregnancy on a period's first day. */
export function dueDateAfter(lastPeriodStart: string | undefined, today: DateKey): DateKey | undefined {
  if (!isDateKey(lastPeriodStart) || lastPeriodStart >= today) return undefined;
  const dueDate = addDays(lastPeriodStart, PREGNANCY_DAYS);
  return dueDate > today ? dueDate : undefined;
}

/** The stored due date, unless it belongs to an earlier pregnancy. Else her last period's, if that is known. */
export function dueDateOnEntering(
  profile: Partial<UserProfile>,
  periods: readonly PeriodLog[],
  today: DateKey,
): string | undefined {
  const { appMode, pregnancyDueDate: stored } = profile;
  const until = pregnanciesOf(profile).at(-1)?.until;
  const hasHardlyLeft = profile.isPregnancyMode || (until && isSlip(until, today));
  if (stored && hasHardlyLeft) return stored;

  const last = lastPeriodBy(today, periods);
  const lastStart = last?.beforePregnancy ? undefined : last?.startDate;
  // From a pregnancy to the partner mode and back, however late, she has told of no end.
  const hasHadTime = appMode !== 'partner' && until && daysBetween(until, today) >= DAYS_TO_KNOW_OF_ANOTHER;
  const isEarlier =
    !isDateKey(stored) || stored < today || (lastStart && lastStart > conceptionBefore(stored)) || hasHadTime;
  return isEarlier ? dueDateAfter(lastStart, today) : stored;
}
