import type { Ref } from 'react';
import {
  type TextProps as PlatformTextProps,
  type StyleProp,
  StyleSheet,
  type Text,
  type TextStyle,
} from 'react-native';
import { toWeightName, useTypography } from '@/theme/typography';
import type { VariantChoice } from '../look/cn';

export const TEXT_FLAGS = {
  isTruncated: 'web:truncate',
  bold: 'font-bold',
  underline: 'underline',
  strikeThrough: 'line-through',
  sub: 'text-xs',
  italic: 'italic',
  highlight: 'bg-yellow-500',
};

export type FlaggedTextProps = PlatformTextProps & VariantChoice<typeof TEXT_FLAGS> & { ref?: Ref<Text> };

export function splitTextFlags<Props extends FlaggedTextProps>(props: Props) {
  const { isTruncated, bold, underline, strikeThrough, sub, italic, highlight, ...rest } = props;
  return { flags: { isTruncated, bold, underline, strikeThrough, sub, italic, highlight }, rest };
}

const WEIGHT_CLASS = /(?:^| )font-(medium|semibold|bold|extrabold|black)(?= |$)/;
const CLASS_WEIGHTS: Record<string, number> = { medium: 500, semibold: 600, bold: 700, extrabold: 800, black: 900 };

/**
 * The explicit styles of a text. Each weight of the English typeface is a family of its own, so a weight asked for by
 * class or style picks the family and is then taken back: Android would answer it with the system font, and a browser
 * would thicken the bold letters once more.
 */
export function useTextStyles(classes: string, color: string | undefined, style: StyleProp<TextStyle>) {
  const typography = useTypography();
  const own = StyleSheet.flatten(style);
  const weight = own?.fontWeight ?? CLASS_WEIGHTS[WEIGHT_CLASS.exec(classes)?.[1] ?? ''];
  const font = typography.font(toWeightName(weight));
  const keepsOwnFont = own?.fontFamily ? own.fontWeight : classes.includes('font-mono');
  return [
    color ? { color } : undefined,
    keepsOwnFont ? undefined : font,
    style,
    keepsOwnFont ? undefined : { fontWeight: font.fontWeight ?? 'normal' },
  ] satisfies StyleProp<TextStyle>;
}
