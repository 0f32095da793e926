import { Clock, ShieldAlert, Sparkles, Wallet } from 'lucide-react-native';
import { View } from 'react-native';
import { localDateOf } from '@/base/dates';
import { roundHalfUp } from '@/base/rounding';
import { countOf } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { Notice } from '@/ui/display/Notice';
import { ProgressBar } from '@/ui/display/ProgressBar';
import { useTone } from '@/ui/look/tones';
import { Caption } from '@/ui/text/Caption';
import { Label } from '@/ui/text/Label';
import { Ends, HeroCard, RuledRows, SectionCard } from '../parts/cards';
import { TokenFigure } from '../parts/TokenFigure';
import type { ExpiringTokenLot, GiftTokenWallet } from '../types';

export function BalanceCard({ wallet, onBrowse }: { wallet: GiftTokenWallet; onBrowse: () => void }) {
  const { pick } = useLanguage();
  const { strong } = useTone();
  const expiring = wallet.expiring_within_7_days;
  return (
    <HeroCard>
      <Ends>
        <View className="flex-row items-center gap-2">
          <Wallet size={16} color={strong} />
          <Caption className="text-[11px] font-bold">{pick('AVAILABLE GIFT TOKENS', 'उपलब्ध बैलेंस')}</Caption>
        </View>
        <Badge uppercase size="sm" variant="outline" label={pick('Non-Cash Only', 'केवल नॉन-कैश')} />
      </Ends>
      <Ends className="gap-y-3">
        <View>
          <TokenFigure tokens={wallet.available_tokens} />
          <Caption className="font-semibold">{pick('Miravel Gift Tokens', 'मिरावेल गिफ्ट टोकन')}</Caption>
        </View>
        <Button label={pick('Browse Catalogue', 'रिवॉर्ड्स चुनें')} onPress={onBrowse} />
      </Ends>
      {wallet.is_frozen && (
        <Notice
          tone="destructive"
          icon={ShieldAlert}
          message={pick(
            'This wallet is temporarily restricted pending review.',
            'यह वॉलेट अस्थायी रूप से समीक्षाधीन है। कृपया सहायता से संपर्क करें।',
          )}
        />
      )}
      {expiring > 0 && (
        <Notice
          tone="warning"
          message={pick(
            `${expiring} tokens expiring within 7 days — redeem before expiry.`,
            `${expiring} टोकन अगले 7 दिनों में समाप्त हो जाएंगे।`,
          )}
        />
      )}
    </HeroCard>
  );
}

export function MonthlyCard({ wallet }: { wallet: GiftTokenWallet }) {
  const { pick } = useLanguage();
  const { earned_this_month: earned, monthly_limit: limit, monthly_remaining, pending_referrals_count } = wallet;
  const title = pick('Monthly Reward Progress', 'इस माह अर्जित टोकन');
  return (
    <SectionCard icon={Sparkles} title={title} trailing={<Label className="font-bold">{`${earned} / ${limit}`}</Label>}>
      <ProgressBar accessibilityLabel={title} value={roundHalfUp((earned * 100) / Math.max(1, limit))} />
      <Ends>
        <Caption>{pick(`${monthly_remaining} tokens remaining`, `${monthly_remaining} टोकन इस माह शेष`)}</Caption>
        <Caption>
          {pick(countOf(pending_referrals_count, 'pending check'), `${pending_referrals_count} लंबित रेफरल`)}
        </Caption>
      </Ends>
    </SectionCard>
  );
}

export function ExpiriesCard({ lots }: { lots: ExpiringTokenLot[] }) {
  const { pick } = useLanguage();
  return (
    <SectionCard icon={Clock} tone="warning" title={pick('Active Token Expiries', 'टोकन वैधता (60 दिन)')}>
      <RuledRows>
        {lots.map(({ id, remaining_tokens, expires_at }) => (
          <Ends key={id} accessible>
            <Label className="font-semibold">{`${remaining_tokens} ${pick('tokens', 'टोकन')}`}</Label>
            <Caption>{`${pick('Expires', 'समाप्ति:')} ${localDateOf(expires_at)}`}</Caption>
          </Ends>
        ))}
      </RuledRows>
    </SectionCard>
  );
}
