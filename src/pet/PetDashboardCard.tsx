/*
 * Shows the chosen pet with its mood, level and affection, or an invitation to choose one, as a
 * single pressable card. The context decides which of the two appears, so a choice or an erase
 * made elsewhere swaps them without any action here. Both are drawn in the same frame, which
 * settles the colours for the light and dark themes. The card changes nothing itself: a press
 * calls back to the owner, which does the navigating.
 */
import { ChevronRight, Gift, Heart, Sparkles } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import { useAccent } from '@/theme/useAccent';
import { Badge } from '@/ui/display/Badge';
import { Animated3DPressCard } from '@/ui/motion/Animated3DPressCard';
import { Text } from '@/ui/text/Text';
import { usePetCompanion } from './PetCompanionProvider';
import { PetPortrait } from './PetPortrait';
import { EMOTIONAL_STATE_META, PET_LIST, type PetSpec } from './petCatalog';

/**
 * Seen in the light theme alone; in the dark one the frame uses the theme's card colour.
 */
const INVITATION_GROUND = '#FFF6FA';
const HEART_COLOR = '#E11D48';
/**
 * Full strength for the badge's tone, and at 14 percent opacity for its ground.
 */
const GIFT_COLOR = '#D97706';

type PetDashboardCardProps = { onOpenCompanion: () => void; onSelectCompanion: () => void };

/** The companion at a glance, or the invitation to choose one. */
export function PetDashboardCard({ onOpenCompanion, onSelectCompanion }: PetDashboardCardProps) {
  // Null when no pet is selected, and also when the stored id isn't in the catalogue; either way
  // the user is asked to choose.
  const { activePetSpec } = usePetCompanion();
  return activePetSpec ? (
    <Summary pet={activePetSpec} onPress={onOpenCompanion} />
  ) : (
    <Invitation onPress={onSelectCompanion} />
  );
}

/**
 * Takes its colour from the app's accent, as there is no pet yet whose palette could give one.
 */
function Invitation({ onPress }: { onPress: () => void }) {
  const { pick } = useLanguage();
  const { accent } = useAccent();

  // Each portrait is pulled left over the one before it, and the row's padding makes up for the
  // first one's shift, so the two values must change together. The portraits come from `PET_LIST`,
  // but the sentence beside them names the pets by hand in both languages: a new pet needs that
  // text changed as well.
  return (
    <Frame
      label={pick('Choose your pet companion', 'अपना पालतू चुनें')}
      ground={INVITATION_GROUND}
      color={accent}
      onPress={onPress}
    >
      {/* On a narrow phone the texts move below the portraits. */}
      <View className="flex-1 flex-row flex-wrap items-center gap-2.5">
        <View className="flex-row pl-3">
          {PET_LIST.map(({ id, defaultPose, palette }) => (
            <View
              key={id}
              className="-ml-3 h-10 w-10 items-center justify-center overflow-hidden rounded-full border-[1.5px]"
              style={{ backgroundColor: palette.softBg, borderColor: palette.primary }}
            >
              <PetPortrait petId={id} pose={defaultPose} size={32} />
            </View>
          ))}
        </View>
        <View className="min-w-[170px] flex-1 gap-0.5">
          <View className="flex-row items-center gap-1">
            <View>
              <Sparkles size={14} color={accent} />
            </View>
            <Text size="sm" className="shrink font-bold">
              {pick('Choose Your Companion', 'अपना पालतू चुनें')}
            </Text>
          </View>
          <Text size="xs" numberOfLines={2} className="text-muted-foreground">
            {pick(
              'Meet Ziru, Mimi or Rosie for calm, gentle daily care',
              'रोज़ की कोमल देखभाल के लिए ज़ीरू, मीमी या रोसी से मिलें',
            )}
          </Text>
        </View>
      </View>
    </Frame>
  );
}

/**
 * Gets the pet from its parent, which has ruled out null, and reads the changing figures from the
 * context itself.
 */
function Summary({ pet, onPress }: { pet: PetSpec; onPress: () => void }) {
  const { pick } = useLanguage();
  const { isDark } = useTheme();
  const { petState, levelProgress, canClaimDaily } = usePetCompanion();
  const { primary, softBg } = pet.palette;
  // The emotional state is looked up twice: here for the label and its colour, and in the pet's
  // own `emotionPoseMap` for the portrait. A new state needs an entry in both.
  const mood = EMOTIONAL_STATE_META[petState.emotionalState];

  // The gift badge is a hint, not a button: a press anywhere on the card opens the companion,
  // where the gift is claimed. The tile behind the portrait is solid white in the light theme and
  // an 8 percent veil of white in the dark one, so that it doesn't glare.
  return (
    <Frame
      label={pick(`Visit ${pet.name} Companion`, `${pet.nameHi} से मिलें`)}
      ground={softBg}
      color={primary}
      onPress={onPress}
    >
      <View
        className="h-16 w-16 items-center justify-center rounded-2xl border-[1.5px]"
        style={{ backgroundColor: hexWithAlpha('#FFFFFF', isDark ? 0.08 : 1), borderColor: primary }}
      >
        <PetPortrait petId={pet.id} pose={pet.emotionPoseMap[petState.emotionalState]} size={54} />
      </View>
      <View className="flex-1 gap-1.5">
        <View className="flex-row flex-wrap items-center justify-between gap-x-2 gap-y-1">
          <Text size="sm" numberOfLines={1} className="shrink font-bold">
            {pick(`${pet.name} · ${pet.species}`, `${pet.nameHi} (${pet.speciesHi})`)}
          </Text>
          <Badge label={pick(`Lv ${levelProgress.level}`, `स्तर ${levelProgress.level}`)} />
        </View>
        <View className="flex-row flex-wrap items-center gap-x-2.5 gap-y-1">
          <Text size="xs" className="font-bold" style={{ color: mood.color }}>
            {pick(mood.labelEn, mood.labelHi)}
          </Text>
          <View className="flex-row items-center gap-1">
            <Heart size={12} color={HEART_COLOR} fill={HEART_COLOR} />
            <Text size="xs" className="font-semibold">
              {petState.affectionPoints}
            </Text>
          </View>
          {canClaimDaily && (
            <Badge
              size="sm"
              icon={Gift}
              tone={GIFT_COLOR}
              label={pick('Daily Gift', 'दैनिक उपहार')}
              style={{ backgroundColor: hexWithAlpha(GIFT_COLOR, 0.14) }}
            />
          )}
        </View>
      </View>
    </Frame>
  );
}

/**
 * `label` is what a screen reader announces for the card. `ground` applies in the light theme,
 * while `color` tints the border and the arrow in both.
 */
type FrameProps = { label: string; ground: string; color: string; onPress: () => void; children: ReactNode };

/**
 * The arrow is added here, after the children, so the content passed in should be able to shrink
 * or grow beside it; both callers use a `flex-1` block for that. The border is the given colour at
 * 28 percent opacity, which needs `color` to be a hex value that `hexWithAlpha` can take.
 */
function Frame({ label, ground, color, onPress, children }: FrameProps) {
  const { colors, isDark } = useTheme();
  return (
    <Animated3DPressCard accessibilityLabel={label} onPress={onPress}>
      <View
        className="flex-row items-center gap-2.5 rounded-2xl border py-3 pl-3 pr-2"
        style={{ backgroundColor: isDark ? colors.card : ground, borderColor: hexWithAlpha(color, 0.28) }}
      >
        {children}
        <ChevronRight size={18} color={color} />
      </View>
    </Animated3DPressCard>
  );
}
