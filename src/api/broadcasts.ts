import { StorageService } from '@/storage/storageService';
import { apiService } from './apiService';

/** The bell learns of new ones through the store's notice. */
export async function fetchBroadcasts(): Promise<void> {
  const { status, data } = await apiService.getBroadcastNotifications();
  if (status && Array.isArray(data)) await StorageService.saveCachedNotifications(data);
}
