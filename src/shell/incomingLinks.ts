import { useEffect } from 'react';
import { links } from '@/platform/links';
import { resolveAppMode } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import { followLink } from './linkRules';
import type { Move } from './navigation';

export async function handleUrl(link: string | null, move: Move): Promise<void> {
  if (!link) return;
  // The launch link may come before the navigator has learnt the mode.
  const appMode = resolveAppMode(await StorageService.getProfile());
  move((from) => followLink({ ...from, appMode }, link));
}

/** Handles the link that started the app, and every later one. */
export function useIncomingLinks(move: Move): void {
  useEffect(() => {
    const ignore = () => {};
    links
      .getLaunchLink()
      .then((link) => handleUrl(link, move))
      .catch(ignore);
    return links.subscribe((link) => handleUrl(link, move).catch(ignore));
  }, [move]);
}
