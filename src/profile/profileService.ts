import { CloudSyncService } from '@/account/cloudSyncService';
import { ignoreFailure } from '@/base/failures';
import { StreakService } from '@/games/streakService';
import { files } from '@/platform/files';
import { pickers } from '@/platform/pickers';
import { changedFields } from '@/security/forms/changedFields';
import { blankProfile } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import { type ProfileDetails, photoFileName, shownNameOf } from './profileRules';

const storedFormOf = ({ name, nickname, birthDate, avatarUri }: ProfileDetails) => ({
  name: name.trim(),
  nickname: nickname.trim() || undefined,
  birthDate: birthDate.trim(),
  avatarUri,
});

export const ProfileService = {
  /** Ends once the phone has it; the vault and the leaderboard follow by themselves. */
  async saveDetails(typed: ProfileDetails, first: ProfileDetails): Promise<void> {
    const details = storedFormOf(typed);
    const changes = changedFields(storedFormOf(first), details);
    // Where the form showed the account's name for a placeholder, that is what she has saved.
    const nameOf = (stored: string) => shownNameOf(changes.name ?? stored, details.name);
    await StorageService.updateProfile(
      (stored) => ({ ...stored, ...changes, name: nameOf(stored.name) }),
      blankProfile(details),
    );
    CloudSyncService.pushIfDirty(true).catch(ignoreFailure);
    StreakService.syncStatsToCloud(true).catch(ignoreFailure);
  },

  /** The address of a lasting copy of the picture she picks; null when she cancels. */
  async pickPhoto(): Promise<string | null> {
    const picked = await pickers.pickImage();
    return picked?.uri ? files.copy(picked.uri, 'documents', photoFileName(picked.name, Date.now())) : null;
  },
};
