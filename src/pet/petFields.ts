// The border at which a pet record comes in as JSON: from the store, from the server, or on the server from a phone.

import { isDateKey } from '@/base/dates';
import { isFiniteNumber, isOwnKey, isRecord } from '@/base/guards';
import { EMOTIONAL_STATE_META, PET_CATALOG } from './petCatalog';
import type { PetInteractionStats, PetState } from './types';
import type { PetEquippedCosmetics } from './wardrobe';

/**
 * The two nested groups are partial as well, so a record that lacks one counter still keeps the
 * others it has.
 */
export type PetFields = Partial<Omit<PetState, 'equippedCosmetics' | 'interactionStats'>> & {
  equippedCosmetics?: Partial<PetEquippedCosmetics>;
  interactionStats?: Partial<PetInteractionStats>;
};

/** Gives what is usable of a value, or undefined. */
type Reader<T> = (value: unknown) => T | undefined;

/**
 * An empty string counts as missing, so a blank in the record can't displace a default.
 */
const text: Reader<string> = (value) => (typeof value === 'string' && value !== '' ? value : undefined);
const number: Reader<number> = (value) => (isFiniteNumber(value) ? value : undefined);
/**
 * Negative numbers are dropped, not raised to zero, and fractions are cut: 12.7 is read as 12,
 * while -3 gives undefined and leaves the default standing.
 */
const count: Reader<number> = (value) => (isFiniteNumber(value) && value >= 0 ? Math.floor(value) : undefined);
const day: Reader<string> = (value) => (isDateKey(value) ? value : undefined);

function listOf<T>(read: Reader<T>): Reader<T[]> {
  // An unusable entry becomes an empty array, which `flatMap` dissolves, so one bad entry doesn't
  // cost the whole list: with `text`, ['a', '', 5, 'b'] is read as ['a', 'b'].
  return (value) => (Array.isArray(value) ? value.flatMap((entry) => read(entry) ?? []) : undefined);
}

/**
 * The keys must go, not just their values: a key left at undefined would overwrite the default
 * when `completePetState` spreads the fields.
 */
const withoutGaps = (entries: [string, unknown][]) =>
  Object.fromEntries(entries.filter(([, value]) => value !== undefined));

const countsByKey: Reader<Record<string, number>> = (value) =>
  isRecord(value)
    ? (withoutGaps(Object.entries(value).map(([key, entry]) => [key, count(entry)])) as Record<string, number>)
    : undefined;

/**
 * The mapped type asks for a reader for every field, optional ones too, so a field added to `T`
 * doesn't compile until it has one. The result is built from the readers' names, not the record's,
 * so unknown keys are dropped. Anything that is not a record gives an empty object.
 */
function recordOf<T>(readers: { [Name in keyof T]-?: Reader<T[Name]> }) {
  return (value: unknown): Partial<T> => {
    const fields = isRecord(value) ? value : {};
    return withoutGaps(
      Object.entries<Reader<unknown>>(readers).map(([name, read]) => [name, read(fields[name])]),
    ) as Partial<T>;
  };
}

/** The fields that have the right type. Any other counts as missing. */
export const readPetFields = recordOf<PetFields>({
  selectedPet: (value) => (isOwnKey(PET_CATALOG, value) ? value : undefined),
  xp: count,
  level: count,
  affectionPoints: count,
  happiness: number,
  energy: number,
  emotionalState: (value) => (isOwnKey(EMOTIONAL_STATE_META, value) ? value : undefined),
  unlockedCosmetics: listOf(text),
  equippedCosmetics: recordOf<PetEquippedCosmetics>({
    bow: text,
    scarf: text,
    crown: text,
    seasonal: text,
    background: text,
    effect: text,
  }),
  claimedRewardKeys: listOf(text),
  reachedMilestones: listOf(count),
  lastDailyRewardDate: day,
  lastCheckInDate: day,
  lastCheckInIntention: text,
  lastInteractedAt: text,
  lastEnergyUpdateAt: text,
  updatedAt: text,
  syncStatus: (value) => (value === 'offline_only' || value === 'pending' || value === 'synced' ? value : undefined),
  lastSyncedAt: text,
  interactionStats: recordOf<PetInteractionStats>({
    totalTouches: count,
    headTaps: count,
    bodyTaps: count,
    longPresses: count,
    specialCombos: count,
    activitiesCompleted: count,
    dailyRewardsClaimed: count,
    checkInsCompleted: count,
    dailyRewardedTouches: count,
    touchCountDate: day,
    dailyActivityCounts: countsByKey,
  }),
  petNickname: text,
});

/** A whole state: what is usable of the record, and the rest from `defaults`. */
export function completePetState(record: unknown, defaults: PetState): PetState {
  const fields = readPetFields(record);
  // A spread is shallow, so the two nested groups are merged on their own. Otherwise a record with
  // only `headTaps: 3` would replace all of `interactionStats` and leave the other counters
  // undefined.
  return {
    ...defaults,
    ...fields,
    equippedCosmetics: { ...defaults.equippedCosmetics, ...fields.equippedCosmetics },
    interactionStats: { ...defaults.interactionStats, ...fields.interactionStats },
  };
}
