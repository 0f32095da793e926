import { ArrowDownLeft, ArrowUpRight, ReceiptText } from 'lucide-react-native';
import { View } from 'react-native';
import { localDateOf } from '@/base/dates';
import { isOwnKey } from '@/base/guards';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { IconTile } from '@/ui/display/IconTile';
import { useTone } from '@/ui/look/tones';
import { Caption } from '@/ui/text/Caption';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';
import { RuledRows, SectionCard } from '../parts/cards';
import type { TokenTransaction } from '../types';

export const TOKEN_TX_LABELS = {
  earn_referral: { en: 'Successful Referral', hi: 'सफल रेफरल' },
  earn_engagement: { en: 'Monthly Engagement', hi: 'मासिक सहभागिता' },
  earn_promo: { en: 'Promotional Bonus', hi: 'प्रमोशनल बोनस' },
  redeem: { en: 'Reward Redeemed', hi: 'रिवॉर्ड रिडीम हुआ' },
  expire: { en: 'Tokens Expired (60-Day Limit)', hi: 'टोकन समाप्त (60 दिन)' },
  reverse: { en: 'Adjustment / Reversal', hi: 'समायोजन / रिवर्सल' },
  admin_credit: { en: 'Support Credit', hi: 'सहायता क्रेडिट' },
  admin_debit: { en: 'Support Debit', hi: 'सहायता डेबिट' },
} satisfies Record<string, Bilingual>;

export function LedgerCard({ transactions }: { transactions: TokenTransaction[] }) {
  const { pick } = useLanguage();
  return (
    <SectionCard icon={ReceiptText} title={pick('Transaction Ledger', 'लेन-देन इतिहास (लेजर)')}>
      {transactions.length === 0 ? (
        <Caption className="py-4 text-center text-[13px]">
          {pick('No token transactions recorded yet.', 'अभी तक कोई लेन-देन नहीं है।')}
        </Caption>
      ) : (
        <RuledRows>
          {transactions.map((transaction) => (
            <LedgerRow key={transaction.id} {...transaction} />
          ))}
        </RuledRows>
      )}
    </SectionCard>
  );
}

function LedgerRow({ tx_type, tokens_delta, balance_after, created_at }: TokenTransaction) {
  const { language } = useLanguage();
  const isCredit = tokens_delta >= 0;
  const tone = isCredit ? 'success' : 'destructive';
  const { text } = useTone(tone);
  return (
    <View accessible className="flex-row items-center gap-3">
      <IconTile icon={isCredit ? ArrowDownLeft : ArrowUpRight} tone={tone} size={36} />
      <View className="flex-1">
        <Text className="text-sm font-semibold">
          {isOwnKey(TOKEN_TX_LABELS, tx_type) ? TOKEN_TX_LABELS[tx_type][language] : tx_type}
        </Text>
        <Caption>{`${localDateOf(created_at)} · Bal: ${balance_after}`}</Caption>
      </View>
      <Label className="text-[15px] font-extrabold" style={{ color: text }}>
        {isCredit ? `+${tokens_delta}` : tokens_delta}
      </Label>
    </View>
  );
}
