import type { Arrow } from './keys';

const ARROWS: Record<string, Arrow> = { ArrowLeft: 'left', ArrowRight: 'right', ArrowUp: 'up', ArrowDown: 'down' };

/** The listener tells whether it has taken the key, which then does nothing else on the page. */
export function listenToKeys(listener: (key: string) => boolean): () => void {
  function onKeyDown(event: KeyboardEvent) {
    const isShortcut = event.altKey || event.ctrlKey || event.metaKey;
    if (!isShortcut && listener(event.key)) event.preventDefault();
  }
  document.addEventListener('keydown', onKeyDown);
  return () => document.removeEventListener('keydown', onKeyDown);
}

/** Takes the arrow keys from the page's scrolling, except while a sheet, a dialog or the lock lies above. */
export function listenToArrowKeys(listener: (arrow: Arrow) => void): () => void {
  return listenToKeys((key) => {
    const arrow = ARROWS[key];
    if (!arrow || document.querySelector('[aria-modal=true]')) return false;
    listener(arrow);
    return true;
  });
}
