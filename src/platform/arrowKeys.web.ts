import type { Arrow } from './arrowKeys';

const ARROWS: Record<string, Arrow> = { ArrowLeft: 'left', ArrowRight: 'right', ArrowUp: 'up', ArrowDown: 'down' };

/** Takes the arrow keys from the page's scrolling, except while a sheet, a dialog or the lock lies above. */
export function listenToArrowKeys(listener: (arrow: Arrow) => void): () => void {
  function onKeyDown(event: KeyboardEvent) {
    const arrow = ARROWS[event.key];
    const isShortcut = event.altKey || event.ctrlKey || event.metaKey;
    if (!arrow || isShortcut || document.querySelector('[aria-modal=true]')) return;
    event.preventDefault();
    listener(arrow);
  }
  document.addEventListener('keydown', onKeyDown);
  return () => document.removeEventListener('keydown', onKeyDown);
}
