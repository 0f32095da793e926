import { dailyLogStore } from './dailyLogs';
import { notifyListeners, subscribe } from './notices';
import { periodLogStore } from './periodLogs';
import { profileStore } from './profile';

export const StorageService = {
  subscribe,
  notifyListeners,
  ...profileStore,
  ...periodLogStore,
  ...dailyLogStore,
};
