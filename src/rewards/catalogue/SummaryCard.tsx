import { Gift, UserPlus, Wallet } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { IconTile } from '@/ui/display/IconTile';
import { Spinner } from '@/ui/display/Spinner';
import { Caption } from '@/ui/text/Caption';
import { HeroCard } from '../parts/cards';
import { TokenFigure } from '../parts/TokenFigure';
import type { Rewards } from './useRewards';

type SummaryCardProps = { rewards: Rewards; onOpenWallet: () => void; onRefer: () => void };

export function SummaryCard({ rewards, onOpenWallet, onRefer }: SummaryCardProps) {
  const { pick } = useLanguage();
  const { total, streakDays, isWalletLoading } = rewards;
  return (
    <HeroCard delay={0}>
      <View className="flex-row items-center gap-4">
        <IconTile icon={Gift} size={60} />
        <View className="flex-1">
          <Caption className="text-[11px] font-bold uppercase tracking-wider">
            {pick('Available Gift Tokens', 'उपलब्ध गिफ्ट टोकन')}
          </Caption>
          <View className="flex-row flex-wrap items-center gap-x-2.5">
            <TokenFigure tokens={total} />
            <Caption className="text-[13px] font-semibold">
              {pick(`• ${streakDays}d streak`, `• ${streakDays} दिन स्ट्रीक`)}
            </Caption>
            {isWalletLoading && <Spinner size="small" />}
          </View>
        </View>
      </View>
      <View className="flex-row gap-2.5">
        <Button
          label={pick('Wallet', 'वॉलेट')}
          icon={Wallet}
          variant="soft"
          size="sm"
          className="grow"
          onPress={onOpenWallet}
        />
        <Button
          label={pick('Refer', 'आमंत्रित करें')}
          icon={UserPlus}
          variant="soft"
          size="sm"
          className="grow"
          onPress={onRefer}
        />
      </View>
    </HeroCard>
  );
}
