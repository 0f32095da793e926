/*
 * Holds three sections of the dashboard: a pair of shortcut tiles, a quiet line about the
 * community, and a titled row of suggestions. The two tile sections share Caption for their texts
 * and leave through onNavigate, while the community line just shows text. The suggestions come
 * from a table, but the shortcuts are written out in place because their icons and badges differ.
 */
import { Gift, Heart, type LucideIcon, Users } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Badge } from '@/ui/display/Badge';
import { IconTile } from '@/ui/display/IconTile';
import { cn } from '@/ui/look/cn';
import type { Tone } from '@/ui/look/tones';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';
import { type Navigate, TextLink, Tile, TitleRow } from './pieces';

/**
 * The entries appear in this order and share one row that doesn't wrap, so a third would make all
 * the tiles narrower. Both languages carry the same three keys, which lets one pick call return
 * the whole set.
 */
const MORE_FOR_YOU = [
  {
    id: 'wellness-guide',
    route: 'WellnessInsights',
    tone: 'success',
    en: { tag: 'Guide', title: 'Wellness Guide', sub: 'Cramps care & nutrition tips' },
    hi: { tag: 'गाइड', title: 'वेलनेस गाइड', sub: 'ऐंठन राहत व पोषण' },
  },
  {
    id: 'relax-games',
    route: 'RelaxingGame',
    tone: 'purple',
    en: { tag: 'Calm', title: 'Relax & Reset', sub: 'Calm breathing & mini-games' },
    hi: { tag: 'रिलैक्स', title: 'रिलैक्स गेम्स', sub: 'माइंडफुल मिनी-गेम्स' },
  },
];

/**
 * The title is kept to a fitted line while the subtitle may run to two, so longer translations of
 * the subtitle have room before they are cut.
 */
function Caption({ title, sub }: { title: string; sub: string }) {
  const { colors } = useTheme();
  const { isSmallPhone } = useResponsiveLayout();
  return (
    <View className="mt-2.5">
      <FittedLine className="font-extrabold leading-[22px]">{title}</FittedLine>
      <Label
        numberOfLines={2}
        className={cn('font-medium leading-[18px]', isSmallPhone ? 'text-[11px]' : 'text-xs')}
        style={{ color: colors.textSecondary }}
      >
        {sub}
      </Label>
    </View>
  );
}

/**
 * The one allowed badge variant is 'solid'; leaving it out gives the Badge its own default. The
 * tone works the same way for the icon.
 */
type ShortcutProps = Record<'title' | 'sub' | 'badge', string> & {
  icon: LucideIcon;
  tone?: Tone;
  badgeVariant?: 'solid';
  onPress: () => void;
};

/**
 * The tone reaches the icon but not the badge, so a purple shortcut still has a badge in its usual
 * colour.
 */
function Shortcut({ title, sub, badge, icon, tone, badgeVariant, onPress }: ShortcutProps) {
  return (
    <Tile onPress={onPress}>
      <View className="flex-row items-center justify-between">
        <IconTile icon={icon} tone={tone} size={36} />
        <Badge label={badge} size="sm" variant={badgeVariant} />
      </View>
      <Caption title={title} sub={sub} />
    </Tile>
  );
}

/**
 * Tiles in a row take equal widths, so the pair stays balanced whatever the length of the texts.
 */
export function Shortcuts({ onNavigate }: Navigate) {
  const { pick } = useLanguage();
  return (
    <View className="flex-row gap-3">
      <Shortcut
        icon={Gift}
        title={pick('Gifts & Rewards', 'गिफ्ट और रिवॉर्ड्स')}
        badge={pick('CLAIM', 'क्लेम')}
        sub={pick('Claim daily treats', 'दैनिक रिवॉर्ड्स')}
        onPress={() => onNavigate('RewardsCatalogue')}
      />
      <Shortcut
        icon={Heart}
        tone="purple"
        title={pick('Calm & Breathe', 'माइंडफुल विश्राम')}
        badge={pick('Breathe', 'शुरू करें')}
        badgeVariant="solid"
        sub={pick('5-min guided pause', '5-मिनट श्वास अभ्यास')}
        onPress={() => onNavigate('BreathingGarden')}
      />
    </View>
  );
}

/**
 * The accent tint is twice as strong in dark mode, 0.14 against 0.07, as a faint tint is hard to
 * see on a dark background. The shrink class lets a long label wrap inside the pill instead of
 * pushing past the screen edge.
 */
export function CommunityLine() {
  const { pick } = useLanguage();
  const { colors, isDark } = useTheme();
  const { accent, tint } = useAccent();
  return (
    <View
      className="mt-1 max-w-full flex-row items-center gap-2 self-center rounded-2xl px-3.5 py-1.5"
      style={{ backgroundColor: tint(isDark ? 0.14 : 0.07) }}
    >
      <Users size={14} color={accent} />
      <Label className="shrink text-[11px] font-semibold leading-[18px]" style={{ color: colors.textSecondary }}>
        {pick('Women & partners tracking privately', 'महिलाएँ और पार्टनर सुरक्षित रूप से ट्रैक कर रहे हैं')}
      </Label>
    </View>
  );
}

/**
 * The "View All" link goes to the same screen as the first tile, so a change of route there has to
 * be made in both places.
 */
export function MoreForYou({ onNavigate }: Navigate) {
  const { pick } = useLanguage();
  return (
    <View className="gap-2.5 pt-1">
      <TitleRow title={pick('More for You', 'आपके लिए और भी')} className="px-1">
        <TextLink label={pick('View All', 'सभी देखें')} onPress={() => onNavigate('WellnessInsights')} />
      </TitleRow>
      <View className="flex-row gap-3">
        {MORE_FOR_YOU.map(({ id, route, tone, en, hi }) => {
          // Here pick chooses between whole objects, so tag, title and subtitle switch language
          // together.
          const { tag, title, sub } = pick(en, hi);
          // The column would stretch the badge to the full width; self-start keeps it as wide as
          // its label.
          return (
            <Tile key={id} onPress={() => onNavigate(route)}>
              <Badge label={tag} tone={tone} className="self-start" />
              <Caption title={title} sub={sub} />
            </Tile>
          );
        })}
      </View>
    </View>
  );
}
