import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { AppMode } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import { Touchable } from '@/ui/controls/Touchable';
import { IconTile } from '@/ui/display/IconTile';
import { SelectionIndicator } from '@/ui/display/SelectionIndicator';
import { useTone } from '@/ui/look/tones';
import { RowGroup } from '@/ui/page/RowGroup';
import { Text } from '@/ui/text/Text';
import { APP_MODES, type AppModeOption } from './modes';

type ModeChoiceProps = { current: AppMode; onSelect: (mode: AppMode) => void };

export function ModeChoice(props: ModeChoiceProps) {
  return (
    <RowGroup accessibilityRole="radiogroup">
      {APP_MODES.map((option) => (
        <ModeRow key={option.mode} {...option} {...props} />
      ))}
    </RowGroup>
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
      <SelectionIndicator isSelected={isChosen} color={strong} />
    </Touchable>
  );
}
