/*
 * Pins the ring's numbers and wording with tables of worked cases: arcs and marker in degrees, SVG
 * paths, sizes by width, and the status text. A small builder makes the cycles, with or without
 * window dates, and angles are rounded to two decimals before they're compared.
 */
import { addDays } from '@/base/dates';
import { describeCycleArc, type RingCycle, ringAngles, ringSizes } from './ringGeometry';
import { ringStatus } from './ringWording';

// Late in the evening, so that counting 24-hour spans in place of calendar days would lose one.
const START = new Date(2026, 2, 1, 23);
/**
 * Day 10 is 10 March at midnight, only eight days and an hour after START, yet it must count as
 * the tenth day.
 */
const onDay = (day: number) => addDays(new Date(2026, 2, 1), day - 1);

/**
 * Without windows there's no start date either, so the geometry falls back on its usual days. The
 * windows are day numbers: fertile start, fertile end (also the ovulation day), PMS start and PMS
 * end.
 */
function cycleOf(length: number, period: number, windows?: [number, number, number, number]): RingCycle {
  return {
    calculatedAvgCycleLength: length,
    calculatedAvgPeriodLength: period,
    currentCycleDay: 1,
    isLate: false,
    ...(windows && {
      lastPeriodStartDate: START,
      fertileWindowStart: onDay(windows[0]),
      fertileWindowEnd: onDay(windows[1]),
      ovulationDate: onDay(windows[1]),
      pmsWindowStart: onDay(windows[2]),
      pmsWindowEnd: onDay(windows[3]),
    }),
  };
}

const rounded = (angle: number) => Number(angle.toFixed(2));

// Each row lists from and to for period, ovulation and PMS. In 28 days one day is 12.86°, so five
// period days end at 64.29°. A length of 10 is drawn as 14, with the period held to 4 days,
// 102.86°.
it.each([
  ['no period logged', cycleOf(28, 5), [4, 64.29, 109.29, 180, 289.29, 354]],
  ['no averages', cycleOf(0, 0), [4, 64.29, 109.29, 180, 289.29, 354]],
  ['the usual windows', cycleOf(28, 5, [10, 15, 24, 28]), [4, 64.29, 122.14, 192.86, 302.14, 354]],
  [
    'a period that ended yesterday',
    { ...cycleOf(28, 5, [10, 15, 24, 28]), currentCycleDay: 4, isPeriodActive: false },
    [4, 38.57, 122.14, 192.86, 302.14, 354],
  ],
  ['a long cycle', cycleOf(35, 6, [17, 22, 31, 35]), [4, 61.71, 169.71, 226.29, 313.71, 354]],
  ['a fertile window inside the period', cycleOf(21, 4, [3, 8, 17, 21]), [4, 68.57, 80.57, 137.14, 282.86, 354]],
  ['a cycle shorter than any that is drawn', cycleOf(10, 5), [4, 102.86, 120.86, 192.86, 218.57, 354]],
  ['a fertile window past its cap', cycleOf(90, 5, [84, 86, 88, 90]), [4, 20, 330, 325, 350, 354]],
])('the arcs with %s', (_, cycle, angles) => {
  expect(Object.values(ringAngles(cycle).arcs).flatMap(({ from, to }) => [from, to].map(rounded))).toEqual(angles);
});

// Day 33 is held to day 28 and so shares its angle. Day 1 of 60 would stand at 3° but is raised to
// 5°.
it.each([
  [1, 28, false, 6.43],
  [28, 28, false, 353.57],
  [33, 28, false, 353.57],
  [1, 60, false, 5],
  [3, 28, true, 357],
])('the marker on day %i of %i (late: %s) stands at %d°', (currentCycleDay, length, isLate, angle) => {
  expect(rounded(ringAngles({ ...cycleOf(length, 5), currentCycleDay, isLate }).marker)).toBe(angle);
});

it.each([
  [4, (5 * 360) / 28, 'M 116.66 14.73 A 95.5 95.5 0 0 1 196.04 68.56'],
  [0, 360, 'M 110.00 14.50 A 95.5 95.5 0 1 1 109.17 14.50'],
  [90, 90, ''],
  [330, 325, ''],
])('the path from %d° to %d°', (from, to, path) => {
  expect(describeCycleArc(110, 110, 95.5, from, to)).toBe(path);
});

// The narrow ring rests on minimums: 6.8% of 100 rounds to 7, but the stroke stays at 10.
it.each([
  [220, { stroke: 15, radius: 95.5, trackWidth: 12, headingSize: 32, textWidth: 158 }],
  [100, { stroke: 10, radius: 40, headingSize: 24, textSize: 10.5, textWidth: 120 }],
])('the sizes of a ring %i wide', (size, sizes) => {
  expect(ringSizes(size)).toMatchObject(sizes);
});

it.each([
  [{ isLate: true, daysLate: 1 }, { isHi: false }, '1 Day Late'],
  [{ isLate: true, daysLate: 12 }, { isHi: false }, '12 Days Late'],
  [{ isLate: true, isPeriodActive: true }, { isHi: false, isPartnerView: true }, 'Her Period Active'],
  [{ isPeriodActive: true }, { isHi: true, isPartnerView: true, partnerName: 'आशा' }, 'आशा का पीरियड जारी'],
  [{ daysUntilNextPeriod: 3 }, { isHi: true }, 'पीरियड में 3 दिन शेष'],
])('the status of %j for %j', (cycle, viewer, text) => {
  // Each row overrides these defaults; the third shows that an active period wins over lateness.
  const onTime = { isLate: false, isPeriodActive: false, daysLate: 0, daysUntilNextPeriod: 0 };
  expect(ringStatus({ ...onTime, ...cycle }, viewer).text).toBe(text);
});
