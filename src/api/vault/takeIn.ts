// What the phone makes of a vault that has arrived.

import { isRecord } from '@/base/guards';
import type { Steps } from '@/platform/slices';
import type { Baseline } from '@/storage/baseline';
import type { SyncMemory } from '@/storage/syncMemory';
import type { VaultBundle } from '@/storage/types';
import { judgeWithoutAncestor, outdatedEntries, type Vault } from './baseline';
import { fingerprintBundle } from './fingerprints';
import { withoutLearnedLengths } from './learnedLengths';
import { commonAncestor } from './lineage';
import { mergeVaultBundles } from './merge';
import { withOwnGuesses } from './mergeLocks';
import { type Fields, listOf } from './sections';
import { judgeBetween, settle } from './settle';

type Phone = { local: VaultBundle; memory: SyncMemory; baseline: Baseline | null };

/** The parts to write, and what the phone holds that they make outdated. */
type Intake = Pick<Baseline, 'outdated'> & { bundle: Fields };

const textOrder = (a: unknown, b: unknown) => Number(String(a) > String(b)) - Number(String(a) < String(b));

export function* mergeWithPhone({ local, memory, baseline }: Phone, vault: Vault): Steps<Intake> {
  const { bundle: remote, fingerprints: theirs } = vault;
  const ancestor = commonAncestor(memory, remote);
  const phone = withoutLearnedLengths(local, ancestor ?? baseline?.settings ?? {});
  const ours = yield* fingerprintBundle(phone);
  const judge = ancestor
    ? judgeBetween(ancestor, ours, theirs)
    : judgeWithoutAncestor(baseline, memory, { bundle: phone, fingerprints: ours }, vault);
  const outdated = outdatedEntries(ours, theirs, judge);
  yield;

  const sides = settle(phone, remote, judge, ancestor);
  yield;
  const merged = mergeVaultBundles(...sides);
  const bundle = {
    ...merged,
    periodLogs: merged.periodLogs.sort((a, b) => textOrder(a.startDate, b.startDate)),
    // The diary lists the newest first.
    notes: merged.notes.sort((a, b) => textOrder(b.createdAt, a.createdAt)),
    appLock: withOwnGuesses(merged.appLock, local.appLock),
    // A new phone has none of its own.
    appLockLogs: [local, remote].map(({ appLockLogs }) => listOf(appLockLogs)).find((log) => log.length > 0),
  };
  return { bundle, outdated };
}

export function* replaceOnPhone(local: VaultBundle, { bundle: remote, fingerprints }: Vault): Steps<Intake> {
  const settings = yield* fingerprintBundle({ ...local, dailyLogs: {}, notes: [] });
  // Whether a partner may see a pregnancy she has told this phone, before it took in the vault's.
  const { isPregnancyPrivate } = local.profile ?? {};
  const profile = isRecord(remote.profile) && { ...remote.profile, isPregnancyPrivate };
  return {
    bundle: { ...remote, profile, appLock: withOwnGuesses(remote.appLock, local.appLock) },
    outdated: outdatedEntries(settings, fingerprints, () => 'remote'),
  };
}
