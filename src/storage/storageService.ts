import { accountStore } from './account';
import { backupStore, holdsPregnancy, openBackup, sealBackup } from './backups';
import { dailyLogStore } from './dailyLogs';
import { diaryNoteStore } from './diaryNotes';
import { eraseStore } from './erase';
import { giftChoiceStore } from './giftChoices';
import { notifyListeners, subscribe } from './notices';
import { periodLogStore } from './periodLogs';
import { profileStore } from './profile';
import { readMarkStore } from './readMarks';
import { secretStore } from './secrets';
import { securityStore } from './security';
import { serverCacheStore } from './serverCaches';
import type { BackupImportResult, ServerId } from './types';
import { vaultBundleStore } from './vaultBundle';
import { widgetPreferenceStore } from './widgetPreferences';

/**
 * The app's records. Nothing is kept in memory: every read gives a fresh value. A `get…` falls back to a default
 * when the store fails, a `read…` rejects. Change a record through its `update…`, never by saving a copy back.
 */
export const StorageService = {
  subscribe,
  notifyListeners,
  ...profileStore,
  ...periodLogStore,
  ...dailyLogStore,
  ...diaryNoteStore,
  ...securityStore,
  ...accountStore,
  ...secretStore,
  ...readMarkStore,
  ...serverCacheStore,
  ...widgetPreferenceStore,
  ...giftChoiceStore,
  ...backupStore,
  ...vaultBundleStore,
  ...eraseStore,

  /** For the owners of other keys, after a change that screens show. */
  notifyDataMutation(): void {
    StorageService.notifyListeners();
  },

  async exportEncryptedBackup(password: string): Promise<string> {
    return sealBackup(await StorageService.exportBackup(), password);
  },

  async importEncryptedBackup(
    fileText: string,
    password: string,
    mayStartPregnancy?: () => Promise<boolean>,
  ): Promise<BackupImportResult> {
    const plainBackup = await openBackup(fileText, password);
    if (plainBackup === null) return 'wrong-password';
    const profile = await StorageService.getProfile();
    const isShared = profile?.isPregnancyMode && !profile.isPregnancyPrivate;
    const isAsked = mayStartPregnancy && holdsPregnancy(plainBackup) && !isShared;
    if (isAsked && !(await mayStartPregnancy())) return 'cancelled';
    return (await StorageService.importBackup(plainBackup)) ? 'ok' : 'error';
  },

  async isNotificationRead(id: ServerId): Promise<boolean> {
    return (await StorageService.getReadNotificationIds()).includes(String(id));
  },

  async getUnreadNotificationCount(): Promise<number> {
    const read = new Set(await StorageService.getReadNotificationIds());
    const cached = await StorageService.getCachedNotifications();
    return cached.filter((notification) => !read.has(String(notification?.id))).length;
  },
};
