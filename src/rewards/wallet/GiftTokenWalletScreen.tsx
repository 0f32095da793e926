import { Gift, Smartphone } from 'lucide-react-native';
import { useState } from 'react';
import { messageOf } from '@/api/apiError';
import { useLoad } from '@/api/useLoad';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useStoreReload } from '@/storage/useStoreReload';
import { Notice } from '@/ui/display/Notice';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { GiftRewardHubService } from '../giftRewardHubService';
import { BalanceNotLoaded, NothingLoaded } from '../parts/failures';
import { HeaderPill } from '../parts/HeaderPill';
import { RewardService, requireAccount } from '../rewardService';
import type { RewardRedemption } from '../types';
import { useLateCredit } from '../useLateCredit';
import { BalanceCard, ExpiriesCard, MonthlyCard } from './BalanceCards';
import { LedgerCard } from './LedgerCard';
import { RedemptionsCard } from './RedemptionsCard';

const LOAD_FAILED = { en: 'Unable to load wallet.', hi: 'वॉलेट लोड नहीं हो सका।' };

async function loadWallet() {
  await requireAccount();
  const [wallet, ledger, lots, orders] = await Promise.all([
    // Never from the cache: she comes here to see what a claim or a referral has just brought.
    RewardService.getWallet(true),
    RewardService.getTransactions(),
    RewardService.getExpiringLots(),
    RewardService.getRedemptions(),
  ]);
  return { wallet, transactions: ledger.items, lots, redemptions: orders.items };
}

export function GiftTokenWalletScreen({ onBack, onNavigate }: Pick<ScreenNavigationProps, 'onBack' | 'onNavigate'>) {
  const { pick, language } = useLanguage();
  const toast = useToast();
  const load = useLoad(loadWallet);
  const localTokens = useStoreReload(GiftRewardHubService.getHubState)?.localTokenBalance ?? 0;
  useLateCredit(localTokens, load.reload);
  const [cancelling, setCancelling] = useState<RewardRedemption['id'][]>([]);
  const held = load.value;
  const openCatalogue = () => onNavigate('RewardsCatalogue');

  async function refresh() {
    const failure = await load.reload();
    if (failure && held) toast.error(failure.message || LOAD_FAILED[language]);
  }

  async function handleCancelRedemption(id: RewardRedemption['id']) {
    setCancelling((ids) => [...ids, id]);
    await RewardService.cancelRedemption(id).then(
      () => {
        toast.success(pick('Cancelled and tokens restored.', 'रिडेम्पशन रद्द कर दिया गया और टोकन वापस मिल गए।'));
        return refresh();
      },
      (failure) => toast.error(messageOf(failure) || 'Could not cancel.'),
    );
    setCancelling((ids) => ids.filter((other) => other !== id));
  }

  const keptOnPhone = localTokens > 0 && (
    <Notice
      icon={Smartphone}
      message={pick(
        `Gift Tokens kept on this phone: ${localTokens}. They are spent apart from your online wallet.`,
        `इस फोन पर रखे गिफ्ट टोकन: ${localTokens}। ये आपके ऑनलाइन वॉलेट से अलग खर्च होते हैं।`,
      )}
    />
  );

  return (
    <Page
      title={pick('Gift Token Wallet', 'गिफ्ट टोकन वॉलेट')}
      onBack={onBack}
      rightSlot={<HeaderPill icon={Gift} label={pick('Redeem', 'रिडीम करें')} onPress={openCatalogue} />}
      toast={toast}
      onRefresh={refresh}
    >
      {held ? (
        <>
          <BalanceCard wallet={held.wallet} onBrowse={openCatalogue} />
          {load.failure && <BalanceNotLoaded onRetry={refresh} />}
          {keptOnPhone}
          <MonthlyCard wallet={held.wallet} />
          {held.lots.length > 0 && <ExpiriesCard lots={held.lots} />}
          {held.redemptions.length > 0 && (
            <RedemptionsCard redemptions={held.redemptions} cancelling={cancelling} onCancel={handleCancelRedemption} />
          )}
          <LedgerCard transactions={held.transactions} />
        </>
      ) : (
        <>
          <NothingLoaded
            load={load}
            fallbackMessage={LOAD_FAILED[language]}
            accountBenefit={pick(
              'An account keeps your Gift Tokens in an online wallet, with their history.',
              'खाते के साथ आपके गिफ्ट टोकन और उनका इतिहास ऑनलाइन वॉलेट में रहते हैं।',
            )}
            onSignIn={() => onNavigate('CloudSync')}
          />
          {keptOnPhone}
        </>
      )}
    </Page>
  );
}
