import { ChevronRight } from 'lucide-react-native';
import { View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { type Tone, useTone } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';

export type Fold = { title: string; summary: string; isOpen: boolean; hasValue: boolean; onToggle: () => void };

export function FoldChevron({ isOpen }: Pick<Fold, 'isOpen'>) {
  const { colors } = useTheme();
  return (
    <View style={{ transform: [{ rotate: isOpen ? '90deg' : '0deg' }] }}>
      <ChevronRight size={18} color={colors.textMuted} />
    </View>
  );
}

export function FoldSummary({ summary, hasValue, tone }: Pick<Fold, 'summary' | 'hasValue'> & { tone?: Tone }) {
  const { colors } = useTheme();
  const { text } = useTone(tone);
  return (
    <Label
      numberOfLines={1}
      className="shrink text-[13px] font-semibold leading-5"
      style={{ color: hasValue ? text : colors.textMuted }}
    >
      {summary}
    </Label>
  );
}

export function renderAccordionRowHeader({ title, summary, isOpen, hasValue, onToggle }: Fold, label: string) {
  return (
    <Touchable
      accessibilityLabel={label}
      accessibilityHint={summary}
      aria-expanded={isOpen}
      className="min-h-[52px] flex-row items-center gap-2"
      onPress={onToggle}
    >
      <Label className="min-w-[45%] flex-1 text-[15px] font-bold leading-6">{title}</Label>
      <FoldSummary summary={summary} hasValue={hasValue} />
      <FoldChevron isOpen={isOpen} />
    </Touchable>
  );
}
