import { addDays, type DateKey, daysBetween, toDateKey } from '@/base/dates';
import { clamp } from '@/base/rounding';
import type { CyclePrediction, FutureCycleForecast } from '@/prediction/types';
import type { ReceivedPayload } from './payload';
import { isShared, type LinkPermissions } from './permissions';
import { safeParseDate } from './safeParseDate';

export type PartnerDayStatus = 'period' | 'predicted' | 'ovulation' | 'fertile' | 'pms' | 'due';

/** A day without an entry is a regular day. */
export type PartnerDayMarks = Map<DateKey, PartnerDayStatus>;

type Dates =
  'lastPeriodStartDate' | 'nextPeriodDate' | 'ovulationDate' | `${'fertile' | 'pms'}Window${'Start' | 'End'}`;

/** A prediction, or as much of one as is known: a date that is absent marks nothing. */
export type MarkedDates = Partial<Record<Dates, MaybeDate> & Pick<CyclePrediction, 'calculatedAvgPeriodLength'>> & {
  futureCycles: MarkedForecast[];
};
export type MarkedForecast = Partial<
  Record<keyof FutureCycleForecast & `${string}${'Date' | 'Start' | 'End'}`, MaybeDate>
>;

type MaybeDate = Date | null | undefined;
type MayReplace = (mark: PartnerDayStatus) => boolean;

/** The ranges come from another phone, and one of centuries would freeze this one. */
const MAX_RANGE_DAYS = 366;

const anyMark: MayReplace = () => true;
const allButPeriod: MayReplace = (mark) => mark !== 'period';

/** Both ends are included. A range that lacks one, or runs backwards, marks nothing. */
function paint(marks: PartnerDayMarks, status: PartnerDayStatus, from: MaybeDate, to: MaybeDate, mayReplace = anyMark) {
  if (!from || !to) return;
  const lastOffset = Math.min(daysBetween(from, to), MAX_RANGE_DAYS - 1);
  for (let offset = 0; offset <= lastOffset; offset++) {
    const day = toDateKey(addDays(from, offset));
    const mark = marks.get(day);
    if (!mark || mayReplace(mark)) marks.set(day, status);
  }
}

function paintForecast(marks: PartnerDayMarks, cycle: MarkedForecast, sharesFertility: boolean) {
  const start = cycle.expectedStartDate;
  paint(marks, 'predicted', start, cycle.expectedEndDate ?? start);
  if (sharesFertility) {
    paint(marks, 'fertile', cycle.fertileWindowStart, cycle.fertileWindowEnd, (mark) => mark !== 'predicted');
    paint(marks, 'ovulation', cycle.ovulationDate, cycle.ovulationDate);
  }
  paint(marks, 'pms', cycle.pmsWindowStart, start && addDays(start, -1), (mark) => mark === 'fertile');
}

/** The marks of the partner's calendar. The order of painting is their precedence. */
export function buildPartnerDayStatusMap(
  prediction: MarkedDates | null | undefined,
  payload: ReceivedPayload | null | undefined,
  permissions: LinkPermissions,
  dueDate?: Date | null,
): PartnerDayMarks {
  const marks: PartnerDayMarks = new Map();
  if (!payload || !prediction) return marks;
  if (payload.pregnancyMode) {
    paint(marks, 'due', dueDate, dueDate);
    return marks;
  }

  const usualLength = prediction.calculatedAvgPeriodLength;
  const periodLength = usualLength === undefined ? 1 : clamp(usualLength || 5, 2, 8);
  const usualEnd = (start: MaybeDate) => start && addDays(start, periodLength - 1);
  const sharesFertility = isShared(permissions, 'share_fertility');

  if (isShared(permissions, 'share_cycle_phase')) {
    const logged = Array.isArray(payload.recentPeriodLogs) ? payload.recentPeriodLogs : [];
    for (const period of logged) {
      const start = safeParseDate(period?.startDate);
      paint(marks, 'period', start, period?.endDate ? safeParseDate(period.endDate) : usualEnd(start));
    }
    const last = prediction.lastPeriodStartDate;
    // Her usual length must not outlast an end that she has logged.
    const isLogged = last && logged.some((period) => period?.startDate === toDateKey(last));
    if (!isLogged) paint(marks, 'period', last, usualEnd(last));
  }
  if (sharesFertility) {
    paint(marks, 'fertile', prediction.fertileWindowStart, prediction.fertileWindowEnd, allButPeriod);
    paint(marks, 'ovulation', prediction.ovulationDate, prediction.ovulationDate, allButPeriod);
  }
  paint(marks, 'pms', prediction.pmsWindowStart, prediction.pmsWindowEnd, allButPeriod);
  if (isShared(permissions, 'share_next_period')) {
    paint(marks, 'predicted', prediction.nextPeriodDate, usualEnd(prediction.nextPeriodDate));
    for (const cycle of prediction.futureCycles) paintForecast(marks, cycle, sharesFertility);
  }
  return marks;
}
