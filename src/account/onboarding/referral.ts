import { useEffect } from 'react';
import { ignoreFailure } from '@/base/failures';
import { links } from '@/platform/links';
import { extractReferralCodeFromUrl } from '@/rewards/referralCode';
import { RewardService } from '@/rewards/rewardService';
import type { Flow } from './flow';

/** A code from an earlier link fills only an empty field; a link opened now is what she wants. */
export function useReferralPrefill(flow: Flow): void {
  useEffect(() => {
    let isShown = true;
    RewardService.getPendingReferralCode().then((code) => {
      if (isShown && code && !flow.form.referralCode) flow.change({ referralCode: code });
    }, ignoreFailure);

    const unsubscribe = links.subscribe((link) => {
      const code = extractReferralCodeFromUrl(link);
      if (code) flow.change({ referralCode: code });
    });
    return () => {
      isShown = false;
      unsubscribe();
    };
  }, [flow]);
}

/** Nothing waits for it and it never fails: a code that isn't applied stays pending for the referral centre. */
export function claimReferral(code: string): void {
  if (!code.trim()) return;
  RewardService.savePendingReferralCode(code)
    .then(() => RewardService.applyReferralCode(code))
    .catch(ignoreFailure);
}
