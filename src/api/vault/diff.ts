import { isRecord } from '@/base/guards';
import { type Fields, fieldsOf, listOf, noteKey, numberOf, periodKey, recordsOf } from './sections';

export type VaultDiffSummary = {
  isExactMatch: boolean;
  /** The phone holds something that the vault lacks. */
  hasLocalUnsyncedData: boolean;
  localPeriodCount: number;
  remotePeriodCount: number;
  localOnlyPeriodCount: number;
  localDailyCount: number;
  remoteDailyCount: number;
  localOnlyDailyCount: number;
  localNoteCount: number;
  remoteNoteCount: number;
  localOnlyNoteCount: number;
  localPetXp: number;
  remotePetXp: number;
  localGameXp: number;
  remoteGameXp: number;
  /** A claimed gift or a streak date that only the phone knows. */
  localOnlyExtras: boolean;
};

/** What a bundle says, without the moment at which it was gathered and the uploads that it names. */
export function bundleContentText(bundle: unknown): string {
  return JSON.stringify({ ...fieldsOf(bundle), bundledAt: undefined, sentBy: undefined, lineage: undefined });
}

/** Equal for equal records, whatever the order of their fields. */
export function stableRecordSignature(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(stableRecordSignature).join(',')}]`;
  if (!isRecord(value)) return String(value ?? '');
  const fields = Object.keys(value)
    .sort()
    .map((name) => `${name}:${stableRecordSignature(value[name])}`);
  return `{${fields.join(',')}}`;
}

// The quick comparison spares nearly all signatures: over years of days they would stall the screen.
const isSameRecord = (one: unknown, other: unknown) =>
  JSON.stringify(one) === JSON.stringify(other) || stableRecordSignature(one) === stableRecordSignature(other);

function countLocalOnly(local: Fields[], remote: Fields[], keyOf: (record: Fields) => string): number {
  const remoteByKey = new Map(remote.map((record) => [keyOf(record), record]));
  return local.filter((record) => !isSameRecord(record, remoteByKey.get(keyOf(record)))).length;
}

function contentsOf(bundle: unknown) {
  const { periodLogs, dailyLogs, notes, petCompanionState, gameState, userStreak, giftClaims } = fieldsOf(bundle);
  return {
    periods: recordsOf(periodLogs),
    days: fieldsOf(dailyLogs),
    notes: recordsOf(notes),
    petXp: numberOf(fieldsOf(petCompanionState).xp),
    gameXp: numberOf(fieldsOf(gameState).totalXp),
    streakDates: listOf(fieldsOf(userStreak).activeDates),
    claimKeys: Object.keys(fieldsOf(fieldsOf(giftClaims).claimed)),
  };
}

export function summarizeVaultDiff(localBundle: unknown, remoteBundle: unknown): VaultDiffSummary {
  const local = contentsOf(localBundle);
  const remote = contentsOf(remoteBundle);
  const localDates = Object.keys(local.days);

  const isExactMatch = bundleContentText(localBundle) === bundleContentText(remoteBundle);
  const localOnlyPeriodCount = countLocalOnly(local.periods, remote.periods, periodKey);
  const localOnlyNoteCount = countLocalOnly(local.notes, remote.notes, noteKey);
  const localOnlyDailyCount = localDates.filter(
    (date) => !remote.days[date] || !isSameRecord(local.days[date], remote.days[date]),
  ).length;
  const localOnlyExtras =
    local.claimKeys.some((key) => !remote.claimKeys.includes(key)) ||
    local.streakDates.some((date) => !remote.streakDates.includes(date));
  const isAhead =
    localOnlyPeriodCount + localOnlyDailyCount + localOnlyNoteCount > 0 ||
    local.petXp > remote.petXp ||
    local.gameXp > remote.gameXp ||
    localOnlyExtras;

  return {
    isExactMatch,
    hasLocalUnsyncedData: !isExactMatch && isAhead,
    localPeriodCount: local.periods.length,
    remotePeriodCount: remote.periods.length,
    localOnlyPeriodCount,
    localDailyCount: localDates.length,
    remoteDailyCount: Object.keys(remote.days).length,
    localOnlyDailyCount,
    localNoteCount: local.notes.length,
    remoteNoteCount: remote.notes.length,
    localOnlyNoteCount,
    localPetXp: local.petXp,
    remotePetXp: remote.petXp,
    localGameXp: local.gameXp,
    remoteGameXp: remote.gameXp,
    localOnlyExtras,
  };
}

/** Whether a bundle holds anything worth keeping. */
export function hasSubstantialLocalData(bundle: unknown): boolean {
  const { profile, petCompanionState, gameState, userStreak } = fieldsOf(bundle);
  const { periods, days, notes, petXp, gameXp, streakDates, claimKeys } = contentsOf(bundle);
  return (
    periods.length + Object.keys(days).length + notes.length + claimKeys.length > 0 ||
    petXp > 0 ||
    Boolean(fieldsOf(petCompanionState).selectedPet) ||
    gameXp > 0 ||
    listOf(fieldsOf(gameState).history).length > 0 ||
    // Merely opening the app makes a streak of one day.
    streakDates.length > 1 ||
    numberOf(fieldsOf(userStreak).longestStreak) > 1 ||
    Boolean(fieldsOf(profile).onboarded)
  );
}
