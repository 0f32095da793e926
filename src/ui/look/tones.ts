import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import { legible } from './legible';

type NamedTone = 'accent' | 'success' | 'warning' | 'destructive' | 'info' | 'purple' | 'neutral';

/** A colour family of the theme, or any "#RRGGBB" colour from which one is mixed. */
export type Tone = NamedTone | (string & {});

type ToneColors = {
  /** Icons and fills. */
  strong: string;
  /** A tinted surface, with its outline and the text on it. */
  soft: string;
  border: string;
  text: string;
};

const STATUS_TONES = ['success', 'warning', 'destructive', 'info', 'purple', 'neutral'] as const;

export function useTone(tone: Tone = 'accent'): ToneColors {
  const { colors, isDark, theme } = useTheme();
  const status = STATUS_TONES.find((name) => name === tone);
  if (status) {
    const { semantics } = theme;
    const strong = semantics[status];
    return {
      strong,
      soft: semantics[`${status}Light`],
      border: semantics[`${status}Border`],
      text: legible(strong, isDark),
    };
  }
  const strong = tone === 'accent' ? colors.primary : tone;
  // Orange and violet are too pale for small text on their own tint.
  const accentText = isDark ? colors.badgeText : colors.primaryDark;
  return {
    strong,
    soft: hexWithAlpha(strong, isDark ? 0.2 : 0.12),
    border: hexWithAlpha(strong, isDark ? 0.4 : 0.25),
    text: legible(strong === colors.primary ? accentText : strong, isDark),
  };
}

/** The colour of text on a filled "#RRGGBB" surface: white, except on pale ones such as a dark theme's amber and mint. */
export function inkOn(fill: string): string {
  const channel = (at: number) => Number.parseInt(fill.slice(at, at + 2), 16);
  const brightness = 0.2126 * channel(1) + 0.7152 * channel(3) + 0.0722 * channel(5);
  return brightness > 165 ? '#1C1C1E' : '#FFFFFF';
}
