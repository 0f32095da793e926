import { Text as PlatformText } from 'react-native';
import { DEFAULT_MAX_FONT_MULTIPLIER } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import type { ThemeColors } from '@/theme/themes';
import { variants } from '../look/cn';
import { type FlaggedTextProps, splitTextFlags, TEXT_FLAGS, useTextStyles } from './textLook';

const SIZES = {
  '2xs': 'text-2xs',
  xs: 'text-xs',
  sm: 'text-sm',
  md: 'text-base',
  lg: 'text-lg',
  xl: 'text-xl',
  '2xl': 'text-2xl',
  '3xl': 'text-3xl',
  '4xl': 'text-4xl',
  '5xl': 'text-5xl',
  '6xl': 'text-6xl',
};

export const textStyle = variants('text-foreground font-body', { size: SIZES, ...TEXT_FLAGS });

export type TextProps = FlaggedTextProps & { size?: keyof typeof SIZES };

function colorOnDark(className: string, colors: ThemeColors): string | undefined {
  if (className.includes('text-muted-foreground')) return colors.textMuted;
  return className.includes('text-foreground') || !className.includes('text-') ? colors.textPrimary : undefined;
}

export function Text({ size = 'md', className = '', style, ...props }: TextProps) {
  const { colors, isDark } = useTheme();
  const { flags, rest } = splitTextFlags(props);
  const classes = textStyle({ size, ...flags }, className);
  const styles = useTextStyles(classes, isDark ? colorOnDark(className, colors) : undefined, style);
  return (
    <PlatformText maxFontSizeMultiplier={DEFAULT_MAX_FONT_MULTIPLIER} {...rest} className={classes} style={styles} />
  );
}
