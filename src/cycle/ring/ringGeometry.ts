// Angles are in degrees, 0 at twelve o'clock and growing clockwise. Day 1 is the day on which the last period began.
import { daysBetween } from '@/base/dates';
import { clamp } from '@/base/rounding';
import type { CyclePrediction } from '@/prediction/types';

export type Arc = { from: number; to: number };

type WindowDate =
  | 'lastPeriodStartDate'
  | 'ovulationDate'
  | 'fertileWindowStart'
  | 'fertileWindowEnd'
  | 'pmsWindowStart'
  | 'pmsWindowEnd';

/** A prediction rebuilt on a partner's phone holds only the dates that she shares. */
export type RingCycle = Pick<
  CyclePrediction,
  'calculatedAvgCycleLength' | 'calculatedAvgPeriodLength' | 'currentCycleDay' | 'isLate'
> &
  Partial<Record<WindowDate, Date | null> & Pick<CyclePrediction, 'isPeriodActive'>>;

const ARC_GAP = 12;
const SHORTEST_ARC = 16;
/** In the free stretch at the top: past the cycle's end, before the next one's start. */
const LATE_MARKER_ANGLE = 357;

export function polarToCartesian(cx: number, cy: number, radius: number, angle: number) {
  const radians = ((angle - 90) * Math.PI) / 180;
  return { x: cx + radius * Math.cos(radians), y: cy + radius * Math.sin(radians) };
}

/** The path of a clockwise arc; empty when the end doesn't lie after the start. */
export function describeCycleArc(cx: number, cy: number, radius: number, start: number, requestedEnd: number): string {
  // An arc that ends where it starts is drawn as nothing, so a full turn stops just short.
  const end = Math.min(start + 359.5, requestedEnd);
  if (end <= start) return '';
  const pointAt = (angle: number) => {
    const { x, y } = polarToCartesian(cx, cy, radius, angle);
    return `${x.toFixed(2)} ${y.toFixed(2)}`;
  };
  return `M ${pointAt(start)} A ${radius} ${radius} 0 ${end - start <= 180 ? 0 : 1} 1 ${pointAt(end)}`;
}

export function ringSizes(size: number) {
  const stroke = Math.max(10, Math.round(size * 0.068));
  const gap = Math.max(4, Math.round(stroke * 0.45));
  return {
    stroke,
    radius: (size - stroke - 2 * gap) / 2,
    trackWidth: Math.max(4, stroke - 3),
    headingSize: Math.max(24, Math.round(size * 0.145)),
    textSize: Math.max(10.5, Math.round(size * 0.056)),
    textWidth: Math.max(120, size - 2 * (stroke + gap) - 18),
  };
}

/** The days of the windows, each pushed behind the one before it so that none overlaps. */
function windowDays(cycle: RingCycle, length: number, periodDays: number) {
  const start = cycle.lastPeriodStartDate;
  const dayOf = (date: Date | null | undefined, usual: number) =>
    start && date ? daysBetween(start, date) + 1 : usual;
  // Where the bounds cross, the lower one wins.
  const between = (least: number, day: number, most: number) => Math.max(least, Math.min(most, day));

  const wrappedOvulation = ((dayOf(cycle.ovulationDate, length - 14) - 1 + 4 * length) % length) + 1;
  const ovulation = between(periodDays + 3.5, wrappedOvulation, length - 6.5);
  const fertileStart = between(periodDays + 1.2, dayOf(cycle.fertileWindowStart, ovulation - 5), length - 7);
  const fertileEnd = between(fertileStart + 1.5, dayOf(cycle.fertileWindowEnd, ovulation), length - 4);
  const pmsStart = between(fertileEnd + 1.2, dayOf(cycle.pmsWindowStart, length - 5), length - 2);
  const pmsEnd = between(pmsStart + 1.2, dayOf(cycle.pmsWindowEnd, length), length);
  return { fertileStart, fertileEnd, pmsStart, pmsEnd };
}

/** As long as hers usually are, but a period that is over doesn't reach today. */
function periodLengthOf(cycle: RingCycle): number {
  const usual = cycle.calculatedAvgPeriodLength || 5;
  const isOver = cycle.lastPeriodStartDate && cycle.isPeriodActive === false;
  return isOver ? Math.min(usual, cycle.currentCycleDay - 1) : usual;
}

/** Where the three arcs and today's marker lie on one turn of `cycleLength` days. */
export function ringAngles(cycle: RingCycle) {
  const cycleLength = Math.max(14, cycle.calculatedAvgCycleLength || 28);
  const periodDays = clamp(periodLengthOf(cycle), 2, Math.floor(cycleLength * 0.32));
  const perDay = 360 / cycleLength;
  const days = windowDays(cycle, cycleLength, periodDays);

  function arcAfter(before: Arc, firstDay: number, lastDay: number, latestEnd: number): Arc {
    const from = Math.max(before.to + ARC_GAP, (firstDay - 0.5) * perDay);
    return { from, to: Math.min(latestEnd, Math.max(from + SHORTEST_ARC, lastDay * perDay)) };
  }

  const period: Arc = { from: 4, to: clamp(periodDays * perDay, 20, 110) };
  const ovulation = arcAfter(period, days.fertileStart, days.fertileEnd, 325);
  const pms = arcAfter(ovulation, days.pmsStart, days.pmsEnd, 354);
  const today = clamp(cycle.currentCycleDay, 1, cycleLength);
  const marker = cycle.isLate ? LATE_MARKER_ANGLE : Math.max(5, (today - 0.5) * perDay);
  return { cycleLength, arcs: { period, ovulation, pms }, marker };
}

export type RingAngles = ReturnType<typeof ringAngles>;
