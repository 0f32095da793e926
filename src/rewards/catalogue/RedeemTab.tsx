/*
 * Lists the rewards that tokens can buy, filtered by a row of category chips, with past
 * redemptions below. The chosen category lives in the parent, because it also decides which items
 * are loaded. Pressing a ready reward only reports the item through onRedeem; the confirmation and
 * the payment happen elsewhere. The same total is compared with the price of each card to decide
 * whether it can be pressed.
 */
import { Crown, Gift, PackageOpen, Sparkles, Tag, TicketCheck } from 'lucide-react-native';
import { View } from 'react-native';
import { isOwnKey } from '@/base/guards';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Chip } from '@/ui/controls/Chip';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { EmptyState } from '@/ui/display/EmptyState';
import { useTone } from '@/ui/look/tones';
import { SidewaysRow } from '@/ui/page/SidewaysRow';
import { Caption } from '@/ui/text/Caption';
import { Text } from '@/ui/text/Text';
import { PlaceholderCard, RuledRows, SectionCard } from '../parts/cards';
import { rewardTextInHindi, UNNAMED_REWARD } from '../rewardCatalog';
import type { RewardCatalogItem, RewardRedemption } from '../types';
import { REWARD_CATEGORIES } from './shelves';
import { TokenCard } from './TokenCard';
import type { Rewards } from './useRewards';

/**
 * Keyed by the category strings of the catalogue items. A category that is not a key here gets the
 * Sparkles icon, so a new one from the server still renders.
 */
const CATEGORY_ICONS = { premium_feature: Crown, subscription_discount: Tag, in_app_gift: Gift };

type RedeemTabProps = {
  rewards: Rewards;
  category: string;
  onChooseCategory: (category: string) => void;
  onRedeem: (item: RewardCatalogItem) => void;
};

export function RedeemTab({ rewards, category, onChooseCategory, onRedeem }: RedeemTabProps) {
  const { pick } = useLanguage();
  const { items, redeemed, total } = rewards;
  // Items have three cases. Undefined shows the placeholder through the ?? fallback; an empty list
  // maps to an empty array, which is not nullish, so the separate length check shows the empty
  // state; otherwise there is a card for each item.
  return (
    <View className="gap-3">
      <SidewaysRow>
        {REWARD_CATEGORIES.map(({ key, en, hi }) => (
          <Chip key={key} label={pick(en, hi)} selected={key === category} onPress={() => onChooseCategory(key)} />
        ))}
      </SidewaysRow>
      <Caption className="px-1">
        {pick(
          'Non-cash in-app rewards & vouchers only. Gift Tokens have no cash value.',
          'केवल इन-ऐप और गैर-नकद रिवॉर्ड्स: गिफ्ट टोकन नकद या UPI में नहीं बदले जा सकते।',
        )}
      </Caption>
      {items?.map((item) => <RewardCard key={item.id} item={item} total={total} onRedeem={onRedeem} />) ?? (
        <PlaceholderCard />
      )}
      {items?.length === 0 && (
        <Card className="rounded-3xl p-0">
          <EmptyState
            icon={PackageOpen}
            title={pick('No rewards available in this category yet.', 'इस श्रेणी में अभी कोई रिवॉर्ड उपलब्ध नहीं है।')}
          />
        </Card>
      )}
      {redeemed.length > 0 && (
        <SectionCard icon={TicketCheck} title={pick('Your Redeemed Rewards', 'आपके रिडीम किए गए रिवॉर्ड्स')}>
          <RuledRows>
            {redeemed.map((redemption) => (
              <RedeemedRow key={redemption.id} redemption={redemption} />
            ))}
          </RuledRows>
        </SectionCard>
      )}
    </View>
  );
}

type RewardCardProps = Pick<RedeemTabProps, 'onRedeem'> & { item: RewardCatalogItem; total: number };

function RewardCard({ item, total, onRedeem }: RewardCardProps) {
  const { pick } = useLanguage();
  // A missing or null stock count is read as 1, meaning the reward is not limited by stock. Only a
  // count of 0 or less marks it as out of stock.
  const isInStock = (item.stock_remaining ?? 1) > 0;
  // Having exactly the price is enough: a reward for 15 is ready at 15 and not at 14. The total
  // adds up the local and online balances, so a ready card doesn't guarantee the payment: with 10
  // in each, the total of 20 passes here, yet the confirmation sheet then reports that more tokens
  // are needed.
  const isReady = isInStock && total >= item.token_cost;
  const delivery = item.requires_fulfillment
    ? pick('Digital voucher reward', 'वाउचर कोड जनरेट होगा')
    : pick('Instant unlock', 'तुरंत अनलॉक');
  // Used as the label only when the card is not ready. Lack of stock wins over lack of tokens,
  // since earning more would not help.
  const obstacle = isInStock ? pick('Need More', 'और टोकन चाहिए') : pick('Unavailable', 'अनुपलब्ध');
  return (
    <TokenCard
      icon={isOwnKey(CATEGORY_ICONS, item.category) ? CATEGORY_ICONS[item.category] : Sparkles}
      tone={isInStock ? 'accent' : 'neutral'}
      title={pick(item.title, rewardTextInHindi(item.title))}
      description={pick(item.description, rewardTextInHindi(item.description))}
      tokens={`${item.token_cost} tokens`}
      status={isInStock ? delivery : pick('Out of stock', 'स्टॉक समाप्त')}
      isReady={isReady}
      action={{
        label: isReady ? pick('Redeem', 'रिडीम करें') : obstacle,
        disabled: !isReady,
        haptic: 'none',
        // Nothing is spent at this point; the press only hands over the item to be confirmed.
        onPress: () => onRedeem(item),
      }}
    />
  );
}

function RedeemedRow({ redemption }: { redemption: RewardRedemption }) {
  const { pick } = useLanguage();
  const accent = useTone();
  // The payload and the code in it can both be absent, and the code line is then left out.
  const code = redemption.fulfillment_payload?.voucher_code;
  // The row is named after the first item alone. The || also replaces an empty title, which ??
  // would let through, and the fallback is the English name because the Hindi text is looked up
  // from it below.
  const title = redemption.items?.[0]?.title || UNNAMED_REWARD.en;
  return (
    <View className="gap-0.5">
      <View className="flex-row items-start gap-3">
        <Text className="flex-1 text-sm font-semibold leading-6">{pick(title, rewardTextInHindi(title))}</Text>
        <Badge tone="neutral" label={`-${redemption.total_tokens} ${pick('tokens', 'टोकन')}`} />
      </View>
      {code ? (
        <Caption selectable className="font-bold" style={{ color: accent.text }}>
          {pick(`Code: ${code}`, `कोड: ${code}`)}
        </Caption>
      ) : null}
    </View>
  );
}
