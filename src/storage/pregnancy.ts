// The profile holds her pregnancies, and nothing is stored on a period. What they mean for her periods is worked out at
// each reading, so that no edit, deletion, restore or sync can leave a wrong mark behind.

import { addDays, type DateKey, daysBetween, isDateKey } from '@/base/dates';
import { isRecord } from '@/base/guards';
import { DEFAULT_CYCLE_DAYS } from './defaultLengths';
import type { PeriodLog, Pregnancy, UserProfile } from './types';

export const PREGNANCY_DAYS = 280;
const DAYS_TO_CONCEPTION = 14;
/** By then the child is born, whether or not she has left the mode. */
const LONGEST_OVERDUE_DAYS = 21;
/** Midnight may lie between a wrong tap and the one that undoes it. */
const SLIP_DAYS = 1;
/** A longer one is a period that began with spotting: its flow is the first day's. */
const LONGEST_SPOTTING_DAYS = 3;
/** Starts that lie closer are one period, with its date corrected. */
const SHORTEST_CYCLE_DAYS = 15;
/** So long she may bleed after a birth. */
const DAYS_OF_BLEEDING_AFTER = 42;

type Known = Partial<UserProfile> | null | undefined;
export type Marks = Pick<PeriodLog, 'beforePregnancy' | 'inPregnancy'>;

const earlier = (a: DateKey, b: DateKey): DateKey => (a < b ? a : b);
const later = (a: DateKey, b: DateKey): DateKey => (a < b ? b : a);

/** A period that starts after this day came during that pregnancy, or after it. */
export const conceptionBefore = (dueDate: DateKey): DateKey => addDays(dueDate, DAYS_TO_CONCEPTION - PREGNANCY_DAYS);

/** When she left the mode, or when the child must have been born. Without a due date only `from` tells of that. */
function endOf({ from, until, dueDate }: Pregnancy): DateKey {
  const due = isDateKey(dueDate) ? dueDate : addDays(from, PREGNANCY_DAYS);
  const bornBy = addDays(due, LONGEST_OVERDUE_DAYS);
  return until ? earlier(until, bornBy) : bornBy;
}

/** Whoever is pregnant on this day is due between these two. */
export const dueDatesOn = (day: DateKey) => ({
  earliest: addDays(day, 1 - LONGEST_OVERDUE_DAYS),
  latest: addDays(day, PREGNANCY_DAYS),
});

/** Whether a change of the mode on that day is still taken back as a slip. */
export const isSlip = (changedOn: DateKey, today: DateKey): boolean => daysBetween(changedOn, today) <= SLIP_DAYS;

/** Logged as a period, but within a pregnancy. */
export const isBleeding = (log: Marks): boolean => Boolean(log.beforePregnancy && log.inPregnancy);

/** Or what she has called no period herself. */
const isSpotting = ({ startDate, endDate, flow, isNoPeriod }: PeriodLog): boolean =>
  isNoPeriod || (flow === 'spotting' && !(endDate && daysBetween(startDate, endDate) >= LONGEST_SPOTTING_DAYS));

/** Oldest first, whatever order a backup has brought, and without what names no day. */
export const datedPeriods = (periods: readonly PeriodLog[]): PeriodLog[] =>
  periods
    .filter((period) => isDateKey(period?.startDate))
    .sort((a, b) => Number(a.startDate > b.startDate) - Number(a.startDate < b.startDate));

/** What a pregnancy has followed was a period, though it may have begun with a spotting. */
const wasPeriod = ({ beforePregnancy, inPregnancy }: Marks): boolean => Boolean(beforePregnancy && !inPregnancy);

/** The last that was no spotting, which may be a sign of the pregnancy itself. */
export const lastPeriodBy = (day: DateKey, periods: readonly PeriodLog[]): PeriodLog | undefined =>
  datedPeriods(periods)
    .filter((period) => period.startDate <= day && (wasPeriod(period) || !isSpotting(period)))
    .at(-1);

const isGoingOn = ({ until }: Pregnancy): boolean => !until;

/** As stored, slips included. */
function storedIn(profile: unknown): Pregnancy[] {
  const stored: unknown = isRecord(profile) && profile.pregnancies;
  return Array.isArray(stored) ? stored.filter((one) => isRecord(one) && isDateKey(one.from)) : [];
}

/** The profile with all its pregnancies. An older one may tell of the present only by its due date. */
export function withPregnancies(profile: UserProfile): UserProfile {
  const { appMode, pregnancyDueDate: due } = profile;
  const pregnancies = storedIn(profile);
  if (appMode !== 'mother' || !isDateKey(due) || pregnancies.some(isGoingOn)) return profile;
  return { ...profile, pregnancies: [...pregnancies, { from: conceptionBefore(due) }] };
}

/** Oldest first. The one that goes on has the due date that the profile holds. */
export const pregnanciesOf = (profile: Known): Pregnancy[] =>
  storedIn(profile)
    .filter(({ from, until }) => !until || !isSlip(from, until))
    .map((one) => (one.until ? one : { ...one, dueDate: profile?.pregnancyDueDate }));

/** She may stay in the mode with her child. */
export function isPregnantOn(day: DateKey, profile: Known): boolean {
  if (!profile?.isPregnancyMode) return false;
  return day < endOf(pregnanciesOf(profile).find(isGoingOn) ?? { from: day, dueDate: profile.pregnancyDueDate });
}

/** An ended one outweighs its copy from a phone that hasn't heard of the end. All phones must choose the same copy. */
const weightOf = ({ until = '', ...known }: Pregnancy): string => JSON.stringify([until, known]);

/** Those of two profiles. */
export function unitePregnancies(ours: unknown, theirs: unknown): Pregnancy[] | undefined {
  const united = new Map<DateKey, Pregnancy>();
  for (const one of [...storedIn(theirs), ...storedIn(ours)]) {
    const held = united.get(one.from);
    if (!held || weightOf(held) < weightOf(one)) united.set(one.from, one);
  }
  return united.size > 0 ? [...united.values()].sort((a, b) => (a.from < b.from ? -1 : 1)) : undefined;
}

/** She may enter the mode before she conceives, and spot before she knows: what lies between is judged by its flow. */
function isSince({ from, dueDate }: Pregnancy, period: PeriodLog): boolean {
  const conceived = isDateKey(dueDate) ? conceptionBefore(dueDate) : from;
  return period.startDate > (isSpotting(period) ? earlier : later)(from, conceived);
}

const lastBefore = (pregnancy: Pregnancy, periods: PeriodLog[]): PeriodLog | undefined =>
  periods.filter((period) => !isSince(pregnancy, period)).at(-1);

/** By the date that it had when she left the mode, or by one to which she has corrected it since. */
function wasLate({ lastPeriod }: Pregnancy, { startDate }: PeriodLog, cyclesFrom: DateKey): boolean {
  const isCorrected = lastPeriod && Math.abs(daysBetween(lastPeriod, startDate)) < SHORTEST_CYCLE_DAYS;
  return (isCorrected ? earlier(lastPeriod, startDate) : startDate) < cyclesFrom;
}

/** The last period before the pregnancy and the bleedings within it. None, if she left the mode before she was late. */
function followedBy(pregnancy: Pregnancy, periods: PeriodLog[]): { last?: PeriodLog; bleedings: PeriodLog[] } {
  const end = endOf(pregnancy);
  // The first period after a pregnancy may come before she leaves the mode.
  const cyclesFrom = addDays(end, -(pregnancy.cycleLength ?? DEFAULT_CYCLE_DAYS));
  const last = lastBefore(pregnancy, periods);
  if (last && !wasLate(pregnancy, last, cyclesFrom)) return { bleedings: [] };

  const since = periods.filter((period) => isSince(pregnancy, period) && period.startDate <= end);
  // By her yes a spotting ends it, unless she entered the mode only later: then it may have been the first sign.
  const isPeriod = (period: PeriodLog) =>
    period.startDate > pregnancy.from && !(period.isNoPeriod ?? isSpotting(period));
  const next = since.findIndex((period) => period.startDate >= cyclesFrom && isPeriod(period));
  return { last, bleedings: next < 0 ? since : since.slice(0, next) };
}

/** As it is stored. A screen may hand back one that was deleted while it showed it. */
export function withoutMarks<Period extends object>(period: Period): Period {
  const marked: Partial<PeriodLog> | null = period;
  if (!marked?.beforePregnancy) return period;
  const { beforePregnancy, inPregnancy, ...logged } = marked;
  return logged as Period;
}

/** Her periods, with marks on those from which no cycle counts. A bundle's have none yet, the store's do. */
export function withMarks(periods: readonly PeriodLog[], profile: Known): PeriodLog[] {
  const dated = datedPeriods(periods);
  const pregnancies = pregnanciesOf(profile).map((one) => followedBy(one, dated));
  return periods.map((period) => {
    if (!period) return period;
    const inPregnancy = period.isNoPeriod || pregnancies.some(({ bleedings }) => bleedings.includes(period));
    const beforePregnancy = inPregnancy || pregnancies.some(({ last }) => last === period);
    return {
      ...withoutMarks(period),
      ...(beforePregnancy && { beforePregnancy }),
      ...(inPregnancy && { inPregnancy }),
    };
  });
}

/** Whether a period that starts on this day may be the bleeding of a loss or a birth, which only she can tell. */
export function mayBeNoPeriod(day: DateKey, periods: readonly PeriodLog[], profile: Known): boolean {
  const last = lastPeriodBy(day, withMarks(periods, profile));
  const isNear = (one: Pregnancy) => one.from <= day && day <= addDays(endOf(one), DAYS_OF_BLEEDING_AFTER);
  return (!last || Boolean(last.beforePregnancy)) && pregnanciesOf(profile).some(isNear);
}

/** Back by the next day, she has come back to the same pregnancy. */
function entered(earlierOnes: Pregnancy[], periods: PeriodLog[], today: DateKey): Pregnancy[] {
  // A phone whose clock is far behind shows by her records that it is.
  const day = later(today, periods.at(-1)?.startDate ?? '');
  const latest = earlierOnes.at(-1);
  return latest?.until && isSlip(latest.until, day)
    ? [...earlierOnes.slice(0, -1), { from: latest.from }]
    : [...earlierOnes, { from: day }];
}

/** A slip keeps its place, so that no other phone brings it back as a pregnancy. */
function left({ from }: Pregnancy, profile: UserProfile, periods: PeriodLog[], today: DateKey): Pregnancy {
  const { pregnancyDueDate: due = '', avgCycleLength } = profile;
  // A restored one may have a wrong year.
  const isPossible = dueDatesOn(from).earliest <= due && due <= dueDatesOn(today).latest;
  const ended = { from, until: today, dueDate: isPossible ? due : undefined };
  return {
    ...ended,
    cycleLength: Math.min(avgCycleLength || DEFAULT_CYCLE_DAYS, DEFAULT_CYCLE_DAYS),
    lastPeriod: lastBefore(ended, periods)?.startDate,
  };
}

/** The profile with a due date in the mode. She may have stayed there with her child, and be expecting another. */
export function withDueDate(profile: UserProfile, dueDate: DateKey, today: DateKey): UserProfile {
  const changed = { ...profile, pregnancyDueDate: dueDate };
  const { from = '', dueDate: before } = pregnanciesOf(profile).find(isGoingOn) ?? {};
  const conceived = conceptionBefore(dueDate);
  // One from before she entered the mode was a slip of the finger.
  if (!isDateKey(before) || before < from || conceived < before) return changed;
  const ended = storedIn(profile).map((one) => (isGoingOn(one) ? { ...one, dueDate: before, until: conceived } : one));
  return { ...changed, pregnancies: [...ended, { from: today }] };
}

/** Whether the profile holds a pregnancy that goes on if, and only if, it is in the mode. */
export const isModeKept = (profile: UserProfile): boolean =>
  storedIn(profile).some(isGoingOn) === Boolean(profile.isPregnancyMode);

/** The profile with a pregnancy begun or ended, as its mode asks. */
export function withModeKept(profile: UserProfile, logs: readonly PeriodLog[], today: DateKey): UserProfile {
  const stored = storedIn(profile);
  const periods = datedPeriods(logs);
  const pregnancies = profile.isPregnancyMode
    ? entered(stored, periods, today)
    : stored.map((one) => (isGoingOn(one) ? left(one, profile, periods, today) : one));
  return { ...profile, pregnancies };
}
