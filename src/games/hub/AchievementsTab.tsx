/*
 * Shows the level card, a row of filter chips and the achievements that pass the chosen filter.
 * The filter is owned by the parent: a chip press calls onFilter, and the list changes once the
 * new value comes back as a prop. Nothing here unlocks or counts anything, as progress arrives
 * ready-made in the hub data.
 */
import { Check, Sparkles } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { Card } from '@/ui/display/Card';
import { glyph } from '@/ui/display/glyphs';
import { IconTile } from '@/ui/display/IconTile';
import { ProgressBar } from '@/ui/display/ProgressBar';
import { Caption } from '@/ui/text/Caption';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { getAchievementIconName } from '../achievementCatalog';
import { GOLD, useGameColors } from '../gameColors';
import type { GameAchievement, GameUserLevel } from '../types';
import type { HubData } from './hubData';

/**
 * The order here is the order of the chips. The const assertion keeps the keys as literals, so
 * AchievementFilter follows this list, and the en and hi fields must match the language codes
 * because the label is looked up by language.
 */
const FILTERS = [
  { key: 'all', en: 'All', hi: 'सभी' },
  { key: 'unlocked', en: 'Unlocked', hi: 'अनलॉक' },
  { key: 'locked', en: 'Locked', hi: 'लॉक' },
] as const;

export type AchievementFilter = (typeof FILTERS)[number]['key'];

type AchievementsTabProps = { data: HubData; filter: AchievementFilter; onFilter: (filter: AchievementFilter) => void };

export function AchievementsTab({ data, filter, onFilter }: AchievementsTabProps) {
  const { pick, language } = useLanguage();
  // For 'locked' the right-hand comparison is false, so entries whose unlocked is false stay; for
  // 'unlocked' it is true and the reverse holds. The list can be empty under 'all' just when there
  // are no achievements, and that case shares the "None unlocked yet" text.
  const kept = data.achievements.filter(({ unlocked }) => filter === 'all' || unlocked === (filter === 'unlocked'));
  return (
    <View className="gap-3">
      <LevelCard level={data.level} />
      <View className="flex-row flex-wrap gap-2">
        {FILTERS.map(({ key, ...names }) => (
          <Chip key={key} size="sm" label={names[language]} selected={key === filter} onPress={() => onFilter(key)} />
        ))}
      </View>
      {kept.length === 0 && (
        <Caption className="px-1 text-[13px]">
          {filter === 'locked'
            ? pick('You have unlocked them all!', 'सभी उपलब्धियां अनलॉक हो चुकी हैं!')
            : pick('None unlocked yet.', 'अभी कोई उपलब्धि अनलॉक नहीं हुई है।')}
        </Caption>
      )}
      {kept.map((achievement) => (
        <AchievementCard key={achievement.id} achievement={achievement} />
      ))}
    </View>
  );
}

/**
 * The second XP figure is the level times xpForNextLevel, which marks the end of the current level
 * as long as every level costs the same. At level 3 with 100 XP a level and 250 earned, it reads
 * "250 / 300 XP". The bar takes progressPercent as given and doesn't derive it from these two
 * figures.
 */
function LevelCard({ level }: { level: GameUserLevel }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { shade } = useGameColors();
  const title = `${pick('Level', 'लेवल')} ${level.currentLevel}`;
  return (
    <Card className="flex-row items-center gap-3 rounded-3xl">
      <IconTile icon={Sparkles} size={48} tone={GOLD} background={shade('#FEF3C7', '#382B14')} />
      <View className="flex-1 gap-2">
        <View className="flex-row flex-wrap items-center justify-between gap-x-2">
          <Heading size="md" aria-level={2} className="font-extrabold">
            {title}
          </Heading>
          <Label className="text-xs font-bold" style={{ color: colors.textSecondary }}>
            {`${level.totalXP} / ${level.currentLevel * level.xpForNextLevel} XP`}
          </Label>
        </View>
        <ProgressBar value={level.progressPercent} accessibilityLabel={title} />
      </View>
    </Card>
  );
}

/**
 * A locked achievement shows its count and a progress bar, and an unlocked one swaps both for a
 * tick. The tick has no text of its own, so it carries a spoken label.
 */
function AchievementCard({ achievement }: { achievement: GameAchievement }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { id, unlocked, current, target } = achievement;
  const title = pick(achievement.title, achievement.titleHi);
  const muted = { color: colors.textSecondary };

  return (
    <Card size="sm" className="flex-row items-center rounded-3xl">
      <IconTile icon={glyph(getAchievementIconName(id))} size={44} background={colors.primaryLight} />
      <View className="flex-1 gap-0.5">
        <View className="flex-row items-center gap-2">
          <Label className="flex-1 font-bold">{title}</Label>
          {!unlocked && <Label className="text-xs font-bold" style={muted}>{`${current} / ${target}`}</Label>}
        </View>
        <Label className="text-xs leading-[18px]" style={muted}>
          {pick(achievement.description, achievement.descriptionHi)}
        </Label>
        {!unlocked && <ProgressBar value={current} max={target} accessibilityLabel={title} className="mt-1 h-1.5" />}
      </View>
      {unlocked && (
        <View
          accessible
          accessibilityRole="image"
          accessibilityLabel={pick('Unlocked', 'अनलॉक')}
          className="h-7 w-7 items-center justify-center rounded-full bg-[#10B981]"
        >
          <Check size={16} strokeWidth={3} color="#FFFFFF" />
        </View>
      )}
    </Card>
  );
}
