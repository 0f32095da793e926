import { isRecord } from '@/base/guards';
import { cryptoInSlices } from '@/platform/crypto';
import { thenPause } from '@/platform/slices';
import { EMPTY_BASELINE, readBaseline, withoutSections, writeBaseline } from './baseline';
import { readCycleRecords, usableCycleRecords, writeCycleRecords } from './cycleRecords';
import { STORAGE_KEYS } from './keys';
import { isInPregnancyMode } from './profile';
import { changeRecords, readIntactRecord, type StoreTurn } from './records';
import { forgetSync } from './syncMemory';
import type { CycleRecords, EncryptedBackup, PlainBackup } from './types';

const APP_NAME = 'ZididevOvedMobile';
const ACCEPTED_APP_NAMES: unknown[] = [APP_NAME, 'ZididevOved'];
const ENCRYPTED_FORMAT = 'miravel-encrypted-v1';
const PARTS = ['profile', 'periodLogs', 'dailyLogs'] as const;

export async function sealBackup(plainBackup: string, password: string): Promise<string> {
  const data = await cryptoInSlices.encryptWithPassphrase(plainBackup, password);
  const file: EncryptedBackup = { format: ENCRYPTED_FORMAT, data };
  return JSON.stringify(file);
}

/** The plain backup in a file, which may be one itself; null when it isn't JSON or doesn't open. */
export async function openBackup(fileText: string, password: string): Promise<string | null> {
  try {
    const file: unknown = JSON.parse(fileText);
    if (!isRecord(file) || file.format !== ENCRYPTED_FORMAT) return fileText;
    if (typeof file.data !== 'string') return null;
    return (await cryptoInSlices.decryptWithPassphrase(file.data, password)) || null;
  } catch {
    return null;
  }
}

/** Null unless the document is our own and every part that it has is of the right kind. */
function recordsOf(document: unknown): Partial<CycleRecords> | null {
  if (!isRecord(document) || !ACCEPTED_APP_NAMES.includes(document.appName)) return null;
  const { data } = document;
  if (!isRecord(data)) return null;
  const records = usableCycleRecords(data);
  return PARTS.every((part) => records[part] || (data[part] ?? null) === null) ? records : null;
}

export function holdsPregnancy(plainBackup: string): boolean {
  try {
    return isInPregnancyMode(recordsOf(JSON.parse(plainBackup))?.profile);
  } catch {
    return false;
  }
}

/** What an older file lacks is no deletion, and on a phone that has synced its profile counts as her change. */
async function writeImported(turn: StoreTurn, records: Partial<CycleRecords>): Promise<void> {
  const baseline = (await readBaseline()) ?? ((await turn.readText(STORAGE_KEYS.LAST_SYNC_AT)) ? EMPTY_BASELINE : null);
  async function forget(...sections: string[]) {
    if (!baseline) return;
    const settings = withoutSections(baseline.settings, sections);
    const outdated = withoutSections(baseline.outdated, sections);
    await writeBaseline({ ...baseline, settings, outdated });
  }

  await forgetSync();
  await forget();
  await writeCycleRecords(turn, records, 'file', () => forget('profile'));
}

export const backupStore = {
  /** Rejects when a record can't be read: a backup that only looks complete is worse than none. */
  exportBackup: (): Promise<string> =>
    changeRecords(async () => {
      const data = await thenPause(() => readCycleRecords(readIntactRecord));
      const backup: PlainBackup = { version: '1.0', appName: APP_NAME, exportedAt: new Date().toISOString(), data };
      return thenPause(() => JSON.stringify(backup, null, 2));
    }),

  /** When a write fails, the parts written before it stay. */
  async importBackup(text: string): Promise<boolean> {
    try {
      const records = recordsOf(JSON.parse(text));
      if (!records) return false;
      // Her answer to the question before the import counts, not the one from before the file was made.
      if (records.profile) records.profile.isPregnancyPrivate = undefined;
      await changeRecords((turn) => writeImported(turn, records));
      return true;
    } catch {
      return false;
    }
  },
};
