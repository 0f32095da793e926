import { useState } from 'react';
import { messageOf } from '@/api/apiError';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Haptics } from '@/ui/motion/haptics';
import type { Toast } from '@/ui/overlays/useToast';
import type { GiftOffer } from '../giftOffers';
import type { OfferClaimResult } from '../giftRewardHubService';
import type { Rewards } from './useRewards';

/** Opens one gift at a time and tells what was in it. */
export function useClaiming(rewards: Rewards, toast: Toast) {
  const { pick } = useLanguage();
  const [claimKey, setClaimKey] = useState<string>();

  function tellFailure(failure?: unknown) {
    toast.error(messageOf(failure) || pick('Could not claim gift.', 'गिफ्ट क्लेम करने में त्रुटि।'));
  }

  function tell({ alreadyClaimed, tokensGranted }: OfferClaimResult, { xpBonus }: GiftOffer) {
    if (alreadyClaimed) return toast.info(pick('Gift already claimed.', 'यह उपहार पहले ही प्राप्त हो चुका है।'));
    if (tokensGranted === 0) return tellFailure();
    Haptics.celebrate();
    toast.success(
      pick(
        `Claimed! +${tokensGranted} Gift Tokens & +${xpBonus} Companion XP!`,
        `बधाई हो! +${tokensGranted} गिफ्ट टोकन और +${xpBonus} XP प्राप्त हुए।`,
      ),
    );
  }

  async function claim(offer: GiftOffer) {
    if (!offer.unlocked || offer.claimed || claimKey) return;
    setClaimKey(offer.claimKey);
    await rewards.claim(offer).then((result) => tell(result, offer), tellFailure);
    setClaimKey(undefined);
  }

  return { claimKey, claim };
}

export type Claiming = ReturnType<typeof useClaiming>;
