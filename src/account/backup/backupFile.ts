/*
 * Writes, shares and reads back the .miravel file, while StorageService does the sealing and
 * importing. Expected refusals come back as outcomes, but failures to read or write are thrown for
 * the caller to catch.
 */
import { agreesToSharePregnancy } from '@/partner/pregnancyNotice';
import { files } from '@/platform/files';
import { pickers } from '@/platform/pickers';
import { share } from '@/platform/share';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage, BackupImportResult } from '@/storage/types';

const ENDING = '.miravel';

export type BackupFile = { uri: string; text: string };

export type FileRestoreOutcome = BackupImportResult | 'not-a-backup' | 'empty';

/**
 * Returns the text beside the address, so sharing can fall back to it without reading the file
 * again.
 */
export async function writeBackupFile(password: string): Promise<BackupFile> {
  const text = await StorageService.exportEncryptedBackup(password);
  return { text, uri: await files.writeText('cache', `ZididevOved_Backup_${Date.now()}${ENDING}`, text) };
}

/** False when the phone can't share files, and the sealed text was handed over instead. */
export async function shareBackupFile({ uri, text }: BackupFile, dialogTitle: string): Promise<boolean> {
  const canShareFiles = await share.canShareFiles();
  if (canShareFiles) await share.file(uri, { mimeType: '*/*', dialogTitle, typeIdentifier: 'public.data' });
  else await share.text(text, 'Miravel Care Backup');
  return canShareFiles;
}

async function importFile(uri: string, password: string, language: AppLanguage): Promise<FileRestoreOutcome> {
  const text = await files.readText(uri);
  // The trim is just for the check: ' \n' counts as empty, while other text is imported unchanged.
  // The question about sharing pregnancy data is passed as a callback, for the import to ask if
  // needed.
  return text.trim()
    ? StorageService.importEncryptedBackup(text, password, () => agreesToSharePregnancy(language))
    : 'empty';
}

/** Restores the file that the app was opened with, whatever its name, or else one that she picks. */
export async function restoreBackupFile(
  password: string,
  language: AppLanguage,
  incomingUri?: string,
): Promise<FileRestoreOutcome> {
  if (incomingUri) return importFile(incomingUri, password, language);
  const picked = await pickers.pickDocument();
  if (!picked) return 'cancelled';
  // One match is enough, in the name or the address, and upper case passes too: 'MINE.MIRAVEL'
  // does, 'photo.png' doesn't.
  const isBackup = [picked.name, picked.uri].some((name) => name.toLowerCase().endsWith(ENDING));
  return isBackup ? importFile(picked.uri, password, language) : 'not-a-backup';
}
