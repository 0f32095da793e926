/*
 * Shows four totals, then a row for each game with its play count and best result. Games and play
 * time are summed here from the per-game records, while XP and streak come ready-made from the hub
 * data. Pressing Reset just calls onReset, so whether to ask first and what to clear is up to the
 * parent.
 */
import { Award, Clock, Flame, Sparkles } from 'lucide-react-native';
import { View } from 'react-native';
import { sum } from '@/base/numbers';
import { formatPlayTime } from '@/base/timeFormats';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Card } from '@/ui/display/Card';
import type { IconSource } from '@/ui/display/Icon';
import { IconTile } from '@/ui/display/IconTile';
import { ProgressBar } from '@/ui/display/ProgressBar';
import type { Tone } from '@/ui/look/tones';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { GOLD, SKY, useGameColors } from '../gameColors';
import { GAME_IDS, GAME_REGISTRY, type GameId } from '../gameRegistry';
import { GameIcon } from './GameIcon';
import { bestsOf, type HubData } from './hubData';

/** The bar of a game that she has played. It is an ornament, and measures nothing. */
const BAR_FILLS = {
  cycle_2048: 70,
  lantern_matrix: 70,
  bubbles: 80,
  flower_match: 65,
  breathing: 85,
  memory_bloom: 90,
};

/**
 * onReset is wrapped in an arrow function at the button, so it is called without arguments
 * whatever the press passes.
 */
export function StatsTab({ data, onReset }: { data: HubData; onReset: () => void }) {
  const { pick } = useLanguage();
  const { shade, ink } = useGameColors();
  const { success } = useTheme().theme.semantics;
  // Performance may be absent, and the empty object then makes both sums run over no records
  // instead of throwing. With two games played 3 and 4 times, the first tile shows 7.
  const records = Object.values(data.performance ?? {});
  const { currentStreak, bestStreak } = data.streak;

  return (
    <View className="gap-3">
      <View className="flex-row gap-3">
        <Total
          icon={Award}
          tint={shade('#FFE4E6', '#3D1C2A')}
          label={pick('Total Games', 'कुल गेम')}
          value={sum(records.map((record) => record.gamesPlayed))}
        />
        <Total
          icon={Clock}
          tone={ink(SKY)}
          tint={shade('#E0F2FE', '#1E2D4A')}
          label={pick('Total Play Time', 'खेलने का कुल समय')}
          value={formatPlayTime(sum(records.map((record) => record.totalPlayTimeSeconds)))}
        />
      </View>
      <View className="flex-row gap-3">
        <Total
          icon={Sparkles}
          tone={GOLD}
          color={GOLD}
          tint={shade('#FEF3C7', '#382B14')}
          label={pick('Total XP', 'कुल XP')}
          value={data.level.totalXP}
        />
        <Total
          icon={Flame}
          tone={success}
          color={success}
          tint={shade('#DCFCE7', '#143322')}
          label={pick(`Streak (Best: ${bestStreak}d)`, `स्ट्रीक (सर्व: ${bestStreak} दिन)`)}
          value={pick(`${currentStreak}d`, `${currentStreak} दिन`)}
        />
      </View>
      <Card className="gap-4 rounded-3xl pt-2.5">
        <View className="flex-row items-center justify-between gap-3">
          <Heading size="sm" aria-level={2} className="shrink font-extrabold">
            {pick('Game Performance', 'गेम प्रदर्शन')}
          </Heading>
          <Button
            variant="link"
            tone="destructive"
            label={pick('Reset', 'रीसेट')}
            haptic="warning"
            hitSlop={8}
            onPress={() => onReset()}
          />
        </View>
        {GAME_IDS.map((gameId) => (
          <GameRow key={gameId} gameId={gameId} data={data} />
        ))}
      </Card>
    </View>
  );
}

/**
 * The tone goes to the icon tile, tint is the background behind the icon and color is for the
 * value text. Leaving out color falls back to the normal text colour, and leaving out tone leaves
 * the choice to IconTile.
 */
type TotalProps = {
  icon: IconSource;
  tone?: Tone;
  tint: string;
  label: string;
  value: string | number;
  color?: string;
};

/**
 * Marked accessible as a whole, so the value and its label are read as one item rather than as a
 * loose number followed by a caption.
 */
function Total({ icon, tone, tint, label, value, color }: TotalProps) {
  const { colors } = useTheme();
  return (
    <Card accessible size="sm" className="flex-1 gap-1.5 rounded-3xl">
      <View className="flex-row flex-wrap items-center gap-x-2.5">
        <IconTile icon={icon} tone={tone} size={34} background={tint} />
        <Label className="text-xl font-extrabold" style={{ color: color ?? colors.textPrimary }}>
          {value}
        </Label>
      </View>
      <Label className="text-xs font-semibold leading-[18px]" style={{ color: colors.textSecondary }}>
        {label}
      </Label>
    </Card>
  );
}

/**
 * The bar shows the fixed fill from BAR_FILLS once the game has been played and stays empty before
 * that, so 1 play and 50 plays look the same. It is hidden from screen readers because its length
 * would be announced as if it meant something.
 */
function GameRow({ gameId, data }: { gameId: GameId; data: HubData }) {
  const { pick, language } = useLanguage();
  const { colors } = useTheme();
  const { shade } = useGameColors();
  const { name, nameHi, accentColor } = GAME_REGISTRY[gameId];
  // Without any performance data the chain stops early and the count is 0. When there is data it
  // must hold an entry for this game, because the step to gamesPlayed isn't optional.
  const played = data.performance?.[gameId].gamesPlayed ?? 0;
  const muted = { color: colors.textSecondary };

  return (
    <View accessible className="flex-row items-center gap-3">
      <GameIcon gameId={gameId} />
      <View className="flex-1 gap-1">
        <Label className="font-bold">{pick(name, nameHi)}</Label>
        <View className="-mt-1 flex-row flex-wrap justify-between gap-x-2">
          <Label className="text-xs leading-[18px]" style={muted}>{`${pick('Played', 'खेला गया')}: ${played}`}</Label>
          <Label className="text-xs font-semibold leading-[18px]" style={muted}>
            {bestsOf(gameId, data, language).line}
          </Label>
        </View>
        <ProgressBar
          aria-hidden
          value={played > 0 ? BAR_FILLS[gameId] : 0}
          tone={accentColor}
          className="h-1.5"
          style={{ backgroundColor: shade('#FCE7F3', '#3D2034') }}
        />
      </View>
    </View>
  );
}
