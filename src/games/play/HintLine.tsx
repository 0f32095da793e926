import { Animated } from 'react-native';
import { useTone } from '@/ui/look/tones';
import { FittedLine } from '@/ui/text/FittedLine';

/** The one line above a board. It keeps its height whatever it says, so that the board stays in place. */
export function HintLine({ text, opacity }: { text: string; opacity: Animated.Value }) {
  const tone = useTone();
  return (
    <Animated.View style={{ opacity, height: 24, marginVertical: -4, justifyContent: 'center' }}>
      <FittedLine italic className="text-center text-xs font-semibold leading-[18px]" style={{ color: tone.text }}>
        {text}
      </FittedLine>
    </Animated.View>
  );
}
