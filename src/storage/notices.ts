import { createListeners } from '@/base/listeners';
import { otherTabs, type TabNews } from '@/platform/otherTabs';

const QUIET_MS = 500;

/** Calls at once, and then once more for all that comes soon after. */
function joinBursts(call: () => void): () => void {
  let isQuiet = false;
  let isDue = false;
  return function request() {
    isDue = true;
    if (isQuiet) return;
    isDue = false;
    isQuiet = true;
    call();
    setTimeout(() => {
      isQuiet = false;
      if (isDue) request();
    }, QUIET_MS);
  };
}

/** Whatever one tab tells its listeners, those of the other tabs hear too. */
function createSharedListeners(news: TabNews, onFailure?: (error: unknown) => void) {
  const { subscribe, notify } = createListeners(onFailure);
  // Each notice makes a tab read the store, which would hold up her quick taps in this one.
  otherTabs.listen(news, joinBursts(notify));
  return {
    subscribe,
    notify() {
      notify();
      otherTabs.tell(news);
    },
  };
}

export const { subscribe, notify: notifyListeners } = createSharedListeners('records', (error) =>
  console.error('Storage listener execution error:', error),
);

/** Whatever writes or removes the app lock's record tells these: the shell reads it at no other change. */
export const lockListeners = createSharedListeners('lock');
