import { isRecord } from '@/base/guards';
import {
  type RecordReader,
  readCycleRecords,
  readIntactRecord,
  usableCycleRecords,
  writeCycleRecords,
} from './cycleRecords';
import { STORAGE_KEYS, WIDGET_SETTINGS_KEY } from './keys';
import { notifyListeners } from './notices';
import { addReadMarks } from './readMarks';
import { changeRecords, readRecord, type StoreTurn } from './records';
import { DEFAULT_APP_LOCK } from './security';
import type { EncryptedNote, VaultBundle } from './types';
import { DEFAULT_WIDGET_SETTINGS } from './widgetPreferences';

const { NOTES, SECURITY, APP_LOCK, APP_LOCK_LOGS, READ_NOTIFICATIONS } = STORAGE_KEYS;

export type RestoreOutcome = 'restored' | 'abandoned' | 'failed';

async function gatherBundle(turn: StoreTurn, readMainRecord: RecordReader): Promise<VaultBundle> {
  return {
    appName: 'ZididevOved',
    vaultVersion: '2.0-e2ee',
    bundledAt: new Date().toISOString(),
    ...(await readCycleRecords(readMainRecord)),
    notes: (await readMainRecord<EncryptedNote[]>(NOTES, Array.isArray)) ?? [],
    security: await turn.readOr(SECURITY, {}),
    appLock: await turn.readOr(APP_LOCK, { ...DEFAULT_APP_LOCK }),
    widgetSettings: await turn.readOr(WIDGET_SETTINGS_KEY, { ...DEFAULT_WIDGET_SETTINGS }),
    appLockLogs: await turn.readOr(APP_LOCK_LOGS, []),
    readNotifications: await turn.readOr(READ_NOTIFICATIONS, []),
  };
}

const isId = (id: unknown) => typeof id === 'string' || typeof id === 'number';

async function writeBundle(turn: StoreTurn, bundle: unknown): Promise<boolean> {
  if (!isRecord(bundle)) return false;
  const { notes, security, appLock, widgetSettings, appLockLogs, readNotifications } = bundle;
  try {
    await writeCycleRecords(turn, usableCycleRecords(bundle));
    if (Array.isArray(notes)) await turn.write(NOTES, notes.filter(isRecord));
    if (isRecord(security)) await turn.write(SECURITY, security);
    if (isRecord(appLock)) await turn.write(APP_LOCK, appLock);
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
  /** For an upload. Rejects when a read fails, or when profile, periods, days or notes are damaged. */
  getFullVaultBundle: () => changeRecords((turn) => gatherBundle(turn, readIntactRecord)),

  /** For a comparison with the vault, which may mend them: damaged records count as missing. A failed read rejects. */
  getReadableVaultBundle: () => changeRecords((turn) => gatherBundle(turn, readRecord)),

  /** Parts that are missing or of the wrong kind leave their stored record as it is. */
  restoreFullVaultBundle: (bundle: unknown) => changeRecords((turn) => writeBundle(turn, bundle)),

  /**
   * Reads the phone's bundle as `getReadableVaultBundle` does and writes what `merge` makes of it, with no other
   * change in between. `isStillWanted` has the last word before the write. Neither may wait for a queued change.
   */
  restoreMergedVaultBundle(
    merge: (local: VaultBundle) => unknown,
    isStillWanted: () => boolean | Promise<boolean> = () => true,
  ): Promise<RestoreOutcome> {
    return changeRecords(async (turn) => {
      const merged = await merge(await gatherBundle(turn, readRecord));
      if (!(await isStillWanted())) return 'abandoned';
      return (await writeBundle(turn, merged)) ? 'restored' : 'failed';
    });
  },
};
