import { areUploadsOnHold } from '@/api/vault/uploadHold';
import { pregnanciesOf } from '@/storage/pregnancy';
import { StorageService } from '@/storage/storageService';
import type { PartnerCyclePayload } from './payload';
import { lacksCycle } from './permissions';

export type WithholdReason = 'restoreOwed' | 'unreadable' | 'noCycle' | 'private';

export type OutgoingCycle =
  | {
      payload: PartnerCyclePayload;
      /** Goes along, so that it takes back no pregnancy, nor the end of one, that this phone has missed. */
      modeChangedAt?: string;
      withheld?: undefined;
    }
  | { payload?: undefined; modeChangedAt?: undefined; withheld: WithholdReason };

/** Her cycle, or why this phone must send none: what it made up would replace the real one on her partner's phone. */
export async function outgoingCycle(build: () => Promise<PartnerCyclePayload>): Promise<OutgoingCycle> {
  try {
    if (await areUploadsOnHold()) return { withheld: 'restoreOwed' };
    // Its time is read first. Should the mode change meanwhile, the payload counts as the older one, until the next push.
    const profile = await StorageService.readProfile();
    const payload = await build();
    // And after it: a sync may have brought a pregnancy meanwhile.
    if ((await StorageService.readProfile())?.isPregnancyPrivate) return { withheld: 'private' };
    // The end of a pregnancy has to reach him, from whichever phone.
    const hasHadPregnancy = pregnanciesOf(profile).some(({ until }) => until);
    // From a phone that has pushed before, an empty history means that she has deleted her periods.
    const isNewPhone = lacksCycle(payload) && !hasHadPregnancy && !(await StorageService.getPartnerSelfSyncHash());
    return isNewPhone ? { withheld: 'noCycle' } : { payload, modeChangedAt: profile?.modeChangedAt };
  } catch {
    return { withheld: 'unreadable' };
  }
}
