/*
 * Draws the small pill that names today's phase. Lateness picks the pill's colours, while phase
 * and lateness together pick the icon and its tint.
 */
import { Egg, Flame, Heart, Moon, Sun } from 'lucide-react-native';
import { View } from 'react-native';
import { isOwnKey } from '@/base/guards';
import type { CyclePrediction } from '@/prediction/types';
import { useTheme } from '@/theme/ThemeProvider';
import { Label } from '@/ui/text/Label';
import { usePhasePalette, useTodayColor } from '../cycleColors';

const ICONS = { menstrual: Heart, follicular: Sun, ovulatory: Egg, luteal: Moon, pms: Moon };

export function PhaseBadge({ prediction }: { prediction: CyclePrediction }) {
  const { isLate, currentPhase, phaseDisplayName } = prediction;
  const { colors, theme } = useTheme();
  const { destructive, destructiveLight, destructiveBorder } = theme.semantics;
  const todayColor = useTodayColor(prediction);
  const { ovulation } = usePhasePalette();
  // A phase without an entry in ICONS would give an undefined component, which React can't render;
  // this test sends it to Flame instead.
  const isKnown = isOwnKey(ICONS, currentPhase);
  const PhaseIcon = isKnown && !isLate ? ICONS[currentPhase] : Flame;
  // An unknown phase that isn't late takes the ovulation stroke, where useTodayColor would have
  // given the primary colour.
  const iconColor = isKnown || isLate ? todayColor : ovulation.stroke;
  // The ink belongs to the label alone, so it's split off and the rest becomes the View's style.
  const { ink, ...pill } = isLate
    ? { backgroundColor: destructiveLight, borderColor: destructiveBorder, ink: destructive }
    : { backgroundColor: colors.badgeBg, borderColor: colors.border, ink: colors.badgeText };

  return (
    <View className="mb-1 max-w-[84%] flex-row items-center gap-1 rounded-full border px-2 py-px" style={pill}>
      <PhaseIcon size={11} color={iconColor} fill={PhaseIcon === Heart ? iconColor : 'none'} />
      <Label numberOfLines={1} className="shrink text-[10px] font-bold leading-4" style={{ color: ink }}>
        {phaseDisplayName}
      </Label>
    </View>
  );
}
