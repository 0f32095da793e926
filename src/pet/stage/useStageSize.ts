import { clamp } from '@/base/rounding';
import { useResponsiveLayout } from '@/theme/responsive';

const HINT_LINE_HEIGHT = 18;
/** Above her square: room for her bubble, for her highest hop below it, and for the hearts that rise. */
export const HEADROOM = 52;

/** The side of her square, and the height of the stage around it. On a small phone the hint takes a second line. */
export function useStageSize() {
  const { width, isSmallPhone } = useResponsiveLayout();
  const side = clamp(width - 64, 176, 248);
  const hintLines = isSmallPhone ? 2 : 1;
  return { side, hintLines, height: HEADROOM + side + 24 + hintLines * HINT_LINE_HEIGHT };
}
