import { useResponsiveLayout } from '@/theme/responsive';
import { ScrollView, type ScrollViewProps } from './ScrollView';

/** A scroll area cuts off what passes its edge, and with it a small chip's wider touch target. */
const TOUCH_ROOM = 4;

type SidewaysRowProps = Omit<ScrollViewProps, 'style' | 'contentContainerStyle'> & { gap?: number; margin?: number };

/** A row that scrolls out over the `margin` of what holds it: the page's, unless another is given. */
export function SidewaysRow({ gap = 8, margin, ...rest }: SidewaysRowProps) {
  const { pageHorizontalPadding } = useResponsiveLayout();
  const side = margin ?? pageHorizontalPadding;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      {...rest}
      style={{ flexGrow: 0, marginHorizontal: -side, marginVertical: -TOUCH_ROOM }}
      contentContainerStyle={{ gap, paddingHorizontal: side, paddingVertical: TOUCH_ROOM }}
    />
  );
}
