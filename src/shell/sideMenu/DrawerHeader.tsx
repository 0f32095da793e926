/*
 * Draws the top of the side menu: a title row with the close button, and below it a card that
 * leads to the profile. The card shows the initial, the name, a line and a badge, the last two
 * chosen by the app mode. It holds no state; presses go straight to the two callbacks, and without
 * a profile it greets a guest.
 */
import { ChevronRight, Heart } from 'lucide-react-native';
import { use } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { firstCharacter } from '@/base/text';
import type { TranslationKey } from '@/i18n/en';
import { useLanguage } from '@/i18n/LanguageProvider';
import { resolveAppMode } from '@/storage/profile';
import type { AppMode, UserProfile } from '@/storage/types';
import { DEFAULT_MAX_FONT_MULTIPLIER } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { CloseButton } from '@/ui/controls/CloseButton';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { IconTile } from '@/ui/display/IconTile';
import { KEEPS_TOUCH } from '@/ui/motion/useDragGesture';
import { TitleIdContext } from '@/ui/overlays/windows';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';

/**
 * Keyed by AppMode, so a new mode doesn't compile until it has both texts. They are translation
 * keys, not finished texts, and follow the language when t resolves them at render.
 */
const MODE_TEXTS: Record<AppMode, { line: TranslationKey; badge: TranslationKey }> = {
  period: { line: 'navigation.privateCompanion', badge: 'appMode.periodShort' },
  mother: { line: 'appMode.motherTitle', badge: 'appMode.motherShort' },
  partner: { line: 'appMode.partnerTitle', badge: 'appMode.partnerShort' },
};

type DrawerHeaderProps = { profile?: UserProfile | null; onClose: () => void; onProfilePress: () => void };

/**
 * The top padding respects the status bar and has a minimum: an inset of 0 counts as 12 and gives
 * 18, one of 47 gives 53.
 */
export function DrawerHeader({ profile, onClose, onProfilePress }: DrawerHeaderProps) {
  const { t, pick } = useLanguage();
  const { colors } = useTheme();
  const { top } = useSafeAreaInsets();
  // The label "Menu" carries this id as its nativeID, which lets the surrounding window refer to
  // its title.
  const titleId = use(TitleIdContext);
  // The operator is || and not ??, because a nickname of nothing but spaces is trimmed to an empty
  // text and must fall through to the name, and then to the guest. So the name is never empty
  // here, and the tile always has a first character to show: "asha" gives A.
  const name = profile?.nickname?.trim() || profile?.name?.trim() || pick('Guest', 'अतिथि');
  const { line, badge } = MODE_TEXTS[resolveAppMode(profile)];

  return (
    <View {...KEEPS_TOUCH} className="gap-3 px-3.5" style={{ paddingTop: Math.max(top, 12) + 6 }}>
      <View className="flex-row items-center gap-2.5 pl-1">
        <IconTile size={28} icon={<Heart size={14} color={colors.primary} fill={colors.primary} />} />
        <Label
          nativeID={titleId}
          className="flex-1 text-xs font-bold uppercase tracking-widest"
          style={{ color: colors.textSecondary }}
        >
          {pick('Menu', 'मेनू')}
        </Label>
        <CloseButton accessibilityLabel={t('common.close')} haptic="light" onPress={() => onClose()} />
      </View>
      <Touchable
        accessibilityLabel={`${name} - ${t('navigation.profileSecurity')}`}
        className="flex-row items-center gap-2.5 rounded-3xl p-3"
        style={{ backgroundColor: colors.primaryLight }}
        onPress={() => onProfilePress()}
      >
        <View className="h-12 w-12 items-center justify-center rounded-2xl bg-primary">
          <Label className="text-2xl font-extrabold text-white">{firstCharacter(name).toUpperCase()}</Label>
        </View>
        <View className="flex-1">
          <FittedLine maxFontSizeMultiplier={DEFAULT_MAX_FONT_MULTIPLIER} className="text-base font-bold">
            {name}
          </FittedLine>
          <Text numberOfLines={2} className="text-xs" style={{ color: colors.textSecondary }}>
            {t(line)}
          </Text>
          <Badge label={t(badge)} className="mt-1.5 self-start" />
        </View>
        <ChevronRight size={18} color={colors.textMuted} />
      </Touchable>
    </View>
  );
}
