import { createListeners } from '@/base/listeners';

export const { subscribe, notify: notifyListeners } = createListeners((error) =>
  console.error('Storage listener execution error:', error),
);
