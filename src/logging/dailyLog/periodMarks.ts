import type { DateKey } from '@/base/dates';
import type { Bilingual } from '@/base/text';
import { findPeriodStarting } from '@/storage/periodCoverage';
import { findPeriodNear, findPeriodProblem, isFutureDate, isTooLong } from '@/storage/periodDates';
import { withPeriod } from '@/storage/periodLogs';
import { mayBeNoPeriod } from '@/storage/pregnancy';
import { freeTimeId } from '@/storage/recordId';
import { StorageService } from '@/storage/storageService';
import type { FlowLevel, PeriodLog, UserProfile } from '@/storage/types';
import type { PeriodQuestion } from '../shared/questions';

export type PeriodMark = 'start' | 'end';
export type PeriodMarks = Record<PeriodMark, boolean>;

type Done = 'recorded' | 'cleared';
/** `isNoPeriod` says what the mark is of. */
type Outcome = { done?: Done; isNoPeriod?: boolean; refusal?: Bilingual; question?: PeriodQuestion };

/** With a question, the periods are stored only once she has agreed. */
type Plan = Outcome & { periods?: PeriodLog[] };

const NO_START: Bilingual = {
  en: 'Mark the start of this period first.',
  hi: 'पहले इस पीरियड का प्रारंभ दर्ज करें।',
};

export const marksOn = (periods: readonly PeriodLog[], day: DateKey): PeriodMarks => ({
  start: periods.some(({ startDate }) => startDate === day),
  end: periods.some(({ endDate }) => endDate === day),
});

function questionOf(periods: PeriodLog[], day: DateKey, profile: UserProfile | null): PeriodQuestion | undefined {
  const near = findPeriodNear(periods, day, day);
  if (near) return { kind: 'second', period: near, day };
  return mayBeNoPeriod(day, periods, profile) ? { kind: 'bleeding', day } : undefined;
}

type Started = Pick<PeriodLog, 'flow' | 'isNoPeriod'>;

function toggleStart(periods: PeriodLog[], day: DateKey, started: Started, profile: UserProfile | null): Plan {
  const period = findPeriodStarting(periods, day);
  if (period) {
    const others = periods.filter(({ startDate }) => startDate !== day);
    const question: PeriodQuestion = { kind: 'delete', period, day };
    return { periods: others, done: 'cleared', isNoPeriod: period.isNoPeriod, question };
  }
  const refusal = findPeriodProblem(day, '', periods);
  if (refusal) return { refusal };
  return {
    periods: withPeriod(periods, { id: freeTimeId(periods, Date.now()), startDate: day, ...started }),
    done: 'recorded',
    isNoPeriod: started.isNoPeriod,
    question: questionOf(periods, day, profile),
  };
}

function toggleEnd(periods: PeriodLog[], day: DateKey): Plan {
  const withEnd = (period: PeriodLog, endDate?: DateKey) =>
    periods.map((one) => (one === period ? { ...one, endDate } : one));

  const ending = periods.find(({ endDate }) => endDate === day);
  if (ending) return { periods: withEnd(ending), done: 'cleared', isNoPeriod: ending.isNoPeriod };
  const period = periods.filter(({ startDate }) => startDate <= day).at(-1);
  // So long after its start, the end is that of another period.
  const isUnmarked = !period || (isTooLong(period.startDate, day) && !isFutureDate(day));
  const refusal = isUnmarked ? NO_START : findPeriodProblem(period.startDate, day);
  if (!period || refusal) return { refusal };
  return {
    periods: withEnd(period, day),
    done: 'recorded',
    isNoPeriod: period.isNoPeriod,
    question: period.endDate ? { kind: 'moveEnd', period, day } : undefined,
  };
}

/**
 * Sets the mark, or clears it, by the periods as they are stored. `flow` is for a period that it starts.
 * Her answer to a question, `agreed`, holds only while that question is still the one to ask.
 */
export async function togglePeriodMark(
  mark: PeriodMark,
  day: DateKey,
  flow: FlowLevel | null,
  agreed?: PeriodQuestion,
  isNoPeriod = false,
): Promise<Outcome> {
  let outcome: Outcome = {};
  const profile = await StorageService.readProfile();
  const started = { flow: flow ?? 'medium', ...(agreed && { isNoPeriod }) };
  await StorageService.updatePeriodLogs((stored) => {
    const plan = mark === 'start' ? toggleStart(stored, day, started, profile) : toggleEnd(stored, day);
    const { periods, refusal, question, ...told } = plan;
    const goesAhead = periods && JSON.stringify(question) === JSON.stringify(agreed);
    outcome = goesAhead ? told : { refusal, question };
    return goesAhead ? periods : stored;
  });
  // Chosen for this day, it stays there whatever becomes of the period.
  if (flow && mark === 'start' && outcome.done === 'recorded') {
    await StorageService.updateDailyLog(day, (log) => ({ ...log, flow }));
  }
  return outcome;
}
