import { View, type ViewProps } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { cn } from '../look/cn';
import { type Tone, useTone } from '../look/tones';
import { Label } from '../text/Label';
import { Icon, type IconSource } from './Icon';

type StatTileProps = ViewProps & {
  label: string;
  value: string | number;
  unit?: string;
  caption?: string;
  /** Without one the label has a dot in the tone's colour. */
  icon?: IconSource;
  tone?: Tone;
  /** For a value that is longer than a figure, such as a range of dates. */
  valueClassName?: string;
};

/** One figure with its name. Tiles in a "flex-row gap-3" share the row equally. */
export function StatTile({
  label,
  value,
  unit,
  caption,
  icon,
  tone,
  className,
  valueClassName,
  style,
  children,
  ...rest
}: StatTileProps) {
  const { colors } = useTheme();
  const { strong, text } = useTone(tone);
  return (
    <View
      accessible
      {...rest}
      className={cn('flex-1 gap-1 rounded-2xl p-3.5', className)}
      style={[{ backgroundColor: colors.cardSecondary }, style]}
    >
      <View className="flex-row items-center gap-1.5">
        {icon ? (
          <Icon icon={icon} size={14} color={strong} />
        ) : (
          <View className="h-2 w-2 rounded-full" style={{ backgroundColor: strong }} />
        )}
        <Label className="shrink text-xs font-semibold leading-[18px]" style={{ color: colors.textSecondary }}>
          {label}
        </Label>
      </View>
      <Label className={cn('text-xl font-extrabold', valueClassName)}>
        {value}
        {unit ? <Label className="text-xs font-semibold text-muted-foreground">{` ${unit}`}</Label> : null}
      </Label>
      {caption ? (
        <Label className="text-xs font-semibold leading-[18px]" style={{ color: text }}>
          {caption}
        </Label>
      ) : null}
      {children}
    </View>
  );
}
