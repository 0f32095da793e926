/*
 * Puts together the rewards screen: a summary, the claim and redeem tabs, and the two sheets of a
 * redemption. It owns the chosen tab and category, while three hooks hold the rest. Data from
 * useRewards flows into the claiming and redeeming hooks, and from there into the tabs and sheets
 * as props. A reward pressed in the redeem tab goes to redeeming.ask, which leads to the
 * confirmation sheet and, once paid, to the result sheet.
 */
import { Gift, Ticket, Wallet } from 'lucide-react-native';
import { useState } from 'react';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { SettingsSegmentedTabs } from '@/ui/page/SettingsPieces';
import { BalanceNotLoaded } from '../parts/failures';
import { HeaderPill } from '../parts/HeaderPill';
import { ClaimTab } from './ClaimTab';
import { RedeemTab } from './RedeemTab';
import { ConfirmationSheet, ResultSheet } from './RedemptionSheets';
import { SummaryCard } from './SummaryCard';
import { ALL_CATEGORIES } from './shelves';
import { useClaiming } from './useClaiming';
import { useRedeeming } from './useRedeeming';
import { useRewards } from './useRewards';

export function RewardsCatalogueScreen({ onBack, onNavigate }: Pick<ScreenNavigationProps, 'onBack' | 'onNavigate'>) {
  const { pick } = useLanguage();
  const { isSmallPhone } = useResponsiveLayout();
  const toast = useToast();
  const [tab, setTab] = useState<'claim' | 'redeem'>('claim');
  // Kept here and not in the redeem tab, which unmounts on a switch to the other tab and would
  // lose the choice. The hook below needs it as well to load the matching items.
  const [category, setCategory] = useState(ALL_CATEGORIES);
  const rewards = useRewards(category);
  // Both hooks take the rewards object of this render, so useRewards has to run first.
  const claiming = useClaiming(rewards, toast);
  const redeeming = useRedeeming(rewards);

  const { total, offers } = rewards;
  // Counts gifts that are unlocked and not yet claimed. Before the offers are loaded this is
  // undefined and not 0, so "not known yet" stays distinct from "none ready".
  const readyCount = offers?.filter(({ unlocked, claimed }) => unlocked && !claimed).length;
  const openWallet = () => onNavigate('GiftTokenWallet');

  return (
    <Page
      title={pick('Gifts & Rewards', 'गिफ्ट और रिवॉर्ड्स')}
      onBack={onBack}
      rightSlot={
        <HeaderPill
          icon={Wallet}
          label={String(total)}
          accessibilityLabel={pick(`Wallet, ${total} tokens`, `वॉलेट, ${total} टोकन`)}
          onPress={openWallet}
        />
      }
      toast={toast}
      onRefresh={rewards.reload}
    >
      <SummaryCard rewards={rewards} onOpenWallet={openWallet} onRefer={() => onNavigate('ReferralCentre')} />
      {rewards.hasWalletFailed && <BalanceNotLoaded onRetry={rewards.reload} />}
      <SettingsSegmentedTabs
        filled
        tabs={[
          {
            key: 'claim',
            label: pick('Claim Gifts', 'गिफ्ट क्लेम'),
            icon: isSmallPhone ? undefined : Gift,
            count: readyCount,
          },
          { key: 'redeem', label: pick('Redeem', 'रिवॉर्ड रिडीम'), icon: isSmallPhone ? undefined : Ticket },
        ]}
        activeTab={tab}
        onSelect={setTab}
      />
      {tab === 'claim' ? (
        <ClaimTab rewards={rewards} claiming={claiming} toast={toast} onNavigate={onNavigate} />
      ) : (
        <RedeemTab rewards={rewards} category={category} onChooseCategory={setCategory} onRedeem={redeeming.ask} />
      )}
      <ConfirmationSheet redeeming={redeeming} total={total} />
      <ResultSheet redemption={redeeming.result} onClose={redeeming.forgetResult} onOpenWallet={openWallet} />
    </Page>
  );
}
