import { ChevronDown, CircleCheck } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { cn } from '@/ui/look/cn';
import { useTone } from '@/ui/look/tones';
import { SheetFrame } from '@/ui/overlays/SheetFrame';
import { FieldLabel } from '@/ui/text/FieldLabel';
import { Text } from '@/ui/text/Text';
import { RadioTile } from '../forms/RadioTile';
import { SECURITY_QUESTIONS } from '../passwords/passwordRules';

const ROW = 'min-h-12 flex-row items-center gap-2.5 rounded-2xl border px-3.5 py-2.5';

/** The chosen question in a row, which opens the list of all five. */
export function QuestionChoice({ question, onChoose }: { question: string; onChoose: (question: string) => void }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const accent = useTone();
  const [isOpen, setOpen] = useState(false);

  function choose(chosen: string) {
    onChoose(chosen);
    setOpen(false);
  }

  return (
    <View className="gap-1.5">
      <FieldLabel>{pick('Question', 'प्रश्न')}</FieldLabel>
      <Touchable
        accessibilityLabel={pick('Select security question', 'सुरक्षा प्रश्न चुनें')}
        accessibilityHint={question}
        className={ROW}
        style={{ backgroundColor: colors.inputBg, borderColor: colors.border }}
        onPress={() => setOpen(true)}
      >
        <Text className="flex-1 text-sm font-medium">{question}</Text>
        <ChevronDown size={18} color={colors.textMuted} />
      </Touchable>
      <SheetFrame visible={isOpen} onClose={() => setOpen(false)} title={pick('Select Question', 'सुरक्षा प्रश्न चुनें')}>
        <View accessibilityRole="radiogroup" className="gap-2">
          {SECURITY_QUESTIONS.map((one) => {
            const isChosen = one === question;
            return (
              <RadioTile key={one} isChosen={isChosen} className={ROW} onPress={() => choose(one)}>
                <Text className={cn('flex-1 text-sm', isChosen ? 'font-bold' : 'font-medium')}>{one}</Text>
                {isChosen && <CircleCheck size={20} color={accent.strong} />}
              </RadioTile>
            );
          })}
        </View>
      </SheetFrame>
    </View>
  );
}
