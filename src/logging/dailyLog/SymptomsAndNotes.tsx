import { Check } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { SYMPTOMS } from '@/storage/symptoms';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { Field } from '@/ui/controls/Field';
import { PanelCard } from '@/ui/display/PanelCard';
import type { Tone } from '@/ui/look/tones';
import { Animated3DPressCard } from '@/ui/motion/Animated3DPressCard';
import { FittedLine } from '@/ui/text/FittedLine';
import { type DayForm, type FormChange, hasSymptom } from '../shared/dayForm';
import { type Fold, FoldChevron, FoldSummary } from './folding';
import { usePanel } from './Unfolding';

export function SymptomsAndNotes({ form, onEdit }: { form: DayForm; onEdit: (change: FormChange) => void }) {
  const { symptoms, notes } = form;
  const { language, pick } = useLanguage();
  const symptomsPanel = usePanel();
  const notesPanel = usePanel();
  const hasNotes = notes.trim() !== '';

  return (
    <View className="gap-3">
      <View className="flex-row gap-3">
        <FoldCard
          title={pick('Symptoms', 'लक्षण')}
          summary={symptoms.length > 0 ? `${symptoms.length} ${pick('selected', 'चयनित')}` : pick('Add', 'जोड़ें')}
          hasValue={symptoms.length > 0}
          {...symptomsPanel}
        />
        <FoldCard
          title={pick('Notes', 'टिप्पणी')}
          summary={hasNotes ? pick('Added', 'दर्ज') : pick('Add', 'लिखें')}
          hasValue={hasNotes}
          tone="success"
          {...notesPanel}
        />
      </View>
      {symptomsPanel.isOpen && (
        <PanelCard className="flex-row flex-wrap gap-2">
          {SYMPTOMS.map((symptom) => symptom[language]).map((label) => (
            <Chip
              key={label}
              accessibilityRole="checkbox"
              accessibilityLabel={label}
              aria-checked={hasSymptom(form, label)}
              aria-selected={undefined}
              label={label}
              variant="soft"
              selected={hasSymptom(form, label)}
              icon={hasSymptom(form, label) ? Check : undefined}
              onPress={() => onEdit({ symptom: label })}
            />
          ))}
        </PanelCard>
      )}
      {notesPanel.isOpen && (
        <PanelCard>
          <Field
            multiline
            placeholder={pick('Enter notes', 'टिप्पणी लिखें')}
            inputClassName="max-h-44"
            value={notes}
            onChangeText={(typed) => onEdit({ notes: typed })}
          />
        </PanelCard>
      )}
    </View>
  );
}

function FoldCard({ title, isOpen, onToggle, ...summary }: Fold & { tone?: Tone }) {
  const { colors } = useTheme();
  return (
    <Animated3DPressCard
      accessibilityLabel={title}
      accessibilityHint={summary.summary}
      aria-expanded={isOpen}
      containerStyle={{ flex: 1 }}
      onPress={onToggle}
    >
      <PanelCard className="grow flex-row items-center gap-1" style={isOpen && { borderColor: colors.primary }}>
        <View className="flex-1">
          <FittedLine className="text-[15px] font-bold leading-6">{title}</FittedLine>
          <FoldSummary {...summary} />
        </View>
        <FoldChevron isOpen={isOpen} />
      </PanelCard>
    </Animated3DPressCard>
  );
}
