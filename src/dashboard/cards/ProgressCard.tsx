/*
 * Sums up the user's progress as four figures in a row, with a link to the leaderboard above and a
 * share button below. The streak, rank and calm minutes come from counts, while the water figure
 * arrives as its own prop. Each value is turned into text here, and Figure just lays it out and
 * colours it.
 */
import { Share2 } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Card } from '@/ui/display/Card';
import { cn } from '@/ui/look/cn';
import { type Tone, useTone } from '@/ui/look/tones';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';
import type { HomeCounts } from '../useHome';
import { type Navigate, TextLink, TitleRow } from './pieces';

type ProgressCardProps = Navigate & { counts: HomeCounts; glasses: number; onShare: () => void };

export function ProgressCard({ counts, glasses, onNavigate, onShare }: ProgressCardProps) {
  const { pick } = useLanguage();
  const { isSmallPhone } = useResponsiveLayout();
  const { currentStreak, dailyRank, calmGoal } = counts;
  // A rank of 0 or a missing one shows as "#—", and a rank of 4 as "#4". Calm time reads as played
  // over target, so 3 minutes of 10 gives "3/10". Small phones get a wider gap between the figures
  // and a smaller button label.
  return (
    <Card className="gap-3 rounded-3xl">
      <TitleRow title={pick('Your Progress', 'आपकी प्रगति')}>
        <TextLink label={pick('Top 10', 'शीर्ष 10')} onPress={() => onNavigate('Leaderboard')} />
      </TitleRow>
      <View className={cn('flex-row border-t border-border pb-1 pt-3.5', isSmallPhone ? 'gap-3' : 'gap-1')}>
        <Figure value={`${currentStreak}d`} label={pick('day streak', 'दिन स्ट्रीक')} tone="warning" />
        <Figure value={`#${dailyRank || '—'}`} label={pick('daily rank', 'दैनिक रैंक')} tone="accent" />
        <Figure
          value={`${calmGoal.minutesPlayedToday}/${calmGoal.targetMinutes}`}
          label={pick('calm min', 'शांत मिनट')}
          tone="purple"
        />
        <Figure value={String(glasses)} label={pick('glasses water', 'गिलास पानी')} tone="info" />
      </View>
      <Button
        label={pick('Share Streak Story Card 📸', 'स्ट्रीक कार्ड शेयर करें 📸')}
        icon={Share2}
        variant="outline"
        tone="accent"
        className="px-2"
        labelClassName={isSmallPhone ? 'text-[11px]' : 'text-[13px]'}
        onPress={() => onShare()}
      />
    </Card>
  );
}

/**
 * Marking the View as accessible groups value and label, so a screen reader announces them as one
 * item. Equal flex with min-w-0 gives the figures the same width even when one value is longer.
 */
function Figure({ value, label, tone }: { value: string; label: string; tone: Tone }) {
  const { colors } = useTheme();
  const { strong } = useTone(tone);
  return (
    <View accessible className="min-w-0 flex-1">
      <FittedLine className="text-center text-xl font-extrabold" style={{ color: strong }}>
        {value}
      </FittedLine>
      <Label className="text-center text-[11px] font-medium leading-4" style={{ color: colors.textSecondary }}>
        {label}
      </Label>
    </View>
  );
}
