/*
 * Lays out short figures, each a value above its label, side by side on a tinted strip. The strip
 * sets no widths: every Figure takes flex-1, so three of them get a third each.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { type Tone, useTone } from '@/ui/look/tones';
import { FittedLine } from '@/ui/text/FittedLine';

/** A row that a few figures share equally. */
export function FigureStrip({ children }: { children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <View className="flex-row rounded-2xl" style={{ backgroundColor: colors.cardSecondary }}>
      {children}
    </View>
  );
}

export function Figure({ value, label, tone }: { value: string | number; label: string; tone?: Tone }) {
  const { colors } = useTheme();
  // Called even without a tone, since hooks must run on every render; its colour is used only when
  // a tone is given.
  const { text } = useTone(tone);
  return (
    <View className="flex-1 py-3">
      <FittedLine
        className="px-1 text-center text-base font-extrabold"
        style={{ color: tone ? text : colors.textPrimary }}
      >
        {String(value)}
      </FittedLine>
      <FittedLine
        className="px-1 text-center text-xs font-medium leading-[18px]"
        style={{ color: colors.textSecondary }}
      >
        {label}
      </FittedLine>
    </View>
  );
}
