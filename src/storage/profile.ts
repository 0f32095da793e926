import { timeOfChange, todayKey } from '@/base/dates';
import { isRecord } from '@/base/guards';
import { DEFAULT_CYCLE_DAYS, DEFAULT_PERIOD_DAYS } from './defaultLengths';
import { STORAGE_KEYS } from './keys';
import { notifyListeners } from './notices';
import { isModeKept, withModeKept, withPregnancies } from './pregnancy';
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
  return withPregnancies({ ...stored, appMode, isPregnancyMode });
}

/** Also of a profile that a file or a vault brings. */
export const isInPregnancyMode = (profile: unknown): boolean =>
  isRecord(profile) && resolveAppMode(profile) === 'mother';

/** A profile may bring a later time. Otherwise a pregnancy that it begins or ends has begun or ended just now. */
function modeChangedAt(profile: UserProfile, held: UserProfile | null): string | undefined {
  const { modeChangedAt: time = '' } = profile;
  const { modeChangedAt: before = '' } = held ?? {};
  if (time > before) return time;
  return isInPregnancyMode(profile) === isInPregnancyMode(held) ? before || undefined : timeOfChange(before);
}

function asStored(profile: UserProfile, held: UserProfile | null): UserProfile {
  const isPregnancyMode = isInPregnancyMode(profile);
  return {
    ...profile,
    appMode: resolveAppMode(profile),
    isPregnancyMode,
    isPregnancyPrivate: (isPregnancyMode && profile.isPregnancyPrivate) || undefined,
    modeChangedAt: modeChangedAt(profile, held),
  };
}

/** Begins or ends a pregnancy where the mode has changed. `periods` are those that come with the profile. */
export async function writeProfile(
  turn: StoreTurn,
  profile: UserProfile,
  held: UserProfile | null,
  periods?: PeriodLog[],
): Promise<UserProfile> {
  let stored = asStored(profile, held);
  if (!isModeKept(stored)) {
    const logged = await turn.inspect<PeriodLog[]>(STORAGE_KEYS.PERIOD_LOGS, Array.isArray);
    stored = withModeKept(stored, periods ?? (logged.status === 'value' ? logged.value : []), todayKey());
  }
  await turn.write(KEY, stored);
  notifyListeners();
  return stored;
}

/** For a write that replaces it, whatever state it is in. */
export async function heldProfile(turn: StoreTurn): Promise<UserProfile | null> {
  const read = await turn.inspect<UserProfile>(KEY, isRecord);
  return read.status === 'value' ? withResolvedMode(read.value) : null;
}

async function readProfile(): Promise<UserProfile | null> {
  const stored = await readRecord<UserProfile>(KEY, isRecord);
  return stored && withResolvedMode(stored);
}

/** For a screen that saves where no profile is stored. */
export const blankProfile = (details?: Partial<UserProfile>): UserProfile => ({
  id: 'user',
  name: '',
  birthDate: '',
  avgCycleLength: DEFAULT_CYCLE_DAYS,
  avgPeriodLength: DEFAULT_PERIOD_DAYS,
  theme: 'pink',
  onboarded: true,
  createdAt: new Date().toISOString(),
  ...details,
});

type ProfileChange = (stored: UserProfile) => UserProfile;

/**
 * Changes the stored profile and gives the result. Without a stored one it starts from `fresh`, such as a
 * `blankProfile`, or does nothing. Handing the stored profile back writes nothing and sends no notice.
 */
function updateProfile(change: ProfileChange, fresh: UserProfile): Promise<UserProfile>;
function updateProfile(change: ProfileChange): Promise<UserProfile | null>;
function updateProfile(change: ProfileChange, fresh?: UserProfile): Promise<UserProfile | null> {
  return changeRecords(async (turn) => {
    const stored = await turn.read<UserProfile>(KEY, isRecord);
    if (!stored) return fresh ? writeProfile(turn, change(fresh), null) : null;
    const { value, isUntouched } = applyChange(withResolvedMode(stored), change);
    return isUntouched ? value : writeProfile(turn, value, stored);
  });
}

export const profileStore = {
  /** Rejects when the read fails, for callers that must not take that for a first run. */
  readProfile,

  getProfile: (): Promise<UserProfile | null> => readProfile().catch(() => null),

  async saveProfile(profile: UserProfile): Promise<void> {
    await changeRecords(async (turn) => writeProfile(turn, profile, await heldProfile(turn)));
  },

  updateProfile,

  /** Whether the pregnancy that she is in, if any, stays hidden from a partner. */
  async setPregnancyPrivate(isPrivate: boolean): Promise<void> {
    await updateProfile((stored) => (stored.isPregnancyMode ? { ...stored, isPregnancyPrivate: isPrivate } : stored));
  },
};
