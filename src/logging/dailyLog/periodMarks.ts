import type { DateKey } from '@/base/dates';
import { isFutureDate } from '@/storage/periodDates';
import { withPeriod } from '@/storage/periodLogs';
import { freeTimeId } from '@/storage/recordId';
import { StorageService } from '@/storage/storageService';
import type { FlowLevel, PeriodLog } from '@/storage/types';

export type PeriodMark = 'start' | 'end';
export type PeriodMarks = Record<PeriodMark, boolean>;

/** Refused is a new period on a day that is yet to come. */
type Outcome = 'recorded' | 'cleared' | 'refused';
type Toggled = { periods: PeriodLog[]; outcome: Outcome };

export const marksOn = (periods: readonly PeriodLog[], day: DateKey): PeriodMarks => ({
  start: periods.some(({ startDate }) => startDate === day),
  end: periods.some(({ endDate }) => endDate === day),
});

function add(periods: PeriodLog[], period: Omit<PeriodLog, 'id'>): Toggled {
  if (isFutureDate(period.startDate)) return { periods, outcome: 'refused' };
  return { periods: withPeriod(periods, { id: freeTimeId(periods, Date.now()), ...period }), outcome: 'recorded' };
}

function toggleStart(periods: PeriodLog[], day: DateKey, flow: FlowLevel): Toggled {
  if (!marksOn(periods, day).start) return add(periods, { startDate: day, flow });
  return { periods: periods.filter(({ startDate }) => startDate !== day), outcome: 'cleared' };
}

function toggleEnd(periods: PeriodLog[], day: DateKey): Toggled {
  const withEnd = (period: PeriodLog, endDate?: DateKey) =>
    periods.map((one) => (one === period ? { ...one, endDate } : one));

  const ending = periods.find(({ endDate }) => endDate === day);
  if (ending) return { periods: withEnd(ending), outcome: 'cleared' };
  const begun = periods.filter(({ startDate }) => startDate <= day).at(-1);
  return begun ? { periods: withEnd(begun, day), outcome: 'recorded' } : add(periods, { startDate: day, endDate: day });
}

/** Sets the mark, or clears it, by the periods as they are stored. `flow` is for a period that it starts. */
export async function togglePeriodMark(mark: PeriodMark, day: DateKey, flow: FlowLevel | null): Promise<Outcome> {
  let outcome: Outcome = 'refused';
  await StorageService.updatePeriodLogs((stored) => {
    const toggled = mark === 'start' ? toggleStart(stored, day, flow ?? 'medium') : toggleEnd(stored, day);
    outcome = toggled.outcome;
    return toggled.periods;
  });
  return outcome;
}
