import { isRecord } from '@/base/guards';
import { textOf } from '@/base/text';
import { STORAGE_KEYS } from './keys';
import { writePeriodLogs } from './periodLogs';
import { unitePregnancies } from './pregnancy';
import { heldProfile, withResolvedMode, writeProfile } from './profile';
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

/** A file or a vault may come from before a pregnancy that this phone knows of. */
function withPregnanciesOf(held: UserProfile | null, brought: UserProfile): UserProfile {
  const profile = withResolvedMode(brought);
  return { ...profile, pregnancies: unitePregnancies(profile, held) };
}

export async function writeCycleRecords(
  turn: StoreTurn,
  { profile, periodLogs, dailyLogs }: Partial<CycleRecords>,
  from: 'vault' | 'file',
  afterProfile?: () => Promise<void>,
): Promise<void> {
  if (profile) {
    const held = await heldProfile(turn);
    const brought = withPregnanciesOf(held, profile);
    // With a file she enters or leaves the mode herself. A vault's keeps its own time, though an older version has noted
    // none, unless it takes back a later change.
    const isChange = from === 'file' || textOf(brought.modeChangedAt) < textOf(held?.modeChangedAt);
    await writeProfile(turn, brought, isChange ? held : brought, periodLogs).then(afterProfile);
  }
  if (periodLogs) await writePeriodLogs(turn, periodLogs);
  if (dailyLogs) await turn.write(STORAGE_KEYS.DAILY_LOGS, dailyLogs);
}
