// Run now, it has read her switch by the first tap. Otherwise that tap would be what runs it.
import '@/ui/motion/haptics';
import { fonts } from '@/platform/fonts';
import { screenFor } from './routes';

/**
 * Sets going, before anything is drawn, the slow things that the home waits for: its records and the typeface.
 * Whoever needs them asks again, and deals with a failure then.
 */
export function warmUp(): void {
  void Promise.allSettled([screenFor('Dashboard', 'period').preload(), fonts.load()]);
}
