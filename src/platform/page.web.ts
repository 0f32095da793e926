import { ignoreFailure } from '@/base/failures';
import type { page as phonePage } from './page';

const APP_TITLE = document.title;

// Firefox may keep a page that she leaves, but loses what React has under way there: after her return nothing would be
// drawn. It keeps none that holds a lock, and loads the app anew.
if (/Firefox/.test(navigator.userAgent)) {
  const untilSheLeaves = () => new Promise(() => {});
  navigator.locks?.request('miravel:page', { mode: 'shared' }, untilSheLeaves).catch(ignoreFailure);
}

const isFocusLost = () => document.activeElement === null || document.activeElement === document.body;

function scrollAreaIn(screen: HTMLElement): HTMLElement {
  const areas = [...screen.querySelectorAll<HTMLElement>('div')];
  return areas.find((area) => /auto|scroll/.test(getComputedStyle(area).overflowY)) ?? screen;
}

function focus(element: HTMLElement) {
  element.tabIndex = -1;
  element.style.outline = 'none';
  element.focus({ preventScroll: true });
}

/** The first picture doesn't wait for it. */
const whenIdle = (task: () => void) => (window.requestIdleCallback ?? setTimeout)(task);

let focusScreen = () => {};

function arrive(screen: HTMLElement, isHome: boolean) {
  // The home's headings tell her phase, which is nothing for the browser's tabs and history.
  const name = isHome ? '' : (screen.querySelector('[role=heading], h1, h2, h3, h4, h5, h6')?.textContent ?? '');
  document.title = name ? `${name} · ${APP_TITLE}` : APP_TITLE;
  focusScreen = () => {
    // On the scroll area it serves the keys that scroll, too.
    const area = scrollAreaIn(screen);
    area.setAttribute('role', 'region');
    area.setAttribute('aria-label', name || APP_TITLE);
    focus(area);
  };
  // A mouse leaves it on the tab that led here.
  const isOnTab = document.activeElement?.matches('[role=tab]:not(:focus-visible)');
  if (isFocusLost() || isOnTab) focusScreen();
}

export const page: typeof phonePage = {
  guard(hasUnsaved) {
    const ask = (event: BeforeUnloadEvent) => {
      if (hasUnsaved()) event.preventDefault();
    };
    window.addEventListener('beforeunload', ask);
    return () => window.removeEventListener('beforeunload', ask);
  },

  arriveAt(screen, isHome) {
    if (screen instanceof HTMLElement) whenIdle(() => arrive(screen, isHome));
  },

  windowClosed: () => whenIdle(() => isFocusLost() && focusScreen()),

  isStorageBlocked: () =>
    new Promise<boolean>((resolve) => {
      const probe = indexedDB.open('probe');
      probe.onsuccess = () => {
        probe.result.close();
        resolve(false);
      };
      probe.onerror = () => resolve(true);
    }).catch(() => true),

  reload: () => location.reload(),

  focusOn(view) {
    if (view instanceof HTMLElement) focus(view);
  },

  describe(control, hint) {
    if (!(control instanceof HTMLElement)) return;
    if (hint) control.setAttribute('aria-description', hint);
    else control.removeAttribute('aria-description');
  },
};
