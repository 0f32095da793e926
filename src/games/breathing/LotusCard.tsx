import { Flower2, Leaf, Rose, Sparkles } from 'lucide-react-native';
import { useEffect } from 'react';
import { Animated, Easing, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Touchable } from '@/ui/controls/Touchable';
import { Card } from '@/ui/display/Card';
import { useClock, useSeconds } from '@/ui/lifecycle/clock';
import { useTone } from '@/ui/look/tones';
import { EndlessMotion } from '@/ui/motion/EndlessMotion';
import { Haptics } from '@/ui/motion/haptics';
import { timeTo, useMotionValue } from '@/ui/motion/motion';
import { Label } from '@/ui/text/Label';
import { INTERACTIVE_GAME_ASSETS } from '../gameArt';
import { AMBER, useGameColors } from '../gameColors';
import { disc, Picture } from '../play/Stage';
import { type Breathing, type BreathingPattern, type BreathPhase, PHASE_NAMES } from './breathingRules';

const SMALLEST = 0.75;
const BREATH_CURVE = { easing: Easing.inOut(Easing.sin), isInteraction: false };
const TILT = { swings: true, durationMs: 3600, rotateX: [7, -7], perspective: 900 } as const;

const GUIDES = {
  inhale: { en: 'Inhale slowly', hi: 'धीरे से सांस लें' },
  hold: { en: 'Hold and pause', hi: 'सांस रोककर ठहरें' },
  exhale: { en: 'Exhale smoothly', hi: 'आराम से सांस छोड़ें' },
  resting: { en: 'Tap to begin', hi: 'टैप कर शुरू करें' },
};

function motionOf(phase: BreathPhase, scale: Animated.Value, ms: number) {
  if (phase !== 'hold') return timeTo(scale, phase === 'inhale' ? 1.25 : SMALLEST, ms, BREATH_CURVE);
  return Animated.sequence([1.28, 1.24].map((size) => timeTo(scale, size, ms / 2, { isInteraction: false })));
}

type LotusCardProps = Pick<Breathing, 'phase' | 'status'> & { pattern: BreathingPattern; onBegin: () => void };

/** The lotus that grows and shrinks with her breath, also where the phone asks for less motion. */
export function LotusCard({ pattern, phase, status, onBegin }: LotusCardProps) {
  const { pick, language } = useLanguage();
  const { colors } = useTheme();
  const { accent, tint } = useAccent();
  const { text } = useTone();
  const { shade } = useGameColors();
  const scale = useMotionValue(SMALLEST);
  const isRunning = status === 'running';
  const breath = { transform: [{ scale }] };

  useEffect(() => {
    if (status === 'paused') return;
    if (status !== 'running') return scale.setValue(SMALLEST);
    (phase === 'hold' ? Haptics.selection : Haptics.light)();
    const motion = motionOf(phase, scale, pattern[phase] * 1000);
    motion.start();
    return () => motion.stop();
  }, [scale, status, phase, pattern]);

  return (
    <Card
      noSnow
      className="h-[270px] items-center justify-center rounded-3xl p-0"
      style={{ backgroundColor: shade('#FFF5F8', colors.cardSecondary), borderColor: tint(shade(0.16, 0.28)) }}
    >
      <View aria-hidden className="absolute inset-4 justify-between opacity-70">
        <View className="flex-row justify-between">
          <Rose size={18} color={accent} />
          <Sparkles size={18} color={AMBER} />
        </View>
        <View className="flex-row justify-between">
          <Leaf size={18} color="#10B981" />
          <Flower2 size={18} color={accent} />
        </View>
      </View>
      <EndlessMotion {...TILT} style={{ position: 'absolute' }}>
        <Animated.View style={[disc(196), { backgroundColor: shade('#FFE4E6', '#3D1C2A') }, breath]} />
      </EndlessMotion>
      <EndlessMotion {...TILT} rotateY={[-8, 8]} style={{ position: 'absolute' }}>
        <Animated.View style={breath}>
          <EndlessMotion durationMs={24_000} rotate={[0, 360]}>
            <View style={[disc(212), { backgroundColor: '#FAD1DF', borderWidth: 2, borderColor: tint(0.35) }]}>
              <Picture
                source={INTERACTIVE_GAME_ASSETS.lotus}
                accessibilityLabel={pick('Breathing 3D Crystal Lotus', 'सांस लेने वाला कमल')}
              />
            </View>
          </EndlessMotion>
        </Animated.View>
      </EndlessMotion>
      <View
        className="min-w-[104px] items-center rounded-2xl px-3 py-1.5"
        style={{ backgroundColor: shade('rgba(255, 255, 255, 0.9)', 'rgba(24, 16, 28, 0.86)') }}
      >
        <Label className="text-xs font-extrabold tracking-widest" style={{ color: text }}>
          {PHASE_NAMES[phase][language].toUpperCase()}
        </Label>
        {isRunning && <Countdown key={`${pattern.id}:${phase}`} from={pattern[phase]} />}
        <Label accessibilityLiveRegion="polite" className="text-[11px] font-semibold leading-4">
          {GUIDES[isRunning ? phase : 'resting'][language]}
        </Label>
      </View>
      {/* For fingers only: keys and screen readers have the button below. */}
      {!isRunning && (
        <Touchable
          aria-hidden
          accessibilityRole="none"
          tabIndex={-1}
          testID="lotus"
          className="absolute inset-0 rounded-3xl active:bg-black/5"
          onPress={onBegin}
        />
      )}
    </Card>
  );
}

function Countdown({ from }: { from: number }) {
  const seconds = useSeconds(useClock());
  return <Label className="text-2xl font-extrabold leading-7">{`${Math.max(0, from - seconds)}s`}</Label>;
}
