import { todayKey } from '@/base/dates';
import { isRecord } from '@/base/guards';
import { STORAGE_KEYS } from './keys';
import { writePeriodLogs } from './periodLogs';
import { afterRestore } from './pregnancy';
import { asStored, peekProfile, withResolvedMode, writeProfile } from './profile';
import type { readRecord, StoreTurn } from './records';
import type { CycleRecords, DailyLogs, PeriodLog, UserProfile } from './types';

// What backup files and the vault have in common: profile, periods and days, on their way out and in.

export type RecordReader = typeof readRecord;

export async function readCycleRecords(read: RecordReader): Promise<CycleRecords> {
  const profile = await read<UserProfile>(STORAGE_KEYS.PROFILE, isRecord);
  return {
    profile: profile && withResolvedMode(profile),
    periodLogs: (await read<PeriodLog[]>(STORAGE_KEYS.PERIOD_LOGS, Array.isArray)) ?? [],
    dailyLogs: (await read<DailyLogs>(STORAGE_KEYS.DAILY_LOGS, isRecord)) ?? {},
  };
}

function isPeriodLog(entry: unknown): entry is PeriodLog {
  return isRecord(entry) && typeof entry.startDate === 'string' && entry.startDate !== '';
}

function onlyDays(days: Record<string, unknown>): DailyLogs {
  return Object.fromEntries(Object.entries(days).filter(([, day]) => isRecord(day))) as DailyLogs;
}

/** The parts of a foreign document that are of the right kind, without the entries that are no records. */
export function usableCycleRecords({ profile, periodLogs, dailyLogs }: Record<string, unknown>): Partial<CycleRecords> {
  return {
    profile: isRecord(profile) ? (profile as UserProfile) : undefined,
    periodLogs: Array.isArray(periodLogs) ? periodLogs.filter(isPeriodLog) : undefined,
    dailyLogs: isRecord(dailyLogs) ? onlyDays(dailyLogs) : undefined,
  };
}

async function withPregnancyKept(turn: StoreTurn, brought: Partial<CycleRecords>): Promise<Partial<CycleRecords>> {
  if (!brought.profile || !brought.periodLogs) return brought;
  const held = await peekProfile(turn);
  const logged = await turn.inspect<PeriodLog[]>(STORAGE_KEYS.PERIOD_LOGS, Array.isArray);
  const { profile, periods } = afterRestore(
    held && { profile: held, periods: logged.status === 'value' ? logged.value : [] },
    { profile: asStored(brought.profile), periods: brought.periodLogs },
    todayKey(),
  );
  return { ...brought, profile, periodLogs: periods };
}

export async function writeCycleRecords(
  turn: StoreTurn,
  brought: Partial<CycleRecords>,
  afterProfile?: () => Promise<void>,
): Promise<void> {
  const records = await withPregnancyKept(turn, brought);
  if (records.profile) await writeProfile(turn, records.profile).then(afterProfile);
  if (records.periodLogs) await writePeriodLogs(turn, records.periodLogs);
  if (records.dailyLogs) await turn.write(STORAGE_KEYS.DAILY_LOGS, records.dailyLogs);
}
