/*
 * Lays out what a partner sees once there is a cycle or a pregnancy to show: a hero, stat tiles,
 * an optional care card, gift picks and links to other screens. `LiveView` takes a ready
 * `ShownCycle` and hands parts of it down, so the components here fetch nothing and hold no state;
 * they only read language and theme from context. Taps travel back up through `onNavigate`. The
 * entrance delays grow from 40 to 280 down the page, so the cards come in from top to bottom.
 */
import { CalendarDays, ChevronRight, Heart, Link2, ShoppingBag } from 'lucide-react-native';
import { View } from 'react-native';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { glyph } from '@/ui/display/glyphs';
import type { IconSource } from '@/ui/display/Icon';
import { IconTile } from '@/ui/display/IconTile';
import { PanelCard } from '@/ui/display/PanelCard';
import { RowLabel } from '@/ui/display/RowLabel';
import { type Tone, useTone } from '@/ui/look/tones';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { Animated3DPressCard } from '@/ui/motion/Animated3DPressCard';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';
import { CardTitle } from '../pieces';
import { giftContextOf, type ShownCycle } from '../shownCycle';
import { careTipsFor } from './careTips';
import { GiftPicks } from './GiftPicks';
import { CycleHero, PregnancyHero } from './heroes';
import { StatTiles } from './StatTiles';

/**
 * Entrance distance shared by the care card and the links; the hero uses a slightly shorter 14.
 */
const RISE = 16;

type Navigate = Pick<ScreenNavigationProps, 'onNavigate'>;
type LiveViewProps = Navigate & { shown: ShownCycle; name: string; relationship: string };

export function LiveView({ shown, name, relationship, onNavigate }: LiveViewProps) {
  const caption = `${name} • ${relationship}`;
  // Used twice below, as the payload and, turned into a string, as the key. An equal context built
  // anew on a later render gives the same string and keeps the picks mounted; a changed field
  // gives another key, and React mounts them afresh with their state gone.
  const giftContext = giftContextOf(shown);
  return (
    <>
      <Animated3DEntrance delay={40} distance={14}>
        {shown.pregnancy ? (
          <PregnancyHero pregnancy={shown.pregnancy} caption={caption} lastUpdated={shown.sent.lastUpdated} />
        ) : (
          <CycleHero shown={shown} name={name} caption={caption} />
        )}
      </Animated3DEntrance>
      <StatTiles shown={shown} />
      {shown.care && (
        <Animated3DEntrance delay={160} distance={RISE}>
          <CareCard {...shown.care} />
        </Animated3DEntrance>
      )}
      {/* The key drops at once a pick whose reason names something that she has just hidden. */}
      <GiftPicks key={JSON.stringify(giftContext)} payload={giftContext} onOpenStore={() => onNavigate('Store')} />
      <Animated3DEntrance delay={280} distance={RISE} className="gap-3">
        <Links onNavigate={onNavigate} />
      </Animated3DEntrance>
    </>
  );
}

/**
 * `NonNullable` removes the empty case, which the caller rules out with `shown.care &&`. A missing
 * or empty `tip` only drops the tinted box; the tips for the stage are listed either way.
 */
function CareCard({ stage, tip }: NonNullable<ShownCycle['care']>) {
  const { t, language } = useLanguage();
  const { soft } = useTone();
  return (
    <PanelCard className="gap-3.5">
      <CardTitle icon={Heart} title={t('partnerMode.careTitle')} />
      {tip ? (
        <View className="rounded-2xl px-3.5 py-3" style={{ backgroundColor: soft }}>
          <Text className="text-[13px] font-medium leading-5">{tip}</Text>
        </View>
      ) : null}
      {careTipsFor(stage, language).map(({ id, icon, title, desc }) => (
        <View key={id} className="flex-row">
          <RowLabel icon={glyph(icon)} tone="purple" title={title} subtitle={desc} />
        </View>
      ))}
    </PanelCard>
  );
}

/**
 * The fragment adds no view of its own, so the row of tiles and the card below it are direct
 * children of the caller's entrance, whose `gap-3` is there to space them.
 */
function Links({ onNavigate }: Navigate) {
  const { t, pick } = useLanguage();
  const { colors } = useTheme();
  return (
    <>
      <View className="flex-row gap-3">
        <LinkTile
          icon={CalendarDays}
          title={pick('Shared Calendar', 'साझा कैलेंडर')}
          subtitle={pick('Cycle & care dates', 'आगामी तिथियाँ देखें')}
          onPress={() => onNavigate('PartnerCalendar')}
        />
        <LinkTile
          icon={ShoppingBag}
          tone="purple"
          label={t('store.browseAll')}
          title={t('partnerMode.tabStore')}
          subtitle={pick('Comfort & gift picks', 'केयर और उपहार देखें')}
          onPress={() => onNavigate('Store')}
        />
      </View>
      <Animated3DPressCard
        accessibilityLabel={pick('Manage Link', 'कनेक्शन प्रबंधन')}
        onPress={() => onNavigate('PartnerSharing')}
      >
        <PanelCard className="flex-row items-center">
          <RowLabel
            icon={Link2}
            tone="success"
            title={pick('Manage Partner Link', 'कनेक्शन प्रबंधन')}
            subtitle={pick('Sharing status & permissions', 'अनुमतियाँ और साझाकरण स्थिति')}
          />
          <ChevronRight size={18} color={colors.textMuted} />
        </PanelCard>
      </Animated3DPressCard>
    </>
  );
}

type LinkTileProps = {
  icon: IconSource;
  tone?: Tone;
  label?: string;
  title: string;
  subtitle: string;
  onPress: () => void;
};

/**
 * `label` is the name for screen readers and falls back to `title`. A default may only read names
 * bound earlier in the pattern, so `title` has to stand before `label` here. The calendar tile
 * passes no label and goes by its title; the store tile passes its own. `flex: 1` on the container
 * gives two tiles in a row equal widths.
 */
function LinkTile({ icon, tone, title, label = title, subtitle, onPress }: LinkTileProps) {
  return (
    <Animated3DPressCard accessibilityLabel={label} containerStyle={{ flex: 1 }} onPress={onPress}>
      <PanelCard className="grow gap-2.5">
        <IconTile icon={icon} tone={tone} />
        <View>
          <Label className="font-bold">{title}</Label>
          <Label className="text-xs leading-[18px] text-muted-foreground">{subtitle}</Label>
        </View>
      </PanelCard>
    </Animated3DPressCard>
  );
}
