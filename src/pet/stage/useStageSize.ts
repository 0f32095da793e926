import { clamp } from '@/base/rounding';
import { useResponsiveLayout } from '@/theme/responsive';

/** The side of her square, and the height of the stage around it. */
export function useStageSize() {
  const side = clamp(useResponsiveLayout().width - 64, 176, 248);
  return { side, height: side + 58 };
}
