/*
 * Lays out the tab where tokens are earned: an ad card, links to the care perks and referral
 * screens, and a card for each gift offer. It keeps no state of its own. The offers and the ad
 * allowance come from the rewards object, and the claim under way comes from the claiming object,
 * both owned by the screen above. A press on a gift goes up through claiming.claim, and the result
 * comes back down as changed props.
 */
import { Check, Gift, HeartHandshake, Lock, Users } from 'lucide-react-native';
import { View } from 'react-native';
import { RewardedAdCard } from '@/ads/RewardedAdCard';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { Button } from '@/ui/controls/Button';
import { Card } from '@/ui/display/Card';
import { Divider } from '@/ui/display/Divider';
import { RowLabel } from '@/ui/display/RowLabel';
import { BelowTheFold } from '@/ui/lifecycle/BelowTheFold';
import { cn } from '@/ui/look/cn';
import type { Toast } from '@/ui/overlays/useToast';
import { SettingsNavRow } from '@/ui/page/SettingsPieces';
import type { GiftOffer } from '../giftOffers';
import { PlaceholderCard } from '../parts/cards';
import { TokenCard } from './TokenCard';
import type { Claiming } from './useClaiming';
import type { Rewards } from './useRewards';

/**
 * The first three offers are rendered directly and the rest go into BelowTheFold. With five offers
 * the slices hold three and two; with three or fewer the second slice is empty.
 */
const OFFERS_IN_SIGHT = 3;

/**
 * The amounts and the limit of five a day are plain text here, not read from the code that grants
 * them, so both places have to change together.
 */
const AD_FOR_TOKENS = {
  titleEn: 'Watch Short Ad for Gift Tokens',
  titleHi: 'गिफ्ट टोकन के लिए छोटा विज्ञापन देखें',
  subtitleEn: 'Voluntarily watch a short ad to claim +3 Gift Tokens & +30 Companion XP (up to 5/day).',
  subtitleHi: 'प्रतिदिन 5 बार तक +3 गिफ्ट टोकन व +30 पालतू XP पाने के लिए विज्ञापन देखें।',
  rewardBadgeEn: '+3 Tokens • +30 XP',
  rewardBadgeHi: '+3 टोकन • +30 XP',
};

/**
 * Takes over once adGiftsLeft reaches 0. The ad still calls the same claimAdGift, so only the
 * promise changes: after the fifth ad of a day the badge reads "+30 XP" with no tokens.
 */
const AD_FOR_XP_ALONE = {
  titleEn: 'Watch Short Ad for Companion XP',
  titleHi: 'पालतू के XP के लिए छोटा विज्ञापन देखें',
  subtitleEn: "You have claimed all of today's ad tokens. Another ad still brings +30 Companion XP.",
  subtitleHi: 'आज के सभी विज्ञापन टोकन मिल चुके हैं। एक और विज्ञापन से पालतू को +30 XP फिर भी मिलेंगे।',
  rewardBadgeEn: '+30 XP',
  rewardBadgeHi: '+30 XP',
};

type ClaimTabProps = Pick<ScreenNavigationProps, 'onNavigate'> & { rewards: Rewards; claiming: Claiming; toast: Toast };

export function ClaimTab({ rewards, claiming, toast, onNavigate }: ClaimTabProps) {
  const { pick, t } = useLanguage();
  const { isSmallPhone } = useResponsiveLayout();
  // Offers that are undefined show the placeholder. An empty list is truthy, so it renders no
  // cards and no placeholder either.
  return (
    <View className="gap-3">
      <RewardedAdCard
        {...(rewards.adGiftsLeft > 0 ? AD_FOR_TOKENS : AD_FOR_XP_ALONE)}
        onRewardEarned={rewards.claimAdGift}
        onStatusMessage={toast.show}
      />
      <Card className="gap-0 rounded-3xl p-0">
        <SettingsNavRow
          icon={HeartHandshake}
          label={t('navigation.careUpgrades')}
          onPress={() => onNavigate('CareUpgrades')}
        />
        <Divider className="mx-4" />
        <View className={cn('gap-3 px-4 py-3', !isSmallPhone && 'flex-row items-center')}>
          <View className={cn('flex-row', !isSmallPhone && 'flex-1')}>
            <RowLabel
              icon={Users}
              title={pick('Invite Friends & Earn Tokens', 'मित्रों को आमंत्रित करें')}
              subtitle={pick(
                'Share your code to unlock extra bonus Gift Tokens together.',
                'हर सफल रेफरल पर दोनों को बोनस गिफ्ट टोकन मिलते हैं।',
              )}
            />
          </View>
          <Button label={pick('Invite', 'खोलें')} variant="soft" size="sm" onPress={() => onNavigate('ReferralCentre')} />
        </View>
      </Card>
      {rewards.offers ? <Offers offers={rewards.offers} claiming={claiming} /> : <PlaceholderCard />}
    </View>
  );
}

function Offers({ offers, claiming }: { offers: GiftOffer[]; claiming: Claiming }) {
  // Cards are keyed by offer.id, while a claim under way is matched by offer.claimKey. The two are
  // separate fields and shouldn't be swapped.
  const cards = offers.map((offer) => <OfferCard key={offer.id} offer={offer} claiming={claiming} />);
  return (
    <>
      {cards.slice(0, OFFERS_IN_SIGHT)}
      <BelowTheFold>{cards.slice(OFFERS_IN_SIGHT)}</BelowTheFold>
    </>
  );
}

function OfferCard({ offer, claiming }: { offer: GiftOffer; claiming: Claiming }) {
  const { pick } = useLanguage();
  // The order of the tests matters: an offer that is both unlocked and claimed must come out as
  // 'claimed', or its button would offer the gift again.
  const state = offer.claimed ? 'claimed' : offer.unlocked ? 'ready' : 'locked';
  // The looks for all three states are built and one is picked by key. The label is split off
  // because it belongs to the button inside action, while icon, tone and status are spread onto
  // the card itself.
  const { label, ...look } = {
    claimed: {
      icon: Check,
      tone: 'success',
      status: pick('Claimed', 'प्राप्त हो चुका'),
      label: pick('Claimed', 'प्राप्त'),
    },
    ready: {
      icon: Gift,
      tone: 'accent',
      status: `+${offer.xpBonus} XP • +${offer.affectionBonus} ${pick('Love', 'स्नेह')}`,
      label: pick('Claim Gift', 'क्लेम करें'),
    },
    locked: {
      icon: Lock,
      tone: 'neutral',
      status: pick(`Progress: ${offer.progressLabelEn}`, `प्रगति: ${offer.progressLabelHi}`),
      label: pick('Locked', 'लॉक'),
    },
  }[state];

  // One claim runs at a time. While claimKey is set, the buttons of all offers are disabled, but
  // only the card with the matching key shows as busy. A locked or claimed offer stays disabled
  // even when no claim is running.
  return (
    <TokenCard
      {...look}
      title={pick(offer.titleEn, offer.titleHi)}
      description={pick(offer.subtitleEn, offer.subtitleHi)}
      tokens={pick(`+${offer.tokens} Tokens`, `+${offer.tokens} टोकन`)}
      isReady={state === 'ready'}
      action={{
        label,
        busy: claiming.claimKey === offer.claimKey,
        disabled: state !== 'ready' || claiming.claimKey !== undefined,
        onPress: () => claiming.claim(offer),
      }}
    />
  );
}
