import { todayKey } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { isRecord } from '@/base/guards';
import { STORAGE_KEYS } from './keys';
import { notifyListeners } from './notices';
import { afterModeChange } from './pregnancy';
import { applyChange, changeRecords, readRecord, type StoreTurn } from './records';
import type { AppMode, PeriodLog, UserProfile } from './types';

const KEY = STORAGE_KEYS.PROFILE;

export function resolveAppMode(profile?: { appMode?: string; isPregnancyMode?: boolean } | null): AppMode {
  const mode = profile?.appMode;
  if (mode === 'partner' || mode === 'mother' || mode === 'period') return mode;
  return profile?.isPregnancyMode ? 'mother' : 'period';
}

export function withResolvedMode(stored: UserProfile): UserProfile {
  const appMode = resolveAppMode(stored);
  const isPregnancyMode = appMode === 'period' ? Boolean(stored.isPregnancyMode) : appMode === 'mother';
  return { ...stored, appMode, isPregnancyMode };
}

export function asStored(profile: UserProfile): UserProfile {
  const appMode = resolveAppMode(profile);
  return { ...profile, appMode, isPregnancyMode: appMode === 'mother' };
}

/** For a change of other records, which an unreadable profile must not hold up. */
export async function peekProfile(turn: StoreTurn): Promise<UserProfile | null> {
  const read = await turn.inspect<UserProfile>(KEY, isRecord);
  return read.status === 'value' ? asStored(read.value) : null;
}

export async function writeProfile(turn: StoreTurn, profile: UserProfile): Promise<UserProfile> {
  const stored = asStored(profile);
  await turn.write(KEY, stored);
  notifyListeners();
  return stored;
}

/** Marks change only while the stored mode is the pregnancy's, so that a failure in between shows no false cycle. */
async function writeChange(turn: StoreTurn, stored: UserProfile | null, changed: UserProfile): Promise<UserProfile> {
  const before = stored && asStored(stored);
  const after = asStored(changed);
  if (Boolean(before?.isPregnancyMode) === after.isPregnancyMode) return writeProfile(turn, after);

  const logged = await turn.readOr<PeriodLog[]>(STORAGE_KEYS.PERIOD_LOGS, []);
  const { profile, periods } = afterModeChange(before, { profile: after, periods: logged }, todayKey());
  if (periods.every((period, index) => period === logged[index])) return writeProfile(turn, profile);

  const writeMarks = () => turn.write(STORAGE_KEYS.PERIOD_LOGS, periods);
  if (!after.isPregnancyMode) return writeMarks().then(() => writeProfile(turn, profile));
  const written = await writeProfile(turn, profile);
  await writeMarks().then(notifyListeners, ignoreFailure); // leaving the mode sets them anew
  return written;
}

async function readProfile(): Promise<UserProfile | null> {
  const stored = await readRecord<UserProfile>(KEY, isRecord);
  return stored && withResolvedMode(stored);
}

export const profileStore = {
  /** Rejects when the read fails, for callers that must not take that for a first run. */
  readProfile,

  getProfile: (): Promise<UserProfile | null> => readProfile().catch(() => null),

  async saveProfile(profile: UserProfile): Promise<void> {
    await changeRecords((turn) => writeProfile(turn, profile));
  },

  /**
   * Changes the stored profile and gives the result. Without a stored one it starts from `fresh`,
   * or does nothing. Handing the stored profile back writes nothing and sends no notice.
   * A change into or out of the pregnancy mode marks her periods with it.
   */
  updateProfile(change: (stored: UserProfile) => UserProfile, fresh?: UserProfile): Promise<UserProfile | null> {
    return changeRecords(async (turn) => {
      const stored = await turn.read<UserProfile>(KEY, isRecord);
      if (!stored) return fresh ? writeChange(turn, null, change(fresh)) : null;
      const { value, isUntouched } = applyChange(withResolvedMode(stored), change);
      return isUntouched ? value : writeChange(turn, stored, value);
    });
  },
};
