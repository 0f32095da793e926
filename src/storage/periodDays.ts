import { addDays } from '@/base/dates';
import { flowAndNotesOf } from './firstDay';
import { lastDayWith } from './periodCoverage';
import { MAX_PERIOD_DAYS } from './periodDates';
import type { DailyLogs, FlowLevel, PeriodLog } from './types';

const LIGHTEST_FIRST: FlowLevel[] = ['spotting', 'light', 'medium', 'heavy', 'very_heavy', 'disaster'];

const heavier = (a: FlowLevel | undefined, b: FlowLevel | undefined) =>
  LIGHTEST_FIRST.indexOf(a as FlowLevel) < LIGHTEST_FIRST.indexOf(b as FlowLevel) ? b : a;

/** The period with the heaviest flow of its days, and with what she noted on the later ones, each under its date. */
export function withItsDays(period: PeriodLog, days: DailyLogs, usualDays: number): PeriodLog {
  const lastDay = lastDayWith(period, usualDays);
  let { flow, notes = '' } = flowAndNotesOf(period, days[period.startDate]);
  for (let after = 1; after < MAX_PERIOD_DAYS; after++) {
    const date = addDays(period.startDate, after);
    if (date > lastDay) break;
    flow = heavier(flow, days[date]?.flow);
    if (days[date]?.notes) notes += `${notes && '\n'}${date}: ${days[date].notes}`;
  }
  return { ...period, flow, notes: notes || undefined };
}
