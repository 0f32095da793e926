import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { APP_MODES, type AppModeOption } from '@/logging/appMode/modes';
import { switchAppMode } from '@/logging/appMode/switchAppMode';
import type { AppMode } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { IconTile } from '@/ui/display/IconTile';
import { SelectionIndicator } from '@/ui/display/SelectionIndicator';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { useTone } from '@/ui/look/tones';
import { Haptics } from '@/ui/motion/haptics';
import { SheetFrame } from '@/ui/overlays/SheetFrame';
import { Text } from '@/ui/text/Text';

type AppModeSheetProps = { isOpen: boolean; currentMode: AppMode; onClose: () => void };

export function AppModeSheet({ isOpen, currentMode, onClose }: AppModeSheetProps) {
  const { t, language } = useLanguage();
  const { height } = useWindowDimensions();
  const [isBusy, run] = useOneAtATime();
  const [hasFailed, setFailed] = useState(false);

  function close() {
    setFailed(false);
    onClose();
  }

  async function switchTo(mode: AppMode) {
    setFailed(false);
    if (!(await switchAppMode(mode, language))) return;
    Haptics.success();
    if (mode !== 'mother') onClose();
  }

  function tellFailure() {
    setFailed(true);
    Haptics.error();
  }

  function handleSelectAppMode(mode: AppMode) {
    if (mode !== currentMode) return run(() => switchTo(mode).catch(tellFailure));
    Haptics.selection();
    close();
  }

  return (
    <SheetFrame
      visible={isOpen}
      onClose={close}
      title={t('appMode.title')}
      busy={isBusy}
      errorMessage={hasFailed ? t('errors.notSaved') : null}
      maxBodyHeight={Math.round(height * 0.56)}
    >
      <View className="gap-2.5">
        {APP_MODES.map((option) => (
          <ModeOption
            key={option.mode}
            {...option}
            isSelected={option.mode === currentMode}
            disabled={isBusy}
            onPress={() => handleSelectAppMode(option.mode)}
          />
        ))}
      </View>
    </SheetFrame>
  );
}

type OptionProps = AppModeOption & { isSelected: boolean; disabled: boolean; onPress: () => void };

function ModeOption({ mode, icon, tone, isSelected, disabled, onPress }: OptionProps) {
  const { t } = useLanguage();
  const { colors } = useTheme();
  const { strong, soft } = useTone(tone);
  return (
    <Touchable
      aria-selected={isSelected}
      haptic="none"
      disabled={disabled}
      className="flex-row items-center gap-3 rounded-2xl border p-3.5 active:opacity-80"
      style={{
        backgroundColor: isSelected ? soft : colors.cardSecondary,
        borderColor: isSelected ? strong : colors.border,
      }}
      onPress={onPress}
    >
      <IconTile icon={icon} tone={tone} background={colors.card} />
      <View className="flex-1">
        <Text className="text-[15px] font-bold leading-[22px]">{t(`appMode.${mode}Title`)}</Text>
        <Text className="text-xs leading-[18px]" style={{ color: colors.textSecondary }}>
          {t(`appMode.${mode}Desc`)}
        </Text>
      </View>
      <View className="w-6">{isSelected && <SelectionIndicator isSelected color={strong} />}</View>
    </Touchable>
  );
}
