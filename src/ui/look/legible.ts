import { sum } from '@/base/numbers';
import { useTheme } from '@/theme/ThemeProvider';

const CHANNEL_WEIGHTS = [0.2126, 0.7152, 0.0722];
/** The luminances at which text stands 4.5:1 on a lightly tinted card. */
const LIGHTEST_ON_LIGHT = 0.135;
const DARKEST_ON_DARK = 0.36;
const STEP = 0.04;

const linear = (share: number) => (share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4);
const luminanceOf = (channels: number[]) =>
  sum(channels.map((value, index) => linear(value / 255) * (CHANNEL_WEIGHTS[index] ?? 0)));

/** Gives a "#RRGGBB" colour as small text: deepened in a light theme and paled in a dark one, no more than it takes. */
export function legible(color: string, isDark: boolean): string {
  if (!/^#[0-9a-f]{6}$/i.test(color)) return color;
  let channels = [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));
  const isFaint = () => (isDark ? luminanceOf(channels) < DARKEST_ON_DARK : luminanceOf(channels) > LIGHTEST_ON_LIGHT);
  while (isFaint()) channels = channels.map((value) => value + ((isDark ? 255 : 0) - value) * STEP);
  return `#${channels.map((value) => Math.round(value).toString(16).padStart(2, '0')).join('')}`;
}

export function useLegible(): (color: string) => string {
  const { isDark } = useTheme();
  return (color) => legible(color, isDark);
}
