import type { BackButton } from './backButton';
import { takeLaunchAddress } from './launchAddress';

// The app stands on two history entries. Going back from the upper one lands on the lower one,
// which is how we hear of the press; then the upper one is laid again.
type Entry = { level: 'lower' | 'upper'; depth: number };

const currentEntry = (): Entry | null => (history.state?.level ? history.state : null);

let depth = 0;

function layUpperEntry() {
  history.pushState({ level: 'upper', depth } satisfies Entry, '');
}

function standOnEntries() {
  // Both entries keep the address that they are laid with.
  takeLaunchAddress();
  const entry = currentEntry();
  depth = entry?.depth ?? depth + 2;
  if (entry?.level === 'upper') return;
  history.replaceState({ level: 'lower', depth } satisfies Entry, '');
  layUpperEntry();
}

const isOwnEscape = (event?: Event) => event instanceof KeyboardEvent && event.key === 'Escape' && event.isTrusted;

export const backButton: BackButton = {
  listen(onPress) {
    // An open Modal stops Escape at the document and calls its onRequestClose, as on Android. With none open, her own
    // Escape has nothing to close, and only the one sent below goes back.
    const onKeyUp = (event: KeyboardEvent) => {
      if (event.key === 'Escape' && !event.isTrusted && !onPress()) backButton.exitApp();
    };
    const onHistoryMove = () => {
      const wentBack = currentEntry()?.level === 'lower';
      standOnEntries();
      // Sent as Escape, so that an open Modal gets it first.
      if (wentBack) document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape', bubbles: true }));
    };

    standOnEntries();
    window.addEventListener('keyup', onKeyUp);
    window.addEventListener('popstate', onHistoryMove);
    return () => {
      window.removeEventListener('keyup', onKeyUp);
      window.removeEventListener('popstate', onHistoryMove);
    };
  },

  /** Returns to the page before the app; a tab that has none stays as it is. Her own Escape at the lock goes nowhere. */
  exitApp() {
    if (!isOwnEscape(window.event)) history.go(-depth);
  },
};
