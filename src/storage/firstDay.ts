import type { DailyLog, PeriodLog } from './types';

type FlowAndNotes = Pick<PeriodLog, 'flow' | 'notes'>;

/**
 * The flow and the note of a period's first day. Those in the day's record are what she has said of that day. The period's
 * only stand in for them: they may come from another first day, or be a flow that she never chose.
 */
export function flowAndNotesOf(period: FlowAndNotes | undefined, firstDay: DailyLog | undefined): FlowAndNotes {
  return { flow: firstDay?.flow || period?.flow, notes: firstDay?.notes || period?.notes };
}

/** The day as both screens show it, given the period that starts on it. */
export const dayWithPeriod = (day: DailyLog, period: PeriodLog | undefined): DailyLog => ({
  ...day,
  ...flowAndNotesOf(period, day),
});
