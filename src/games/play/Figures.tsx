/*
 * Sets figures in equal columns on one card, each a small caption above a large value that a
 * screen reader takes as one element.
 */
import { View, type ViewProps } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/display/Card';
import { Label } from '@/ui/text/Label';

/** A card of figures side by side. */
export function Figures(props: ViewProps) {
  // `className` comes after the spread props, so one passed in by a caller is overridden and the
  // row layout holds.
  return <Card size="sm" {...props} className="flex-row gap-0 rounded-3xl px-2 py-2.5" />;
}

export function Figure({ label, value, color }: { label: string; value: string | number; color?: string }) {
  const { colors } = useTheme();
  return (
    <View accessible className="flex-1 items-center">
      <Label
        numberOfLines={1}
        className="text-[10px] font-bold uppercase leading-4"
        style={{ color: colors.textSecondary }}
      >
        {label}
      </Label>
      <Label className="text-xl font-extrabold" style={{ color: color ?? colors.textPrimary }}>
        {value}
      </Label>
    </View>
  );
}
