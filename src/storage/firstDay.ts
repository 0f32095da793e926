import { toDateKey } from '@/base/dates';
import type { DailyLog, PeriodLog, UserProfile } from './types';

type FlowAndNotes = Pick<PeriodLog, 'flow' | 'notes'>;

/**
 * A period and its first day have one flow and one note, which a save writes into both records. Where older records
 * differ the day's were written last, since the period's never changed without them.
 */
export function flowAndNotesOf(period: FlowAndNotes | undefined, firstDay: DailyLog | undefined): FlowAndNotes {
  return { flow: firstDay?.flow || period?.flow, notes: firstDay?.notes || period?.notes };
}

type Created = Partial<Pick<UserProfile, 'createdAt'>> | null | undefined;

const createdAt = (profile: Created) => new Date(profile?.createdAt ?? Number.NaN);

/** The first run names its period after the profile, and gives it a flow without asking her. */
export const hasFirstRunFlow = (period: PeriodLog, profile: Created): boolean =>
  period?.id === String(createdAt(profile).getTime()) && period.flow === 'medium';

/** The first run offers the day on which it is run, and she may only have tapped through it. */
export const isAsPrefilled = (period: PeriodLog, profile: Created): boolean =>
  hasFirstRunFlow(period, profile) &&
  period.startDate === toDateKey(createdAt(profile)) &&
  !period.endDate &&
  !period.notes;

/** The day as both screens show it, given the period that starts on it. */
export const dayWithPeriod = (day: DailyLog, period: PeriodLog | undefined): DailyLog => ({
  ...day,
  ...flowAndNotesOf(period, day),
});
