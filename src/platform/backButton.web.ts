import type { BackButton } from './backButton';
import { takeLaunchAddress } from './launchAddress';

// The app stands on two history entries. Going back from the upper one lands on the lower one, which is how we hear of the
// press; then we return to the upper one. A browser's back button passes over entries that came without her doing, so her
// first tap or key lays the upper one, and we go forward to that very entry: one that we laid anew would be passed over.
type Entry = {
  level: 'lower' | 'upper';
  /** How many steps back the page before the app is. */
  depth: number;
};

const GESTURES = ['click', 'keydown'] as const;

const currentEntry = (): Entry | null => (history.state?.level ? history.state : null);

let depth = 0;

function standOnEntry() {
  // Both entries keep the address that they are laid with.
  takeLaunchAddress();
  const entry = currentEntry();
  depth = entry?.depth ?? depth + 1;
  if (!entry) history.replaceState({ level: 'lower', depth } satisfies Entry, '');
}

function layUpperEntry() {
  if (currentEntry()?.level === 'upper') return;
  // Once more, for Firefox drops the state when she opens the same address again.
  history.replaceState({ level: 'lower', depth } satisfies Entry, '');
  depth += 1;
  history.pushState({ level: 'upper', depth } satisfies Entry, '');
}

/** To a browser, some keys, such as Escape, are none of her doing. An old one doesn't say which. */
const onGesture = () => {
  if (navigator.userActivation?.isActive !== false) layUpperEntry();
};

const isOwnEscape = (event?: Event) => event instanceof KeyboardEvent && event.key === 'Escape' && event.isTrusted;

export const backButton: BackButton = {
  listen(onPress) {
    // An open Modal stops Escape at the document and calls its onRequestClose, as on Android. With none open, her own
    // Escape has nothing to close, and only the one sent below goes back.
    const onKeyUp = (event: KeyboardEvent) => {
      if (event.key === 'Escape' && !event.isTrusted && !onPress()) backButton.exitApp();
    };
    let isReturning = false;
    const onHistoryMove = () => {
      const depthBefore = depth;
      standOnEntry();
      const wentBack = depth < depthBefore;
      if (!wentBack && !isReturning) return;

      // The app takes the press once we are up again: its work would hold up the way, and a second press would leave.
      isReturning = wentBack && currentEntry()?.level === 'lower';
      if (isReturning) history.forward();
      // Sent as Escape, so that an open Modal gets it first.
      else document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape', bubbles: true }));
    };

    standOnEntry();
    for (const gesture of GESTURES) window.addEventListener(gesture, onGesture, { capture: true });
    window.addEventListener('keyup', onKeyUp);
    window.addEventListener('popstate', onHistoryMove);
    // Coming forward to a page that the browser has kept is no press.
    window.addEventListener('pageshow', standOnEntry);
    return () => {
      for (const gesture of GESTURES) window.removeEventListener(gesture, onGesture, { capture: true });
      window.removeEventListener('keyup', onKeyUp);
      window.removeEventListener('popstate', onHistoryMove);
      window.removeEventListener('pageshow', standOnEntry);
    };
  },

  /** Returns to the page before the app; a tab that has none stays as it is. Her own Escape at the lock goes nowhere. */
  exitApp() {
    if (!isOwnEscape(window.event)) history.go(-depth);
  },
};
