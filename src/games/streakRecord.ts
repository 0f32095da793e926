import { type DateKey, daysBetween } from '@/base/dates';
import { isFiniteNumber, isRecord } from '@/base/guards';
import { SERVICE_KEYS } from '@/storage/keys';
import type { StoreTurn } from '@/storage/records';

export const USER_STREAK_STORAGE_KEY = SERVICE_KEYS.USER_STREAK;

/** The run of days on which the app was opened or a game finished. */
export type UserStreakRecord = {
  currentStreak: number;
  longestStreak: number;
  lastCheckInDate: DateKey | null;
  activeDates: DateKey[];
  dailyRank: number | null;
  previousRank: number | null;
  lastCloudSyncAt: string | null;
};

const ACTIVE_DATES_KEPT = 365;

export const asCount = (value: unknown): number => Math.max(0, Number(value) || 0);
export const rankOrNull = (value: unknown) => (isFiniteNumber(value) ? value : null);
const textOrNull = (value: unknown) => (typeof value === 'string' ? value : null);

/** The newest distinct dates, ascending. */
export function tidyDates(dates: unknown[]): DateKey[] {
  const keys = dates.filter((date): date is DateKey => typeof date === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(date));
  return [...new Set(keys)].sort().slice(-ACTIVE_DATES_KEPT);
}

export function toStreakRecord(stored: unknown): UserStreakRecord {
  const fields = isRecord(stored) ? stored : {};
  return {
    currentStreak: asCount(fields.currentStreak),
    longestStreak: asCount(fields.longestStreak),
    lastCheckInDate: textOrNull(fields.lastCheckInDate),
    activeDates: Array.isArray(fields.activeDates) ? tidyDates(fields.activeDates) : [],
    dailyRank: rankOrNull(fields.dailyRank),
    previousRank: rankOrNull(fields.previousRank),
    lastCloudSyncAt: textOrNull(fields.lastCloudSyncAt),
  };
}

/** Rejects when the read fails. */
export async function readStreakRecord(turn: StoreTurn): Promise<UserStreakRecord> {
  return toStreakRecord(await turn.read(USER_STREAK_STORAGE_KEY, isRecord));
}

function runUpTo(today: DateKey, { lastCheckInDate, currentStreak }: UserStreakRecord): number {
  const daysSince = lastCheckInDate ? daysBetween(lastCheckInDate, today) : undefined;
  if (daysSince === 1) return currentStreak + 1;
  return daysSince === 0 ? Math.max(1, currentStreak) : 1;
}

export function withCheckIn(record: UserStreakRecord, today: DateKey): UserStreakRecord {
  const currentStreak = runUpTo(today, record);
  return {
    ...record,
    currentStreak,
    longestStreak: Math.max(record.longestStreak, currentStreak),
    lastCheckInDate: today,
    activeDates: tidyDates([...record.activeDates, today]),
  };
}
