// Which periods a pregnancy has followed. The store applies these rules to every change, so that no way into or out of
// the mode has to remember them.

import { addDays, type DateKey, daysBetween, isDateKey } from '@/base/dates';
import { DEFAULT_CYCLE_DAYS } from './defaultLengths';
import type { PeriodLog, PregnancySpan, UserProfile } from './types';

export const PREGNANCY_DAYS = 280;
const DAYS_TO_CONCEPTION = 14;
/** A due date that lies further back is a leftover, and says nothing of when she entered the mode. */
const LONGEST_STAY_PAST_DUE_DAYS = 90;
/** Midnight may lie between a wrong tap and the one that undoes it. */
const SLIP_DAYS = 1;

/** The profile with its mode resolved. */
export type ModeRecords = { profile: UserProfile; periods: PeriodLog[] };

type Pregnancy = PregnancySpan & { cycleLength: number };

/** A period that starts after this day came during that pregnancy, or after it. */
export const conceptionBefore = (dueDate: DateKey): DateKey => addDays(dueDate, DAYS_TO_CONCEPTION - PREGNANCY_DAYS);

/** Whether a change of the mode on that day is still taken back as a slip. */
export const isSlip = (changedOn: DateKey, today: DateKey): boolean => daysBetween(changedOn, today) <= SLIP_DAYS;

/** Logged as a period, but within a pregnancy. */
export const isBleeding = (log: PeriodLog): boolean => Boolean(log.beforePregnancy && log.inPregnancy);

export function latestPeriodBy(day: DateKey, periods: readonly PeriodLog[]): PeriodLog | undefined {
  return periods
    .filter((period) => isDateKey(period?.startDate) && period.startDate <= day)
    .reduce<PeriodLog | undefined>((a, b) => (a && a.startDate > b.startDate ? a : b), undefined);
}

/** For a pregnancy that was stored without the day on which she entered the mode. */
function guessedStart({ profile: { pregnancyDueDate: due }, periods }: ModeRecords, today: DateKey): DateKey {
  const latest = addDays(today, -SLIP_DAYS - 1);
  const isTelling = isDateKey(due) && daysBetween(due, today) <= LONGEST_STAY_PAST_DUE_DAYS;
  const guess = isTelling ? conceptionBefore(due) : latestPeriodBy(today, periods)?.startDate;
  return guess && guess < latest ? guess : latest;
}

function spanOf(records: ModeRecords, today: DateKey): PregnancySpan | undefined {
  const { isPregnancyMode, pregnancySpan: span } = records.profile;
  if (!isPregnancyMode) return isDateKey(span?.from) && isDateKey(span.until) ? span : undefined;
  return isDateKey(span?.from) && !span.until ? span : { from: guessedStart(records, today) };
}

const withCycleLength = (span: PregnancySpan, { avgCycleLength }: UserProfile): Pregnancy => ({
  ...span,
  cycleLength: avgCycleLength || DEFAULT_CYCLE_DAYS,
});

function pregnancyOf(records: ModeRecords, today: DateKey): Pregnancy | undefined {
  const span = spanOf(records, today);
  return span && withCycleLength(span, records.profile);
}

/** A spotting just before she entered the mode, which she logged only in it, belongs to the pregnancy too. */
const isWithin = ({ from, lastPeriod }: PregnancySpan, { startDate, flow }: PeriodLog): boolean =>
  startDate > from || Boolean(lastPeriod && flow === 'spotting' && startDate > lastPeriod);

/** She may log the first period after a pregnancy before she leaves the mode: a recent one that was no spotting counts. */
function isFollowedBy(pregnancy: Pregnancy, period: PeriodLog): boolean {
  const { until, cycleLength } = pregnancy;
  if (!until) return true;
  if (period.startDate > until) return false;
  const isOld = daysBetween(period.startDate, until) > cycleLength;
  return isOld || (period.flow === 'spotting' && isWithin(pregnancy, period));
}

function withMark(period: PeriodLog, isMarked: boolean, isInside = isBleeding(period)): PeriodLog {
  const { beforePregnancy, inPregnancy, ...unmarked } = period;
  if (!isMarked) return beforePregnancy ? unmarked : period;
  if (beforePregnancy && Boolean(inPregnancy) === isInside) return period;
  return { ...unmarked, beforePregnancy: true, ...(isInside && { inPregnancy: true }) };
}

/** Decides anew for the open ones among the periods from the last before the pregnancy on. */
function marked(periods: PeriodLog[], pregnancy: Pregnancy, isOpen: (period: PeriodLog) => boolean = () => true) {
  const earlier = periods.filter((period) => period && !isWithin(pregnancy, period));
  const first = latestPeriodBy(pregnancy.from, earlier)?.startDate ?? '';
  return periods.map((period) =>
    isDateKey(period?.startDate) && period.startDate >= first && isOpen(period)
      ? withMark(period, isFollowedBy(pregnancy, period), isWithin(pregnancy, period))
      : period,
  );
}

/** She may log the first period after a pregnancy, and spotting after that, before she leaves the mode. */
function isAfterFirstPeriod(bleeding: PeriodLog, periods: PeriodLog[]): boolean {
  const others = periods.filter((one) => one !== bleeding);
  const before = latestPeriodBy(bleeding.startDate, others);
  if (!before) return false;
  return !before.beforePregnancy || (isBleeding(before) && isAfterFirstPeriod(before, others));
}

const withoutStrays = (periods: PeriodLog[]): PeriodLog[] =>
  periods.map((one) => (one && isBleeding(one) && isAfterFirstPeriod(one, periods) ? withMark(one, false) : one));

function withSpan({ profile, periods }: ModeRecords, pregnancySpan: PregnancySpan): ModeRecords {
  const pregnancy = withCycleLength(pregnancySpan, profile);
  return { profile: { ...profile, pregnancySpan }, periods: withoutStrays(marked(periods, pregnancy)) };
}

/** Without a cycle since she last left the mode, it is all one time without cycles. */
function entered(records: ModeRecords, earlier: PregnancySpan | undefined, today: DateKey): ModeRecords {
  const latest = latestPeriodBy(today, records.periods);
  const goesOn = earlier && (earlier.until === today || !latest || latest.beforePregnancy);
  if (goesOn) return withSpan(records, { ...earlier, until: undefined });
  if (latest?.beforePregnancy) return withSpan(records, { from: latest.startDate });
  return withSpan(records, { from: today, lastPeriod: latest?.startDate });
}

/** A slip leaves no mark, however late she is and whatever she logged meanwhile. */
function left(records: ModeRecords, span: PregnancySpan, today: DateKey): ModeRecords {
  const { from, lastPeriod } = span;
  if (!isSlip(from, today)) return withSpan(records, { ...span, until: today });
  const { pregnancySpan: _, ...profile } = records.profile;
  const latest = latestPeriodBy(from, records.periods)?.startDate ?? '';
  const first = lastPeriod && lastPeriod < latest ? lastPeriod : latest;
  return { profile, periods: records.periods.map((one) => (one?.startDate >= first ? withMark(one, false) : one)) };
}

/** The records once she has entered or left the pregnancy mode; `before` is the profile that they replace. */
export function afterModeChange(before: UserProfile | null, records: ModeRecords, today: DateKey): ModeRecords {
  const span = before ? spanOf({ profile: before, periods: records.periods }, today) : undefined;
  if (records.profile.isPregnancyMode) return entered(records, span, today);
  return span ? left(records, span, today) : records;
}

/** Once she has left the mode, only what she changes is decided anew: her cycle length, which decides it too, moves on. */
function withEditsMarked(before: PeriodLog[], after: PeriodLog[], pregnancy: Pregnancy): PeriodLog[] {
  const factsOf = (one: PeriodLog) => `${one?.startDate} ${one?.flow} ${Boolean(one?.beforePregnancy)}`;
  const known = new Set(before.map(factsOf));
  return marked(after, pregnancy, (period) => !pregnancy.until || !known.has(factsOf(period)));
}

/** Her periods with their marks, also where a pregnancy that is going on was stored without any. */
export function markedPeriods(records: ModeRecords, today: DateKey): PeriodLog[] {
  const { isPregnancyMode, pregnancySpan } = records.profile;
  const pregnancy = isPregnancyMode && !pregnancySpan && pregnancyOf(records, today);
  return pregnancy ? marked(records.periods, pregnancy) : records.periods;
}

/** What was her last period before the pregnancy, once she has added a later one that she had forgotten. */
function overtakenIn(before: PeriodLog[], after: PeriodLog[], { from }: Pregnancy): PeriodLog | undefined {
  const last = latestPeriodBy(from, before);
  const kept = last && after.find((one) => one?.id === last.id && one.startDate === last.startDate);
  const later = latestPeriodBy(from, after);
  return later && later !== kept && later.startDate < from && later.flow !== 'spotting' ? kept : undefined;
}

/** The periods after a change of hers. The pregnancy that followed a deleted one has followed the one before it too. */
export function afterPeriodChange(
  before: PeriodLog[],
  profile: UserProfile | null,
  after: PeriodLog[],
  today: DateKey,
) {
  const pregnancy = profile && pregnancyOf({ profile, periods: before }, today);
  const periods = pregnancy ? withEditsMarked(before, after, pregnancy) : after;
  const isKept = ({ id }: PeriodLog) => periods.some((one) => one?.id === id && one.beforePregnancy);
  const heirs = before
    .filter((period) => period?.beforePregnancy && !isBleeding(period) && !isKept(period))
    .map(({ startDate }) => latestPeriodBy(startDate, periods));
  const overtaken = pregnancy && overtakenIn(before, periods, pregnancy);
  const settled = periods.map((period) => {
    if (heirs.includes(period)) return withMark(period, true);
    return overtaken && period === overtaken ? withMark(period, false) : period;
  });
  return withoutStrays(settled);
}

/**
 * The records that a vault or a file brings. They may come from before a pregnancy that this phone knows of, or hold
 * periods from a phone that knew nothing of it.
 */
export function afterRestore(before: ModeRecords | null, brought: ModeRecords, today: DateKey): ModeRecords {
  const { profile, periods } = brought;
  const pregnancy = profile.pregnancySpan && pregnancyOf(brought, today);
  const records = pregnancy
    ? { profile, periods: withoutStrays(withEditsMarked(before?.periods ?? [], periods, pregnancy)) }
    : brought;

  const known = before && !profile.isPregnancyMode && spanOf(before, today);
  if (!known || (pregnancy?.until && known.from <= pregnancy.until)) return records;
  return known.until ? withSpan(records, known) : left(records, known, today);
}
