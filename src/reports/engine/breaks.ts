import { addDays, daysBetween, toDateKey } from '@/base/dates';
import { isCycleGap } from '@/prediction/history';
import { baselineOf } from '@/prediction/learning';
import { lastDayOf, lastDayWith } from '@/storage/periodCoverage';
import { isBleeding, isPregnantOn } from '@/storage/pregnancy';
import type { CycleBreak, ReportContext } from '../types';

/** After so many days without a period she should see a doctor. */
const LONGEST_WAIT_DAYS = 90;

/** The breaks that reach into the window, oldest first; their first period may lie before it. */
export function findBreaks({ allPeriodLogs, startDate, endDate, user, targetDate }: ReportContext): CycleBreak[] {
  const periods = allPeriodLogs.filter((log) => !isBleeding(log));
  const usualDays = baselineOf(user).period;
  return periods.flatMap((period, index) => {
    const { startDate: from, beforePregnancy } = period;
    const next = periods[index + 1];
    // One period, logged on two phones.
    if (next && next.startDate <= addDays(lastDayWith(period, usualDays), 1)) return [];
    // The pregnancy that is going on is told by itself, with its due date.
    if (!next && isPregnantOn(toDateKey(targetDate), user)) return [];
    const until = next?.startDate;
    const days = daysBetween(from, until ?? endDate);
    const isInWindow = from <= endDate && (next ? lastDayOf(next) : endDate) >= startDate;
    const isPregnancy = Boolean(beforePregnancy);
    const isNoCycle = isPregnancy || (next ? !isCycleGap(days) : days >= LONGEST_WAIT_DAYS);
    return isInWindow && isNoCycle ? { from, until, days, isPregnancy } : [];
  });
}
