import { Check } from 'lucide-react-native';
import { Fragment } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { AppMode } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import { Touchable } from '@/ui/controls/Touchable';
import { Card } from '@/ui/display/Card';
import { Divider } from '@/ui/display/Divider';
import { IconTile } from '@/ui/display/IconTile';
import { inkOn, useTone } from '@/ui/look/tones';
import { Text } from '@/ui/text/Text';
import { APP_MODES, type AppModeOption } from './modes';

type ModeChoiceProps = { current: AppMode; onSelect: (mode: AppMode) => void };

export function ModeChoice(props: ModeChoiceProps) {
  return (
    <Card accessibilityRole="radiogroup" className="gap-0 overflow-hidden rounded-3xl p-0">
      {APP_MODES.map((option, index) => (
        <Fragment key={option.mode}>
          {index > 0 && <Divider />}
          <ModeRow {...option} {...props} />
        </Fragment>
      ))}
    </Card>
  );
}

function ModeRow({ mode, icon, tone, current, onSelect }: AppModeOption & ModeChoiceProps) {
  const { t } = useLanguage();
  const { colors, isDark } = useTheme();
  const { strong, text } = useTone(tone);
  const isChosen = mode === current;
  return (
    <Touchable
      accessibilityRole="radio"
      aria-checked={isChosen}
      className="flex-row items-center gap-3 p-4"
      style={isChosen && { backgroundColor: hexWithAlpha(strong, isDark ? 0.14 : 0.08) }}
      onPress={() => onSelect(mode)}
    >
      <IconTile icon={icon} tone={tone} />
      <View className="flex-1">
        <Text className="text-[15px] font-bold leading-[22px]" style={{ color: isChosen ? text : colors.textPrimary }}>
          {t(`appMode.${mode}Title`)}
        </Text>
        <Text className="text-xs leading-[18px]" style={{ color: colors.textSecondary }}>
          {t(`appMode.${mode}Desc`)}
        </Text>
      </View>
      <View
        className="h-6 w-6 items-center justify-center rounded-full border-2"
        style={isChosen ? { backgroundColor: strong, borderColor: strong } : { borderColor: colors.border }}
      >
        {isChosen && <Check size={14} strokeWidth={3} color={inkOn(strong)} />}
      </View>
    </Touchable>
  );
}
