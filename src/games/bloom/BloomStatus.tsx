import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useAccent } from '@/theme/useAccent';
import { Badge } from '@/ui/display/Badge';
import { MISS_RED, useGameColors } from '../gameColors';
import { type BloomGame, MEMORY_BLOOM_PADS } from './bloomRules';

export function StatusBadge({ game: { isPaused, phase, progress, sequence } }: { game: BloomGame }) {
  const { pick } = useLanguage();
  const repeat = { tone: 'success', label: `${pick('Repeat', 'दोहराएं')} (${progress}/${sequence.length})` };
  const looks = {
    paused: { tone: 'neutral', label: pick('Paused', 'रुका हुआ') },
    watching: { label: pick('Watch Pattern…', 'क्रम देखें…') },
    success: { tone: 'success', variant: 'solid', label: pick('Lovely!', 'बहुत खूब!') },
    mistake: { tone: MISS_RED, variant: 'solid', label: pick('Watch Again…', 'फिर से देखें…') },
    input: repeat,
    completed: repeat,
  } as const;
  return <Badge accessibilityLiveRegion="polite" {...looks[isPaused ? 'paused' : phase]} />;
}

/** A bar for each step of the sequence, in its pad's colour while it is shown and once she has repeated it. */
export function SequenceStrip({ game: { sequence, phase, shown, progress } }: { game: BloomGame }) {
  const { tint } = useAccent();
  const { shade } = useGameColors();
  const bars = sequence.map((pad, step) => {
    const isFilled = phase === 'watching' ? step === shown?.step : step < progress;
    return { step, color: isFilled ? MEMORY_BLOOM_PADS[pad]?.glowColor : tint(shade(0.16, 0.22)) };
  });
  return (
    <View aria-hidden className="flex-row justify-center gap-1.5 px-3">
      {bars.map(({ step, color }) => (
        <View key={step} className="h-1.5 max-w-9 flex-1 rounded-full" style={{ backgroundColor: color }} />
      ))}
    </View>
  );
}
