import { View } from 'react-native';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable, type TouchableProps } from '@/ui/controls/Touchable';
import { Icon, type IconSource } from '@/ui/display/Icon';
import { cn } from '@/ui/look/cn';
import { type Tone, useTone } from '@/ui/look/tones';
import { FittedLine } from '@/ui/text/FittedLine';

type ChoiceTileProps = Omit<TouchableProps, 'children'> & {
  label: string;
  icon: IconSource;
  isOn: boolean;
  tone?: Tone;
};

/** An icon above a word, for four in a row that wraps: two by two on a small phone, or as `className` sizes it. */
export function ChoiceTile({ label, icon, isOn, tone, className, ...rest }: ChoiceTileProps) {
  const { colors } = useTheme();
  const { isSmallPhone } = useResponsiveLayout();
  const { strong, soft } = useTone(tone);
  return (
    <Touchable
      accessibilityRole="checkbox"
      accessibilityLabel={label}
      aria-checked={rest.accessibilityRole ? undefined : isOn}
      {...rest}
      className={cn('gap-0.5 rounded-2xl border px-1 py-2', className ?? (isSmallPhone ? 'grow basis-2/5' : 'flex-1'))}
      style={{ backgroundColor: isOn ? soft : colors.cardSecondary, borderColor: isOn ? strong : 'transparent' }}
    >
      <View className="h-6 items-center justify-center">
        <Icon icon={icon} size={19} color={isOn ? strong : colors.textSecondary} />
      </View>
      <FittedLine className="text-center text-xs font-semibold leading-[18px]">{label}</FittedLine>
    </Touchable>
  );
}
