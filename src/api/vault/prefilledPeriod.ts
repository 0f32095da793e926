import { daysBetween, isDateKey, toDateKey } from '@/base/dates';
import { resolveAppMode } from '@/storage/profile';
import type { PeriodLog, VaultBundle } from '@/storage/types';
import { periodsOf } from './fingerprints';
import { type Fields, fieldsOf } from './sections';

const SHORTEST_USUAL_CYCLE_DAYS = 21;

/** The first run names its period after the profile, and offers the day on which it is run. */
function isAsPrefilled(period: PeriodLog, { profile, dailyLogs }: VaultBundle): boolean {
  const created = new Date(profile?.createdAt ?? Number.NaN);
  if (period?.id !== String(created.getTime()) || period.startDate !== toDateKey(created)) return false;
  return period.flow === 'medium' && !period.endDate && !period.notes && !dailyLogs[period.startDate]?.flow;
}

function isRuledOutBy(vault: Fields, day: string): boolean {
  const isTooNear = ({ startDate }: Fields) =>
    isDateKey(startDate) && Math.abs(daysBetween(startDate, day)) < SHORTEST_USUAL_CYCLE_DAYS;
  return resolveAppMode(fieldsOf(vault.profile)) === 'mother' || periodsOf(vault).some(isTooNear);
}

/**
 * A first run that she only tapped through has stored a period that began "today". It stays, since it may be true,
 * unless she has never touched it and her backup rules it out: by a pregnancy, or by another period so near.
 */
export function withoutPrefilledPeriod(local: VaultBundle, vault: Fields): VaultBundle {
  if (!fieldsOf(vault.profile).onboarded) return local;
  const isMadeUp = (period: PeriodLog) => isAsPrefilled(period, local) && isRuledOutBy(vault, period.startDate);
  return { ...local, periodLogs: local.periodLogs.filter((period) => !isMadeUp(period)) };
}
