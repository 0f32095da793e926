import { type DateKey, todayKey } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { StorageService } from '@/storage/storageService';
import { countStreak, countTodos, countUnread, peekAtCycle } from './homeData';

async function readFirstPicture() {
  const day = todayKey();
  const [cycle, streak, todos, unread] = await Promise.all([peekAtCycle(), countStreak(), countTodos(), countUnread()]);
  return { day, cycle, counts: { ...streak, ...todos, ...unread } };
}

let held: { picture?: Awaited<ReturnType<typeof readFirstPicture>>; stopListening: () => void } | undefined;

/** The home's first picture, read behind the splash, so that no spinner comes between the two. */
export const HeadStart = {
  /** Never rejects: without it the home shows its spinner, loads as ever and deals with a failure then. */
  async read(): Promise<void> {
    HeadStart.drop();
    // Any change, a sign-out above all, outdates it, also while it is still being read.
    const mine: typeof held = { stopListening: StorageService.subscribe(HeadStart.drop) };
    held = mine;
    const picture = await readFirstPicture().catch(ignoreFailure);
    if (picture?.cycle.profile?.onboarded) mine.picture = picture;
  },

  get: (today: DateKey) => (held?.picture?.day === today ? held.picture : undefined),

  drop(): void {
    held?.stopListening();
    held = undefined;
  },
};
