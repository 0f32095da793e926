import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';

export type Accent = {
  /** The colour of active tabs, buttons, links, spinners and icons. */
  accent: string;
  /** The usual background behind an icon or a chosen chip. */
  soft: string;
  /** The outline of that background. */
  border: string;
  /** The accent at any other opacity. */
  tint: (opacity: number) => string;
};

export function useAccent(): Accent {
  const { colors, isDark } = useTheme();
  const tint = (opacity: number) => hexWithAlpha(colors.primary, opacity);
  // A tint needs more colour to show on a dark surface.
  return { accent: colors.primary, soft: tint(isDark ? 0.2 : 0.12), border: tint(isDark ? 0.4 : 0.28), tint };
}
