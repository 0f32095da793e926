import { Crown, Flame } from 'lucide-react-native';
import { View } from 'react-native';
import type { StreakState } from '@/games/streakService';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { StatTile } from '@/ui/display/StatTile';
import { useTone } from '@/ui/look/tones';
import { Figure, FigureStrip } from './Figure';

type StreakFiguresProps = {
  streakState: StreakState;
  streakLabel: string;
  activeLabel: string;
  onOpenLeaderboard: () => void;
};

/** Her two streaks, and under them rank, score, pet and active days. */
export function StreakFigures({ streakState, streakLabel, activeLabel, onOpenLeaderboard }: StreakFiguresProps) {
  const { currentStreak, longestStreak, dailyRank, overallGameScore, petLevel, totalActiveDays } = streakState;
  const { pick } = useLanguage();
  const accent = useTone();
  const warning = useTone('warning');

  return (
    <View className="gap-2.5">
      <View className="flex-row gap-2.5">
        <StatTile
          icon={Flame}
          tone="warning"
          label={streakLabel}
          value={`${currentStreak}d`}
          className="justify-between"
          style={{ backgroundColor: warning.soft }}
        />
        <StatTile
          icon={Crown}
          label={pick('Best Streak', 'सर्वश्रेष्ठ स्ट्रीक')}
          value={`${longestStreak}d`}
          className="justify-between"
          style={{ backgroundColor: accent.soft }}
        />
      </View>
      <FigureStrip>
        <Touchable className="flex-1" onPress={onOpenLeaderboard}>
          <Figure value={dailyRank ? `#${dailyRank}` : '—'} label={pick('Rank', 'रैंक')} tone="accent" />
        </Touchable>
        <Figure value={`${overallGameScore}`} label={pick('Score', 'स्कोर')} tone="purple" />
        <Figure value={`Lv.${petLevel}`} label={pick('Pet', 'पालतू')} tone="success" />
        <Figure value={`${totalActiveDays}d`} label={activeLabel} />
      </FigureStrip>
    </View>
  );
}
