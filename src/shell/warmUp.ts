import { fonts } from '@/platform/fonts';
import { keyValueStore } from '@/platform/keyValueStore';
import { STORAGE_KEYS } from '@/storage/keys';
import { screenFor } from './routes';

/**
 * Sets going, before anything is drawn, the three slow things that the home waits for: its code, the typeface, and
 * the opening of the store. Whoever needs them asks again, and deals with a failure then.
 */
export function warmUp(): void {
  void Promise.allSettled([
    screenFor('Dashboard', 'period').preload(),
    fonts.load(),
    keyValueStore.getItem(STORAGE_KEYS.PROFILE),
  ]);
}
