import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { useTone } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';
import { SKY, useGameColors } from '../gameColors';
import { BREATHING_PATTERNS, type BreathingPattern, type BreathPhase, PHASE_NAMES } from './breathingRules';

const PHASES = [
  { id: 'inhale', color: undefined, light: '#FFE4E6', dark: '#3D1C2A' },
  { id: 'hold', color: '#7C3AED', light: '#EDE9FE', dark: '#2E1D3B' },
  { id: 'exhale', color: SKY, light: '#E0F2FE', dark: '#1E2D4A' },
] as const;

export function PhaseStrip({ pattern, phase }: { pattern: BreathingPattern; phase: BreathPhase }) {
  const { language } = useLanguage();
  const { shade, ink } = useGameColors();
  const accent = useTone();
  return (
    <View className="flex-row gap-2">
      {PHASES.map(({ id, color, light, dark }) => {
        const own = color ? ink(color) : accent.text;
        return (
          <View
            key={id}
            accessible
            className="min-h-9 flex-1 flex-row items-center justify-center gap-1.5 rounded-full border"
            style={
              id === phase
                ? { borderColor: own, backgroundColor: shade<string>(light, dark) }
                : { borderColor: 'transparent' }
            }
          >
            <Label className="text-[13px] font-bold" style={{ color: own }}>
              {PHASE_NAMES[id][language]}
            </Label>
            <Label className="text-[13px] font-extrabold">{`${pattern[id]}s`}</Label>
          </View>
        );
      })}
    </View>
  );
}

export function PatternRow({
  chosen,
  onChoose,
}: {
  chosen: BreathingPattern;
  onChoose: (pattern: BreathingPattern) => void;
}) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { strong, soft, text } = useTone();
  return (
    <View accessibilityRole="radiogroup" className="flex-row gap-2">
      {BREATHING_PATTERNS.map((pattern) => {
        const isChosen = pattern === chosen;
        return (
          <Touchable
            key={pattern.id}
            accessibilityRole="radio"
            aria-checked={isChosen}
            className="flex-1 items-center rounded-2xl border py-2"
            style={{ backgroundColor: isChosen ? soft : colors.card, borderColor: isChosen ? strong : colors.border }}
            onPress={() => onChoose(pattern)}
          >
            <Label className="text-[13px] font-bold" style={{ color: isChosen ? text : colors.textPrimary }}>
              {pick(pattern.nameEn, pattern.nameHi)}
            </Label>
            <Label className="text-xs" style={{ color: colors.textSecondary }}>
              {pattern.ratioText}
            </Label>
          </Touchable>
        );
      })}
    </View>
  );
}
