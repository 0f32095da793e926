import type { DateKey } from '@/base/dates';
import type { Bilingual } from '@/base/text';
import { findPeriodStarting } from '@/storage/periodCoverage';
import { findPeriodProblem, findUnendedNear, isTooLong, TOO_LONG } from '@/storage/periodDates';
import { withPeriod } from '@/storage/periodLogs';
import { freeTimeId } from '@/storage/recordId';
import { StorageService } from '@/storage/storageService';
import type { FlowLevel, PeriodLog } from '@/storage/types';
import type { PeriodQuestion } from '../periodLog/questions';

export type PeriodMark = 'start' | 'end';
export type PeriodMarks = Record<PeriodMark, boolean>;

type Done = 'recorded' | 'cleared';
type Outcome = { done?: Done; refusal?: Bilingual; question?: PeriodQuestion };

/** With a question, the periods are stored only once she has agreed. */
type Plan = Outcome & { periods?: PeriodLog[] };

export const marksOn = (periods: readonly PeriodLog[], day: DateKey): PeriodMarks => ({
  start: periods.some(({ startDate }) => startDate === day),
  end: periods.some(({ endDate }) => endDate === day),
});

function add(periods: PeriodLog[], period: Omit<PeriodLog, 'id'>): Plan {
  const day = period.startDate;
  const refusal = findPeriodProblem(day, '', periods);
  if (refusal) return { refusal };
  const unended = findUnendedNear(periods, day);
  return {
    periods: withPeriod(periods, { id: freeTimeId(periods, Date.now()), ...period }),
    done: 'recorded',
    question: unended && { kind: 'second', period: unended, day },
  };
}

function toggleStart(periods: PeriodLog[], day: DateKey, flow: FlowLevel): Plan {
  const period = findPeriodStarting(periods, day);
  if (!period) return add(periods, { startDate: day, flow });
  return {
    periods: periods.filter(({ startDate }) => startDate !== day),
    done: 'cleared',
    question: period.endDate || period.notes ? { kind: 'delete', period, day } : undefined,
  };
}

function toggleEnd(periods: PeriodLog[], day: DateKey): Plan {
  const withEnd = (period: PeriodLog, endDate?: DateKey) =>
    periods.map((one) => (one === period ? { ...one, endDate } : one));

  const ending = periods.find(({ endDate }) => endDate === day);
  if (ending) return { periods: withEnd(ending), done: 'cleared' };
  const period = periods.filter(({ startDate }) => startDate <= day).at(-1);
  if (!period) return add(periods, { startDate: day, endDate: day });
  if (isTooLong(period.startDate, day)) return { refusal: TOO_LONG };
  return {
    periods: withEnd(period, day),
    done: 'recorded',
    question: period.endDate ? { kind: 'moveEnd', period, day } : undefined,
  };
}

/**
 * Sets the mark, or clears it, by the periods as they are stored. `flow` is for a period that it starts.
 * Her yes to a question, `agreed`, holds only while that question is still the one to ask.
 */
export async function togglePeriodMark(
  mark: PeriodMark,
  day: DateKey,
  flow: FlowLevel | null,
  agreed?: PeriodQuestion,
): Promise<Outcome> {
  let outcome: Outcome = {};
  await StorageService.updatePeriodLogs((stored) => {
    const plan = mark === 'start' ? toggleStart(stored, day, flow ?? 'medium') : toggleEnd(stored, day);
    const { periods, done, refusal, question } = plan;
    const goesAhead = periods && JSON.stringify(question) === JSON.stringify(agreed);
    outcome = goesAhead ? { done } : { refusal, question };
    return goesAhead ? periods : stored;
  });
  return outcome;
}
