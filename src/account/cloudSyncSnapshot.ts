// Before the vault, an account kept a plain snapshot of its records. A server may still hold one.

import { statusOf } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import { mergeDailyLogs, mergePeriodLogs } from '@/api/vault/merge';
import { fieldsOf, listOf } from '@/api/vault/sections';
import type { CloudUser, DailyLogs, PeriodLog, ThemeMode, UserProfile, VaultBundle } from '@/storage/types';

type LegacyProfile = {
  name?: string;
  nickname?: string;
  dob?: string;
  avgCycleLength?: number;
  avgPeriodLength?: number;
  isPregnancyMode?: boolean;
  lmpDate?: string;
  theme?: ThemeMode;
  onboarded?: boolean | null;
};

export type LegacySyncSnapshot = { profile?: LegacyProfile; period_logs?: PeriodLog[]; daily_logs?: DailyLogs };

function holdsData({ profile, period_logs, daily_logs }: LegacySyncSnapshot): boolean {
  return Boolean(profile?.onboarded) || listOf(period_logs).length > 0 || Object.keys(fieldsOf(daily_logs)).length > 0;
}

/** Null only when the server has answered that there is nothing to restore; without an answer it rejects. */
export async function fetchLegacySnapshot(): Promise<LegacySyncSnapshot | null> {
  try {
    const { data } = await apiService.callEndpoint<{ data?: LegacySyncSnapshot | null }>('/sync/pull', {
      silent: true,
      bypassCache: true,
      needsJson: true,
    });
    return data && holdsData(data) ? data : null;
  } catch (failure) {
    if (statusOf(failure) === 404) return null;
    throw failure;
  }
}

function toProfile(legacy: LegacyProfile, user: CloudUser): UserProfile {
  return {
    id: 'user',
    name: legacy.name || user.name || 'Miravel',
    nickname: legacy.nickname || undefined,
    birthDate: legacy.dob || '',
    avgCycleLength: legacy.avgCycleLength || 28,
    avgPeriodLength: legacy.avgPeriodLength || 5,
    isPregnancyMode: Boolean(legacy.isPregnancyMode),
    pregnancyDueDate: legacy.lmpDate || undefined,
    theme: legacy.theme || 'pink',
    onboarded: legacy.onboarded ?? true,
    createdAt: new Date().toISOString(),
  };
}

/** The snapshot's profile replaces the phone's; its periods and days join them. */
export function mergeLegacySnapshot(local: VaultBundle, snapshot: LegacySyncSnapshot, user: CloudUser) {
  return {
    profile: snapshot.profile && toProfile(snapshot.profile, user),
    periodLogs: mergePeriodLogs(local.periodLogs, snapshot.period_logs),
    dailyLogs: mergeDailyLogs(local.dailyLogs, snapshot.daily_logs),
  };
}
