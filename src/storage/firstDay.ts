import type { DailyLog, PeriodLog } from './types';

type FlowAndNotes = Pick<PeriodLog, 'flow' | 'notes'>;

/**
 * A period and its first day have one flow and one note, which a save writes into both records. Where older records
 * differ the day's were written last, since the period's never changed without them.
 */
export function flowAndNotesOf(period: FlowAndNotes | undefined, firstDay: DailyLog | undefined): FlowAndNotes {
  return { flow: firstDay?.flow || period?.flow, notes: firstDay?.notes || period?.notes };
}

/** The day as both screens show it, given the period that starts on it. */
export const dayWithPeriod = (day: DailyLog, period: PeriodLog | undefined): DailyLog => ({
  ...day,
  ...flowAndNotesOf(period, day),
});
