import { Check } from 'lucide-react-native';
import { View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { inkOn } from '../look/tones';

type IndicatorProps = { isSelected: boolean; color?: string; ringColor?: string };

/** At the end of a row among several: a tick on the chosen one, a ring on the others. */
export function SelectionIndicator({ isSelected, color, ringColor }: IndicatorProps) {
  const { colors } = useTheme();
  const fill = color ?? colors.primary;
  const look = isSelected ? { backgroundColor: fill, borderColor: fill } : { borderColor: ringColor ?? colors.border };
  return (
    <View className="h-6 w-6 items-center justify-center rounded-full border-2" style={look}>
      {isSelected && <Check size={14} strokeWidth={3} color={inkOn(fill)} />}
    </View>
  );
}
