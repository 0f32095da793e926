import { isRecord } from '@/base/guards';
import { thenPause } from '@/platform/slices';
import { type Baseline, readBaseline, withoutSections, writeBaseline } from './baseline';
import { readCycleRecords, usableCycleRecords, writeCycleRecords } from './cycleRecords';
import { STORAGE_KEYS, WIDGET_SETTINGS_KEY } from './keys';
import { lockListeners, notifyListeners } from './notices';
import { addReadMarks } from './readMarks';
import { changeRecords, DamagedRecordError, type StoreTurn } from './records';
import { DEFAULT_APP_LOCK } from './security';
import {
  EMPTY_SYNC_MEMORY,
  forgetSync,
  readSyncMemory,
  SYNCED_RECORDS,
  type SyncMark,
  type SyncMemory,
  writeSyncMark,
} from './syncMemory';
import type { EncryptedNote, VaultBundle } from './types';
import { DEFAULT_WIDGET_SETTINGS } from './widgetPreferences';

const { PROFILE, PERIOD_LOGS, DAILY_LOGS, NOTES, SECURITY, APP_LOCK, APP_LOCK_LOGS, READ_NOTIFICATIONS } = STORAGE_KEYS;
const DAY_ENTRY = `${SYNCED_RECORDS.get(DAILY_LOGS)}:`;

export type RestoreOutcome = 'restored' | 'abandoned' | 'failed';

/** What a download leaves behind: its baseline before the first record is written, its mark after the last. */
type DownloadTraces = {
  baseline: () => Baseline;
  markOf: (restored: VaultBundle, memoryBefore: SyncMemory) => Promise<SyncMark>;
};

/** Damaged records count as missing. */
async function gatherBundle(turn: StoreTurn): Promise<VaultBundle> {
  return {
    appName: 'ZididevOved',
    vaultVersion: '2.0-e2ee',
    bundledAt: new Date().toISOString(),
    ...(await readCycleRecords((key, isKind) => turn.read(key, isKind))),
    notes: await turn.readOr<EncryptedNote[]>(NOTES, []),
    security: await turn.readOr(SECURITY, {}),
    appLock: await turn.readOr(APP_LOCK, { ...DEFAULT_APP_LOCK }),
    widgetSettings: await turn.readOr(WIDGET_SETTINGS_KEY, { ...DEFAULT_WIDGET_SETTINGS }),
    appLockLogs: await turn.readOr(APP_LOCK_LOGS, []),
    readNotifications: await turn.readOr(READ_NOTIFICATIONS, []),
  };
}

/** For a bundle that this turn has gathered: a damaged record must not leave the phone as an empty one. */
export function assertMainRecordsIntact(turn: StoreTurn): void {
  const damaged = [PROFILE, PERIOD_LOGS, DAILY_LOGS, NOTES].find((key) => turn.isDamaged(key));
  if (damaged) throw new DamagedRecordError(damaged);
}

async function hasLostRecords(turn: StoreTurn, { dailyLogs }: VaultBundle, memory: SyncMemory | null) {
  for (const key of SYNCED_RECORDS.keys()) {
    if (await turn.isLost(key)) return true;
  }
  // The app never removes a day.
  return Object.keys(memory?.shared?.fingerprints ?? {}).some(
    (entry) => entry.startsWith(DAY_ENTRY) && !isRecord(dailyLogs[entry.slice(DAY_ENTRY.length)]),
  );
}

/** The records, and what is known of the last sync. That is forgotten first if records have been lost since. */
export async function readForSync(turn: StoreTurn) {
  const bundle = await thenPause(() => gatherBundle(turn));
  let memory = await readSyncMemory();
  if (await hasLostRecords(turn, bundle, memory)) {
    await forgetSync();
    memory = await readSyncMemory();
  }
  const lastSyncAt = (await turn.readText(STORAGE_KEYS.LAST_SYNC_AT)) || null;
  return { bundle, memory, lastSyncAt, lastHash: await turn.readText(STORAGE_KEYS.LAST_VAULT_HASH) };
}

const isId = (id: unknown) => typeof id === 'string' || typeof id === 'number';

async function writeBundle(turn: StoreTurn, bundle: unknown, baseline?: Baseline): Promise<boolean> {
  if (!isRecord(bundle)) return false;
  const { notes, security, appLock, widgetSettings, appLockLogs, readNotifications } = bundle;
  try {
    // Cut off between two keys, the records are half of each side: the baseline knows both, the memory neither.
    if (baseline) await writeBaseline(baseline);
    await forgetSync();
    const records = await thenPause(() => usableCycleRecords(bundle));
    await writeCycleRecords(turn, records, 'vault', async () => {
      // If a field has its former value after this, she has set it back.
      if (baseline) await writeBaseline({ ...baseline, outdated: withoutSections(baseline.outdated, ['profile']) });
    });
    if (Array.isArray(notes)) await turn.write(NOTES, notes.filter(isRecord));
    if (isRecord(security)) await turn.write(SECURITY, security);
    if (isRecord(appLock)) await turn.write(APP_LOCK, appLock).finally(lockListeners.notify);
    if (isRecord(widgetSettings)) await turn.write(WIDGET_SETTINGS_KEY, widgetSettings);
    if (Array.isArray(appLockLogs)) await turn.write(APP_LOCK_LOGS, appLockLogs.filter(isRecord));
  } catch (error) {
    console.error('Error restoring full vault bundle:', error);
    return false;
  }
  if (Array.isArray(readNotifications)) await addReadMarks(turn, readNotifications.filter(isId));
  notifyListeners();
  return true;
}

export const vaultBundleStore = {
  /** Rejects when a read fails, or when profile, periods, days or notes are damaged. */
  getFullVaultBundle: () =>
    changeRecords(async (turn) => {
      const bundle = await gatherBundle(turn);
      assertMainRecordsIntact(turn);
      return bundle;
    }),

  /** For a comparison with the vault, which may mend them: damaged records count as missing. A failed read rejects. */
  getReadableVaultBundle: () => changeRecords(gatherBundle),

  /** Parts that are missing or of the wrong kind leave their stored record as it is. */
  restoreFullVaultBundle: (bundle: unknown) => changeRecords((turn) => writeBundle(turn, bundle)),

  /**
   * Reads the phone as `readForSync` does and writes what `merge` makes of it, with no other change in between.
   * `isStillWanted` has the last word before the write. None of these callbacks may wait for a queued change.
   */
  restoreMergedVaultBundle(
    merge: (local: VaultBundle, memory: SyncMemory, baseline: Baseline | null) => unknown,
    isStillWanted: () => boolean | Promise<boolean> = () => true,
    traces?: DownloadTraces,
  ): Promise<RestoreOutcome> {
    return changeRecords(async (turn) => {
      const phone = await readForSync(turn);
      const memory = phone.memory ?? EMPTY_SYNC_MEMORY;
      const merged = await merge(phone.bundle, memory, await readBaseline());
      if (!(await isStillWanted())) return 'abandoned';
      if (!(await thenPause(() => writeBundle(turn, merged, traces?.baseline())))) return 'failed';
      if (traces) {
        await writeSyncMark(await traces.markOf(await thenPause(() => gatherBundle(turn)), memory));
        notifyListeners();
      }
      return 'restored';
    });
  },

  /** The next upload first unites the phone's records with the vault's. */
  forgetLastSync: () => changeRecords(forgetSync),
};
