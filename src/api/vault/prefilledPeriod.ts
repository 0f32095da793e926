import { daysBetween, isDateKey } from '@/base/dates';
import { isAsPrefilled } from '@/storage/firstRunPeriod';
import { resolveAppMode } from '@/storage/profile';
import type { PeriodLog, VaultBundle } from '@/storage/types';
import { periodsOf } from './fingerprints';
import { type Fields, fieldsOf } from './sections';

const SHORTEST_USUAL_CYCLE_DAYS = 21;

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
  const isMadeUp = (period: PeriodLog) =>
    isAsPrefilled(period, local.profile) &&
    !local.dailyLogs[period.startDate]?.flow &&
    isRuledOutBy(vault, period.startDate);
  return { ...local, periodLogs: local.periodLogs.filter((period) => !isMadeUp(period)) };
}
