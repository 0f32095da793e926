import { Check } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { cn } from '@/ui/look/cn';
import { useTone } from '@/ui/look/tones';
import { Text } from '@/ui/text/Text';

type ChoiceRowProps = { title: string; subtitle?: string; picture?: ReactNode; isChosen: boolean; onPress: () => void };

export function ChoiceRow({ title, subtitle, picture, isChosen, onPress }: ChoiceRowProps) {
  const { colors } = useTheme();
  const { strong, text } = useTone();
  return (
    <Touchable
      accessibilityRole="radio"
      aria-checked={isChosen}
      // The padding gives way to the thicker border, so that nothing moves.
      className={cn(
        'min-h-14 flex-row items-center gap-3 rounded-2xl',
        isChosen ? 'border-2 px-[13px] py-[9px]' : 'border px-3.5 py-2.5',
      )}
      style={{
        backgroundColor: isChosen ? colors.primaryLight : colors.card,
        borderColor: isChosen ? strong : colors.border,
      }}
      onPress={onPress}
    >
      {picture}
      <View className="flex-1">
        <Text
          className="text-[15px] font-semibold leading-[22px]"
          style={{ color: isChosen ? text : colors.textPrimary }}
        >
          {title}
        </Text>
        {subtitle ? (
          <Text className="text-xs leading-[18px]" style={{ color: colors.textSecondary }}>
            {subtitle}
          </Text>
        ) : null}
      </View>
      <View className="w-5">{isChosen && <Check size={20} strokeWidth={2.5} color={strong} />}</View>
    </Touchable>
  );
}
