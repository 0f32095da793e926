import { daysBetween } from '@/base/dates';
import { LONGEST_CYCLE_GAP } from '@/prediction/history';
import { isBleeding } from '@/storage/pregnancy';
import type { CycleBreak, ReportContext } from '../types';

/** The breaks that reach into the window, oldest first; their first period may lie before it. */
export function findBreaks({ allPeriodLogs, startDate, endDate, user }: ReportContext): CycleBreak[] {
  const periods = allPeriodLogs.filter((log) => !isBleeding(log));
  return periods.flatMap(({ startDate: from, beforePregnancy }, index) => {
    const until = periods[index + 1]?.startDate;
    // The pregnancy that is going on is told by itself, with its due date.
    if (!until && user?.isPregnancyMode) return [];
    const days = daysBetween(from, until ?? endDate);
    const isInWindow = from <= endDate && (until ?? endDate) >= startDate;
    const isPregnancy = Boolean(beforePregnancy);
    return isInWindow && (isPregnancy || days > LONGEST_CYCLE_GAP) ? { from, until, days, isPregnancy } : [];
  });
}
