import { isRecord } from '@/base/guards';
import { textOf } from '@/base/text';
import { unitePregnancies } from '@/storage/pregnancy';
import { freeTimeId } from '@/storage/recordId';
import type { ServerId } from '@/storage/types';
import { normalizeAccountEmail } from '../accountEmail';
import { uniteLocks } from './mergeLocks';
import { mergeProgress } from './mergeProgress';
import { larger, mergeByKey, mergeIfBoth, overlay, unite } from './mergeRules';
import { assertBundleOwnershipMatches } from './ownership';
import { type Fields, fieldsOf, hasId, noteKey, periodKey, recordsOf } from './sections';

const DAY_LISTS = ['symptoms', 'physicalSymptoms', 'mentalMoods'];
const DAY_AMOUNTS = ['waterMl', 'waterGlasses'];

function mergeDay(local: Fields, remote: Fields): Fields {
  const day = overlay(local, remote);
  for (const name of DAY_LISTS) {
    const entries = unite(local[name], remote[name]);
    if (entries.length > 0) day[name] = entries;
  }
  for (const name of DAY_AMOUNTS) {
    const amount = larger(local[name], remote[name]);
    if (amount > 0) day[name] = amount;
  }
  if (textOf(remote.notes).length > textOf(local.notes).length) day.notes = remote.notes;
  // The daily log stores "none" with every day that it saves, whether or not she has looked at that card.
  if (fieldsOf(remote.intercourse).hasHad && !fieldsOf(local.intercourse).hasHad) day.intercourse = remote.intercourse;
  return day;
}

export function mergeDailyEntry(local: unknown, remote: unknown): Fields | null {
  return mergeIfBoth(local, remote, mergeDay);
}

export function mergeDailyLogs(localLogs: unknown, remoteLogs: unknown): Fields {
  const local = fieldsOf(localLogs);
  const remote = fieldsOf(remoteLogs);
  const days: Fields = {};
  for (const date of unite(Object.keys(local), Object.keys(remote)).map(String)) {
    const day = mergeDailyEntry(local[date], remote[date]);
    if (day) days[date] = day;
  }
  return days;
}

function mergePeriod(later: Fields, held: Fields): Fields {
  const period = overlay(later, held);
  for (const name of ['endDate', 'flowIntensity', 'notes']) {
    if (!later[name] && held[name]) period[name] = held[name];
  }
  const symptoms = unite(later.symptoms, held.symptoms);
  return symptoms.length > 0 ? { ...period, symptoms } : period;
}

/**
 * A period whose start was corrected on one side comes out twice under one id, and deleting the wrong one would
 * take both. The last to be met, which is the winning side's, keeps the id.
 */
function withOwnIds(periods: Fields[]): Fields[] {
  const holders = new Map(periods.map((period) => [period.id, period]));
  const taken = periods.map(({ id }) => ({ id: String(id) }));
  return periods.map((period) => {
    if (!hasId(period) || holders.get(period.id) === period) return period;
    const id = freeTimeId(taken, Date.parse(String(period.startDate)) || 0);
    taken.push({ id });
    return { ...period, id };
  });
}

export function mergePeriodLogs(local: unknown, remote: unknown): Fields[] {
  const periods = [...recordsOf(remote), ...recordsOf(local)].filter(({ startDate }) => startDate);
  return withOwnIds(mergeByKey(periods, periodKey, mergePeriod));
}

/** NaN for a time that can't be read: it loses every comparison, so the note already held stays. */
function editedAt({ updatedAt, createdAt }: Fields): number {
  const time = updatedAt || createdAt || 0;
  return typeof time === 'number' ? time : Date.parse(String(time));
}

function mergeNotes(local: unknown, remote: unknown): Fields[] {
  return mergeByKey([...recordsOf(remote), ...recordsOf(local)], noteKey, (later, held) =>
    editedAt(later) >= editedAt(held) ? later : held,
  );
}

function mergeProfiles(local: Fields, remote: Fields): Fields {
  const trimmed = (name: string) => textOf(local[name]).trim() || textOf(remote[name]).trim();
  return {
    ...overlay(local, remote),
    id: 'user',
    name: trimmed('name') || 'Miravel',
    nickname: trimmed('nickname') || undefined,
    avatarUri: local.avatarUri || remote.avatarUri,
    birthDate: local.birthDate || remote.birthDate || '',
    onboarded: Boolean(local.onboarded || remote.onboarded),
    pregnancies: unitePregnancies(local, remote),
    modeChangedAt: (textOf(remote.modeChangedAt) > textOf(local.modeChangedAt) ? remote : local).modeChangedAt,
  };
}

/** Everything that either bundle holds. Where both hold the same field of the same record, the phone wins. */
export function mergeVaultBundles(
  localBundle: unknown,
  remoteBundle: unknown,
  expectedEmail?: string | null,
  expectedUserId?: ServerId | null,
) {
  const owner = normalizeAccountEmail(expectedEmail);
  assertBundleOwnershipMatches(remoteBundle, owner);
  assertBundleOwnershipMatches(localBundle, owner);

  const local = fieldsOf(localBundle);
  const remote = fieldsOf(remoteBundle);
  const hasProfile = isRecord(local.profile) || isRecord(remote.profile);
  return {
    ...overlay(local, remote),
    ownerEmail: owner || remote.ownerEmail || local.ownerEmail || null,
    ownerUserId: expectedUserId ?? remote.ownerUserId ?? local.ownerUserId ?? null,
    bundledAt: new Date().toISOString(),
    profile: hasProfile ? mergeProfiles(fieldsOf(local.profile), fieldsOf(remote.profile)) : null,
    periodLogs: mergePeriodLogs(local.periodLogs, remote.periodLogs),
    dailyLogs: mergeDailyLogs(local.dailyLogs, remote.dailyLogs),
    notes: mergeNotes(local.notes, remote.notes),
    ...mergeProgress(local, remote),
    settings: overlay(local.settings, remote.settings),
    ...uniteLocks(local, remote),
    readNotifications: unite(local.readNotifications, remote.readNotifications),
    favoriteStoreIds: unite(local.favoriteStoreIds, remote.favoriteStoreIds),
  };
}
