import { COMPACT_MAX_FONT_MULTIPLIER } from '@/theme/responsive';
import { Text, type TextProps } from './Text';

/** Small text in a tight place (a button, a chip, a tile), which grows less with the phone's font size. */
export function Label(props: TextProps) {
  return <Text size="sm" maxFontSizeMultiplier={COMPACT_MAX_FONT_MULTIPLIER} {...props} />;
}
