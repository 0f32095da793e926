import { useRef, useState } from 'react';
import { messageOf } from '@/api/apiError';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Haptics } from '@/ui/motion/haptics';
import type { RewardCatalogItem, RewardRedemption } from '../types';
import type { Rewards } from './useRewards';

type Step = { item?: RewardCatalogItem; isBusy?: boolean; error?: string; result?: RewardRedemption };

/** From the question to the voucher. */
export function useRedeeming(rewards: Rewards) {
  const { pick } = useLanguage();
  const [step, setStep] = useState<Step>({});
  // Not state: a sheet that slides away keeps its last handlers, and they must not pay again.
  const isConfirmed = useRef(false);

  function ask(item: RewardCatalogItem) {
    isConfirmed.current = false;
    setStep({ item });
  }

  async function confirm() {
    const { item } = step;
    if (!item || isConfirmed.current) return;
    isConfirmed.current = true;
    setStep({ item, isBusy: true });
    await rewards.redeem(item).then(
      (result) => {
        Haptics.celebrate();
        setStep({ result });
      },
      (failure) => {
        isConfirmed.current = false;
        Haptics.error();
        setStep({ item, error: messageOf(failure) || pick('Redemption failed.', 'रिडीम करने में समस्या आई।') });
      },
    );
  }

  function cancel() {
    if (!isConfirmed.current) setStep({});
  }

  return { ...step, ask, confirm, cancel, forgetResult: () => setStep({}) };
}

export type Redeeming = ReturnType<typeof useRedeeming>;
