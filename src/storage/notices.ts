import { createListeners } from '@/base/listeners';

export const { subscribe, notify: notifyListeners } = createListeners((error) =>
  console.error('Storage listener execution error:', error),
);

/** Whatever writes or removes the app lock's record tells these: the shell reads it at no other change. */
export const lockListeners = createListeners();
