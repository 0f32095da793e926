/*
 * Turns a cycle prediction and the current theme into colours: a tone name for lateness, the phase
 * palette for light or dark, and one colour for today.
 */
import type { CyclePrediction, LateSeverity } from '@/prediction/types';
import { useTheme } from '@/theme/ThemeProvider';
import { getCyclePhasePalette } from '@/theme/themes';

export const lateTone = (severity: LateSeverity) => (severity === 'high' ? 'destructive' : 'warning');

export const usePhasePalette = () => getCyclePhasePalette(useTheme().isDark);

/** The colour of where she stands today: that of the ring's marker. */
export function useTodayColor({ isLate, currentPhase }: Pick<CyclePrediction, 'isLate' | 'currentPhase'>): string {
  const { colors, theme } = useTheme();
  const { period, ovulation, pms } = usePhasePalette();
  // Lateness outranks the phase: a late day in 'luteal' takes the destructive colour, not the PMS
  // stroke.
  if (isLate) return theme.semantics.destructive;
  if (currentPhase === 'menstrual') return period.stroke;
  if (currentPhase === 'ovulatory') return ovulation.stroke;
  return currentPhase === 'pms' || currentPhase === 'luteal' ? pms.stroke : colors.primary;
}
