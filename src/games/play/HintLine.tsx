import { Animated } from 'react-native';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTone } from '@/ui/look/tones';
import { OWN_LAYER } from '@/ui/motion/motion';
import { FittedLine } from '@/ui/text/FittedLine';

/** The line above a board; two on a small phone. It keeps its height whatever it says, so that the board stays in place. */
export function HintLine({ text, opacity }: { text: string; opacity: Animated.Value }) {
  const tone = useTone();
  const lines = useResponsiveLayout().isSmallPhone ? 2 : 1;
  return (
    <Animated.View
      style={[OWN_LAYER, { opacity, minHeight: 24 * lines, marginVertical: -4 * lines, justifyContent: 'center' }]}
    >
      <FittedLine
        italic
        numberOfLines={lines}
        className="text-center text-xs font-semibold leading-[18px] web:text-balance"
        textBreakStrategy="balanced"
        style={{ color: tone.text }}
      >
        {text}
      </FittedLine>
    </Animated.View>
  );
}
