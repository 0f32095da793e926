import { Coins, Lightbulb, Trophy, Users } from 'lucide-react-native';
import { View } from 'react-native';
import { roundHalfUp } from '@/base/rounding';
import { countOf } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Avatar } from '@/ui/display/Avatar';
import { Badge } from '@/ui/display/Badge';
import { ProgressBar } from '@/ui/display/ProgressBar';
import { StatTile } from '@/ui/display/StatTile';
import { Caption } from '@/ui/text/Caption';
import { Text } from '@/ui/text/Text';
import { REFERRAL_TOKENS } from '../giftOffers';
import { Ends, SectionCard } from '../parts/cards';
import type { ReferralSummary } from '../types';

const MILESTONE_FRIENDS = 3;

const STEPS = [
  {
    title: { en: 'Share your code or link', hi: 'कोड या लिंक साझा करें' },
    line: { en: 'Send your invite code or SMS to friends.', hi: 'व्हाट्सएप, SMS या अन्य ऐप्स से भेजें।' },
  },
  {
    title: { en: 'Friend joins & enters code', hi: 'मित्र ऐप डाउनलोड कर कोड दर्ज करें' },
    line: { en: 'They install ZididevOved and verify their account.', hi: 'साइनअप या सेटिंग्स में आपका कोड डालें।' },
  },
  {
    title: { en: 'Earn bonus tokens together', hi: 'दोनों को उपहार टोकन मिलते हैं' },
    line: { en: 'Use tokens to redeem wellness gifts & companion boosts.', hi: 'गिफ्ट कैटलॉग से रोमांचक उपहार रिडीम करें।' },
  },
];

export function ReferralStats({ stats }: { stats?: ReferralSummary['stats'] }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const tile = {
    className: 'justify-between rounded-3xl border p-4',
    style: { backgroundColor: colors.card, borderColor: colors.border },
  };
  return (
    <View className="flex-row gap-3">
      <StatTile
        {...tile}
        icon={Users}
        label={pick('Friends Joined', 'सफल आमंत्रण')}
        value={stats?.successful_referrals ?? 0}
        valueClassName="text-2xl"
      />
      <StatTile
        {...tile}
        icon={Coins}
        label={pick('Tokens Earned', 'टोकन प्राप्त')}
        value={stats?.tokens_earned_this_month ?? 0}
        valueClassName="text-2xl text-primary"
      />
    </View>
  );
}

export function HowItWorks() {
  const { pick, language } = useLanguage();
  return (
    <SectionCard icon={Lightbulb} title={pick('How It Works', 'यह कैसे काम करता है?')}>
      {STEPS.map(({ title, line }, index) => (
        <View key={title.en} accessible className="flex-row items-center gap-3">
          <Avatar fallback={String(index + 1)} size={34} />
          <View className="flex-1">
            <Text className="text-sm font-semibold">{title[language]}</Text>
            <Caption>{line[language]}</Caption>
          </View>
        </View>
      ))}
    </SectionCard>
  );
}

export function MilestoneCard({ qualified }: { qualified: number }) {
  const { pick } = useLanguage();
  const title = pick('2-Sided Reward Milestones', 'दो-तरफ़ा रिवॉर्ड माइलस्टोन');
  const progress = `${qualified}/${MILESTONE_FRIENDS}`;
  return (
    <SectionCard
      icon={Trophy}
      title={title}
      trailing={<Badge label={pick(`${progress} Qualified`, `${progress} सफल`)} />}
    >
      <Caption className="text-[13px] leading-5">
        {pick(
          `You & your friend each earn ${REFERRAL_TOKENS} Gift Tokens as soon as she enters your code.`,
          `मित्र के आपका कोड डालते ही आप दोनों को ${REFERRAL_TOKENS}-${REFERRAL_TOKENS} गिफ्ट टोकन मिलते हैं।`,
        )}
      </Caption>
      <ProgressBar accessibilityLabel={title} value={roundHalfUp((qualified * 100) / MILESTONE_FRIENDS)} />
      <Ends>
        {[1, MILESTONE_FRIENDS].map((friends) => (
          <Caption key={friends} className="font-semibold">
            {pick(
              `${countOf(friends, 'Friend')}: +${friends * REFERRAL_TOKENS} Tokens`,
              `${friends} मित्र: +${friends * REFERRAL_TOKENS} टोकन`,
            )}
          </Caption>
        ))}
      </Ends>
    </SectionCard>
  );
}
