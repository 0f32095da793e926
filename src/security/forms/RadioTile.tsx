import { useTheme } from '@/theme/ThemeProvider';
import { Touchable, type TouchableProps } from '@/ui/controls/Touchable';
import { cn } from '@/ui/look/cn';
import { useTone } from '@/ui/look/tones';

type RadioTileProps = Omit<TouchableProps, 'style'> & { isChosen: boolean };

/** One choice of a radio group: outlined, and tinted while it is the chosen one. */
export function RadioTile({ isChosen, className, ...rest }: RadioTileProps) {
  const { colors } = useTheme();
  const accent = useTone();
  return (
    <Touchable
      accessibilityRole="radio"
      aria-checked={isChosen}
      className={cn('items-center rounded-2xl border', className)}
      style={isChosen ? { backgroundColor: accent.soft, borderColor: accent.strong } : { borderColor: colors.border }}
      {...rest}
    />
  );
}
