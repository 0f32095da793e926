import { View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Label } from '../text/Label';
import { Dot } from './Dot';

export type LegendEntry = { label: string; color: string; isHollow?: boolean };

export function Legend({ entries }: { entries: LegendEntry[] }) {
  const { colors } = useTheme();
  return (
    <View className="flex-row flex-wrap justify-center gap-x-3 gap-y-1">
      {entries.map(({ label, color, isHollow }) => (
        <View key={label} className="flex-row items-center gap-1">
          <Dot color={color} isHollow={isHollow} />
          <Label className="text-[11px] font-semibold leading-4" style={{ color: colors.textSecondary }}>
            {label}
          </Label>
        </View>
      ))}
    </View>
  );
}
