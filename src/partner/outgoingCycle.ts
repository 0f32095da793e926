import { areUploadsOnHold } from '@/api/vault/uploadHold';
import { pregnanciesOf } from '@/storage/pregnancy';
import { StorageService } from '@/storage/storageService';
import type { PartnerCyclePayload } from './payload';
import { lacksCycle } from './permissions';

export type WithholdReason = 'restoreOwed' | 'unreadable' | 'noCycle';

export type OutgoingCycle =
  | {
      payload: PartnerCyclePayload;
      /** She has neither entered nor left the pregnancy mode on this phone since its last push. */
      repeatsMode?: true;
      withheld?: undefined;
    }
  | { payload?: undefined; repeatsMode?: undefined; withheld: WithholdReason };

/** The end of a pregnancy has to reach him, from whichever phone. */
async function hasHadPregnancy(): Promise<boolean> {
  return pregnanciesOf(await StorageService.readProfile()).some(({ until }) => until);
}

/** Her cycle, or why this phone must send none: what it made up would replace the real one on her partner's phone. */
export async function outgoingCycle(build: () => Promise<PartnerCyclePayload>): Promise<OutgoingCycle> {
  try {
    if (await areUploadsOnHold()) return { withheld: 'restoreOwed' };
    const payload = await build();
    // From a phone that has pushed before, an empty history means that she has deleted her periods.
    const isNewPhone =
      lacksCycle(payload) && !(await StorageService.getPartnerSelfSyncHash()) && !(await hasHadPregnancy());
    if (isNewPhone) return { withheld: 'noCycle' };
    const repeatsMode = payload.pregnancyMode === (await StorageService.getPartnerSentPregnancy()) || undefined;
    return { payload, repeatsMode };
  } catch {
    return { withheld: 'unreadable' };
  }
}
