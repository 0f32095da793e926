import { Flower, Gamepad2, Heart, Moon, Sparkles, Wind } from 'lucide-react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import type { IconSource } from '@/ui/display/Icon';
import { useLegible } from '@/ui/look/legible';
import type { PetActivity, PetActivityId } from '../activities';

const ICONS: Record<PetActivityId, IconSource> = {
  give_affection: Heart,
  play_together: Gamepad2,
  rest_together: Moon,
  meditation: Flower,
  breathing: Wind,
  wellness_checkin: Sparkles,
};

/** An activity's icon, the ground below it, and its colour for icons and small text. */
export function useActivityLook({ id, accentColor, bgLight }: PetActivity) {
  const { isDark } = useTheme();
  const legible = useLegible();
  return { icon: ICONS[id], ground: isDark ? hexWithAlpha('#FFFFFF', 0.08) : bgLight, ink: legible(accentColor) };
}
