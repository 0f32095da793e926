import { daysBetween, toDateKey } from '@/base/dates';
import { isCycleGap, LONGEST_CYCLE_GAP } from '@/prediction/history';
import { lastDayOf } from '@/storage/periodCoverage';
import { isBleeding, isPregnantOn } from '@/storage/pregnancy';
import type { CycleBreak, ReportContext } from '../types';

/** The breaks that reach into the window, oldest first; their first period may lie before it. */
export function findBreaks({ allPeriodLogs, startDate, endDate, user, targetDate }: ReportContext): CycleBreak[] {
  const periods = allPeriodLogs.filter((log) => !isBleeding(log));
  return periods.flatMap(({ startDate: from, beforePregnancy }, index) => {
    const next = periods[index + 1];
    // The pregnancy that is going on is told by itself, with its due date.
    if (!next && isPregnantOn(toDateKey(targetDate), user)) return [];
    const until = next?.startDate;
    const days = daysBetween(from, until ?? endDate);
    const isInWindow = from <= endDate && (next ? lastDayOf(next) : endDate) >= startDate;
    const isPregnancy = Boolean(beforePregnancy);
    const isNoCycle = isPregnancy || (next ? !isCycleGap(days) : days > LONGEST_CYCLE_GAP);
    return isInWindow && isNoCycle ? { from, until, days, isPregnancy } : [];
  });
}
