import { ShieldCheck, Wallet } from 'lucide-react-native';
import { useState } from 'react';
import { useLoad } from '@/api/useLoad';
import { ignoreFailure } from '@/base/failures';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/display/EmptyState';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { HeroCard } from '../parts/cards';
import { NothingLoaded } from '../parts/failures';
import { HeaderPill } from '../parts/HeaderPill';
import { RewardService, requireAccount } from '../rewardService';
import { ContactsSheet } from './ContactsSheet';
import { FriendsCodeRow, FriendsCodeSheet } from './FriendsCode';
import { HistoryCard } from './HistoryCard';
import { CodeCard, TextMessageCard } from './InviteCards';
import { HowItWorks, MilestoneCard, ReferralStats } from './ProgressCards';
import { useContactInvites } from './useContactInvites';
import { useInvitation } from './useInvitation';

export function ReferralCentreScreen({ onBack, onNavigate }: Pick<ScreenNavigationProps, 'onBack' | 'onNavigate'>) {
  const { pick } = useLanguage();
  const toast = useToast();
  const [isCodeSheetOpen, setCodeSheetOpen] = useState(false);
  const [codeText, setCodeText] = useState('');

  const load = useLoad(async (bypassCache) => {
    await requireAccount();
    const [summary, history, pendingCode] = await Promise.all([
      RewardService.getReferralSummary(bypassCache),
      RewardService.getReferralHistory(),
      RewardService.getPendingReferralCode(),
    ]);
    if (pendingCode) setCodeText((typed) => typed || pendingCode);
    return { summary, history: history.items };
  });
  const held = load.failure ? undefined : load.value;
  const invitation = useInvitation(load.value?.summary, toast);
  const contacts = useContactInvites(invitation);
  const openAccount = () => onNavigate('CloudSync');

  async function showApplied(message: string) {
    setCodeSheetOpen(false);
    toast.success(message);
    // The catalogue would otherwise open on the cached balance, without her bonus.
    RewardService.getWallet(true).catch(ignoreFailure);
    await load.reload();
  }

  /** The code may have arrived although its answer didn't, at this try or an earlier one. */
  async function checkWhetherApplied() {
    const summary = await RewardService.getReferralSummary(true);
    if (!summary.was_referred) return;
    await RewardService.clearPendingReferralCode();
    await showApplied(pick('A referral code has been applied to your account.', 'आपके खाते पर रेफरल कोड लागू हो चुका है।'));
  }

  return (
    <Page
      title={pick('Refer & Earn', 'रेफर करें और कमाएं')}
      onBack={onBack}
      rightSlot={
        <HeaderPill icon={Wallet} label={pick('Wallet', 'वॉलेट')} onPress={() => onNavigate('GiftTokenWallet')} />
      }
      toast={toast}
      onRefresh={load.reload}
    >
      {!held && (
        <NothingLoaded
          load={load}
          fallbackMessage={pick('Unable to load referral details.', 'रेफरल की जानकारी लोड नहीं हो सकी।')}
          accountBenefit={pick(
            "With an account you get a referral code of your own, and can enter a friend's.",
            'खाते के साथ आपको अपना रेफरल कोड मिलता है, और किसी मित्र का कोड भी दर्ज किया जा सकता है।',
          )}
          onSignIn={openAccount}
        />
      )}
      {held && held.summary.eligible !== true && (
        <HeroCard>
          <EmptyState
            icon={ShieldCheck}
            title={pick('Verify Account to Unlock Referrals', 'ईमेल सत्यापन आवश्यक है')}
            message={held.summary.eligibility_note}
            className="px-0 py-4"
          >
            <Button label={pick('Verify with Email OTP', 'अकाउंट सत्यापित करें')} onPress={openAccount} />
          </EmptyState>
        </HeroCard>
      )}
      {held?.summary.eligible === true && (
        <>
          <CodeCard
            invitation={invitation}
            onOpenContacts={contacts.handleOpenContacts}
            onBrowse={() => onNavigate('RewardsCatalogue')}
          />
          <TextMessageCard onOpenContacts={contacts.handleOpenContacts} />
          <ReferralStats stats={held.summary.stats} />
          <HowItWorks />
          {!held.summary.was_referred && <FriendsCodeRow onPress={() => setCodeSheetOpen(true)} />}
          <MilestoneCard qualified={held.summary.qualified_referrals ?? 0} />
          {held.history.length > 0 && <HistoryCard history={held.history} />}
        </>
      )}
      <ContactsSheet invites={contacts} onShare={invitation.handleShare} />
      <FriendsCodeSheet
        visible={isCodeSheetOpen}
        code={codeText}
        onChangeCode={setCodeText}
        onApplied={() => showApplied(pick('Referral code applied successfully!', 'रेफरल कोड सफलतापूर्वक लागू हुआ!'))}
        onFailed={() => checkWhetherApplied().catch(ignoreFailure)}
        onClose={() => setCodeSheetOpen(false)}
      />
    </Page>
  );
}
