import { isRealCloudAccount } from '@/api/accountEmail';
import { signedInUserOf } from '@/api/accountSession';
import { apiService } from '@/api/apiService';
import { StorageService } from '@/storage/storageService';
import { useStoreLoad, useStoreReload } from '@/storage/useStoreReload';
import { type ProfileDetails, shownNameOf } from './profileRules';

export type ShownProfile = ProfileDetails & { email: string | null; isCloudConnected: boolean };

const loadData = () =>
  Promise.all([StorageService.readProfile(), StorageService.getCloudUser(), apiService.getToken()]);

/** Who she is, by the profile and the account. `shown` is undefined until the phone has been read. */
export function useShownProfile() {
  const { value, hasFailed, reload } = useStoreLoad(loadData);
  // Apart from the rest, since it may have to ask the server.
  const session = useStoreReload(() => apiService.resolveSessionUser());
  if (!value) return { hasFailed, reload };

  const [profile, storedUser, token] = value;
  const user = session?.user ?? storedUser;
  const email = isRealCloudAccount(user) ? user.email : null;
  const shown: ShownProfile = {
    name: shownNameOf(profile?.name, user?.name),
    nickname: profile?.nickname ?? '',
    birthDate: profile?.birthDate ?? '',
    avatarUri: profile?.avatarUri,
    email,
    isCloudConnected: signedInUserOf({ user, hasToken: Boolean(token) }) !== null,
  };
  return { shown, hasFailed, reload };
}
