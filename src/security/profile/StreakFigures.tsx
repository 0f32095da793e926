import { Crown, Flame } from 'lucide-react-native';
import { View } from 'react-native';
import type { StreakState } from '@/games/streakService';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { StatTile } from '@/ui/display/StatTile';
import { useTone } from '@/ui/look/tones';
import { FittedLine } from '@/ui/text/FittedLine';

type StreakFiguresProps = { streakState: StreakState; onOpenLeaderboard: () => void };

/** Her two streaks, and under them rank, score, pet and active days. */
export function StreakFigures({ streakState, onOpenLeaderboard }: StreakFiguresProps) {
  const { currentStreak, longestStreak, dailyRank, overallGameScore, petLevel, totalActiveDays } = streakState;
  const { pick } = useLanguage();
  const { colors, theme } = useTheme();
  const accent = useTone();
  const warning = useTone('warning');

  return (
    <View className="gap-2.5">
      <View className="flex-row gap-2.5">
        <StatTile
          icon={Flame}
          tone="warning"
          label={pick('Streak', 'स्ट्रीक')}
          value={`${currentStreak}d`}
          style={{ backgroundColor: warning.soft }}
        />
        <StatTile
          icon={Crown}
          label={pick('Best Streak', 'सर्वश्रेष्ठ स्ट्रीक')}
          value={`${longestStreak}d`}
          style={{ backgroundColor: accent.soft }}
        />
      </View>
      <View className="flex-row rounded-2xl" style={{ backgroundColor: colors.cardSecondary }}>
        <Touchable className="flex-1" onPress={onOpenLeaderboard}>
          <Figure value={dailyRank ? `#${dailyRank}` : '—'} label={pick('Rank', 'रैंक')} color={accent.text} />
        </Touchable>
        <Figure value={`${overallGameScore}`} label={pick('Score', 'स्कोर')} color={theme.semantics.purple} />
        <Figure value={`Lv.${petLevel}`} label={pick('Pet', 'पेट')} color={theme.semantics.success} />
        <Figure value={`${totalActiveDays}d`} label={pick('Active', 'दिन')} color={colors.textPrimary} />
      </View>
    </View>
  );
}

function Figure({ value, label, color }: { value: string; label: string; color: string }) {
  const { colors } = useTheme();
  return (
    <View className="flex-1 py-3">
      <FittedLine className="px-1 text-center text-base font-extrabold" style={{ color }}>
        {value}
      </FittedLine>
      <FittedLine
        className="px-1 text-center text-xs font-medium leading-[18px]"
        style={{ color: colors.textSecondary }}
      >
        {label}
      </FittedLine>
    </View>
  );
}
