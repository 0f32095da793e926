import { type ComponentType, use } from 'react';
import { Text as PlatformText, type TextProps } from 'react-native';
import { DEFAULT_MAX_FONT_MULTIPLIER } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { variants } from '../look/cn';
import { TitleIdContext } from '../overlays/windows';
import { type FlaggedTextProps, splitTextFlags, TEXT_FLAGS, useTextStyles } from './textLook';

const SIZES = {
  '5xl': 'text-6xl',
  '4xl': 'text-5xl',
  '3xl': 'text-4xl',
  '2xl': 'text-3xl',
  xl: 'text-2xl',
  lg: 'text-xl',
  md: 'text-lg',
  sm: 'text-base',
  xs: 'text-sm',
};
const LEVELS = { '5xl': 1, '4xl': 1, '3xl': 1, '2xl': 2, xl: 3, lg: 4, md: 5, sm: 6, xs: 6 };

export const headingStyle = variants('text-foreground font-bold font-heading my-0', {
  size: SIZES,
  ...TEXT_FLAGS,
  isTruncated: 'truncate',
});

type HeadingProps = FlaggedTextProps & {
  size?: keyof typeof SIZES;
  as?: ComponentType<TextProps>;
  /** It names the sheet or dialog that it heads. */
  isTitle?: boolean;
};

export function Heading(props: HeadingProps) {
  const { size = 'lg', as: Element = PlatformText, isTitle, className = '', style, ...others } = props;
  const titleId = use(TitleIdContext);
  const { colors, isDark } = useTheme();
  const { flags, rest } = splitTextFlags(others);
  const classes = headingStyle({ size, ...flags }, className);
  const hasOwnColor = className.includes('text-') && !className.includes('text-foreground');
  const styles = useTextStyles(classes, isDark && !hasOwnColor ? colors.textPrimary : undefined, style);
  return (
    <Element
      nativeID={isTitle ? titleId : undefined}
      accessibilityRole="header"
      aria-level={LEVELS[size]}
      maxFontSizeMultiplier={DEFAULT_MAX_FONT_MULTIPLIER}
      textBreakStrategy="balanced"
      {...rest}
      className={classes}
      style={styles}
    />
  );
}
