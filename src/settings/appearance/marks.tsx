import { Check } from 'lucide-react-native';
import { View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';

type IndicatorProps = { isSelected: boolean; color?: string; ringColor?: string };

export function SelectionIndicator({ isSelected, color, ringColor }: IndicatorProps) {
  const { colors, theme } = useTheme();
  const fill = color ?? colors.primary;
  const look = isSelected ? { backgroundColor: fill, borderColor: fill } : { borderColor: ringColor ?? colors.border };
  return (
    <View className="h-6 w-6 items-center justify-center rounded-full border-2" style={look}>
      {isSelected && <Check size={14} strokeWidth={3} color={theme.semantics.onPrimary} />}
    </View>
  );
}

type SwatchesProps = { fills: readonly string[]; ringColor: string; size?: number };

export function Swatches({ fills, ringColor, size = 14 }: SwatchesProps) {
  const look = { width: size, height: size, borderColor: ringColor };
  return (
    <View className="flex-row" style={{ gap: size / 3.5 }}>
      {fills.map((backgroundColor, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a theme may use one colour twice
        <View key={place} className="rounded-full border" style={[look, { backgroundColor }]} />
      ))}
    </View>
  );
}
