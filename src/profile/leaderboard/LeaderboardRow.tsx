/*
 * Draws one line of the leaderboard: the rank, the name with its details, and the score with the
 * movement below it. The entry is shown as it comes, with no sorting or reckoning of scores. Her
 * own row is told apart by accent colours and a badge. The small parts share `Detail`, which pairs
 * an icon with a short text in one colour.
 */
import { ArrowDown, ArrowUp, Award, Crown, Flame, Gamepad2, Heart } from 'lucide-react-native';
import { View } from 'react-native';
import type { LeaderboardEntry } from '@/api/endpoints/leaderboard';
import { useLanguage } from '@/i18n/LanguageProvider';
import { PET_LIST } from '@/pet/petCatalog';
import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import { Badge } from '@/ui/display/Badge';
import { Icon, type IconSource } from '@/ui/display/Icon';
import { IconTile } from '@/ui/display/IconTile';
import { inkOn, useTone } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';

/**
 * Ordered by rank, from first to third. `RankTile` spreads an entry into `IconTile`, so the field
 * names here must stay the names of its props.
 */
const MEDALS = [
  { icon: Crown, background: '#FEF3C7', tone: '#D97706' },
  { icon: Award, background: '#E2E8F0', tone: '#475569' },
  { icon: Award, background: '#FFEDD5', tone: '#C2410C' },
];

/** A dash for her who has no rank yet. */
export const rankText = (rank: number): string => (rank ? `#${rank}` : '—');

/**
 * No id gives the plain word 'Pet'. An id the catalogue lacks is shown itself with a capital, so
 * 'panda' would read 'Panda' instead of leaving a gap.
 */
function petNameOf(id: string | null): string {
  if (!id) return 'Pet';
  return PET_LIST.find((pet) => pet.id === id)?.name ?? id.charAt(0).toUpperCase() + id.slice(1);
}

export function LeaderboardRow({ entry }: { entry: LeaderboardEntry }) {
  const { pick } = useLanguage();
  const { colors, isDark } = useTheme();
  const accent = useTone();
  const isOwn = entry.is_current_user;
  // Her row gets the strong accent as its border and a thin wash of it as its ground, 18 percent
  // in the dark theme and 8 in the light one. Other rows use the neutral card colours.
  const look = isOwn
    ? { backgroundColor: hexWithAlpha(accent.strong, isDark ? 0.18 : 0.08), borderColor: accent.strong }
    : { backgroundColor: colors.cardSecondary, borderColor: colors.border };
  const best = pick('Best', 'सर्वश्रेष्ठ');

  return (
    <View accessible className="flex-row items-center gap-2.5 rounded-2xl border p-2.5" style={look}>
      <RankTile rank={entry.rank} isOwn={isOwn} />
      <View className="flex-1">
        <View className="flex-row flex-wrap items-center gap-x-1.5">
          <Label numberOfLines={2} className="max-w-full font-bold">
            {entry.display_name}
          </Label>
          {isOwn && <Badge size="sm" variant="solid" label={pick('You', 'आप')} />}
        </View>
        <View className="flex-row flex-wrap gap-x-2">
          <Detail icon={Flame} text={`${entry.current_streak}d (${best} ${entry.longest_streak}d)`} />
          <Detail icon={Gamepad2} text={`${entry.overall_game_score}`} />
          <Detail icon={Heart} text={`${petNameOf(entry.selected_pet)} Lv.${entry.pet_level}`} />
        </View>
      </View>
      <View className="items-end">
        <Label className="font-extrabold" style={{ color: isOwn ? accent.text : colors.textPrimary }}>
          {entry.composite_score}
        </Label>
        <Movement places={entry.rank_delta} />
      </View>
    </View>
  );
}

function RankTile({ rank, isOwn }: { rank: number; isOwn: boolean }) {
  const { colors } = useTheme();
  // Rank 1 reads index 0 and gets the crown. Rank 4 reads index 3 and rank 0 reads index -1; both
  // are undefined, so they fall through to the plain tile, where 0 becomes a dash.
  const medal = MEDALS[rank - 1];
  if (medal) return <IconTile accessibilityRole="image" accessibilityLabel={`#${rank}`} size={36} {...medal} />;
  return (
    <View
      className="h-9 min-w-9 items-center justify-center rounded-[13px] px-1"
      style={{ backgroundColor: isOwn ? colors.primary : colors.cardSecondary }}
    >
      <Label className="text-xs font-extrabold" style={{ color: isOwn ? inkOn(colors.primary) : colors.textPrimary }}>
        {rankText(rank)}
      </Label>
    </View>
  );
}

/**
 * A rise of 3 reads '+3', with the plus added here, while a fall of 2 reads '-2' with the number's
 * own sign. With no change, the unit of the score above takes the place of the arrow.
 */
function Movement({ places }: { places: number }) {
  const { pick } = useLanguage();
  const { success, destructive } = useTheme().theme.semantics;
  if (places > 0) return <Detail icon={ArrowUp} text={`+${places}`} color={success} />;
  if (places < 0) return <Detail icon={ArrowDown} text={`${places}`} color={destructive} />;
  return <Detail text={pick('pts', 'अंक')} />;
}

function Detail({ icon, text, color }: { icon?: IconSource; text: string; color?: string }) {
  const { colors } = useTheme();
  // One ink for icon and text, so they can't drift apart. Without a colour of its own, the detail
  // takes the theme's secondary text colour, as the streak, game and pet details do.
  const ink = color ?? colors.textSecondary;
  return (
    <View className="max-w-full flex-row items-center gap-1">
      <Icon icon={icon} size={11} color={ink} />
      <Label className="shrink text-[11px] font-medium leading-[18px]" style={{ color: ink }}>
        {text}
      </Label>
    </View>
  );
}
