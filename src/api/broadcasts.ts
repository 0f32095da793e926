import { StorageService } from '@/storage/storageService';
import type { BroadcastNotification } from '@/storage/types';
import { apiService } from './apiService';

/** A reply without a list gives the cached one. The bell learns of new ones through the store's notice. */
export async function fetchBroadcasts(): Promise<BroadcastNotification[]> {
  const { status, data } = await apiService.getBroadcastNotifications();
  if (!status || !Array.isArray(data)) return StorageService.getCachedNotifications();
  await StorageService.saveCachedNotifications(data);
  return data;
}
