import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { Field } from '@/ui/controls/Field';
import { Icon } from '@/ui/display/Icon';
import { useTone } from '@/ui/look/tones';
import { SidewaysRow } from '@/ui/page/SidewaysRow';
import { FieldLabel } from '@/ui/text/FieldLabel';
import { RadioTile } from '../forms/RadioTile';
import { DIARY_CATEGORIES, DIARY_MOODS } from './catalog';
import { DiaryDateField } from './DiaryDateField';
import type { Draft } from './notes';

const SHEET_MARGIN = 20;

type DiaryFormFieldsProps = {
  draft: Required<Draft>;
  contentPlaceholder: string;
  onChange: (change: Partial<Draft>) => void;
};

export function DiaryFormFields({ draft, contentPlaceholder, onChange }: DiaryFormFieldsProps) {
  const { pick } = useLanguage();
  return (
    <>
      <DiaryDateField value={draft.date} onChange={(date) => onChange({ date })} />
      <View className="gap-1.5">
        <FieldLabel>{pick('Category', 'श्रेणी')}</FieldLabel>
        <SidewaysRow margin={SHEET_MARGIN}>
          {DIARY_CATEGORIES.map(({ id, label, labelHi, icon, color }) => (
            <Chip
              key={id}
              label={pick(label, labelHi)}
              icon={icon}
              tone={color}
              variant="soft"
              selected={id === draft.category}
              onPress={() => onChange({ category: id })}
            />
          ))}
        </SidewaysRow>
      </View>
      <View className="gap-1.5">
        <FieldLabel>{pick('Mood Tag', 'मूड टैग')}</FieldLabel>
        <MoodChoice mood={draft.mood} onChoose={(mood) => onChange({ mood })} />
      </View>
      <Field
        label={pick('Title', 'शीर्षक')}
        placeholder={pick('Enter note title', 'नोट का शीर्षक दर्ज करें')}
        value={draft.title}
        onChangeText={(title) => onChange({ title })}
      />
      <Field
        multiline
        label={pick('Secret Content', 'गोपनीय सामग्री')}
        placeholder={contentPlaceholder}
        inputClassName="max-h-56 min-h-44 leading-6"
        value={draft.content}
        onChangeText={(content) => onChange({ content })}
      />
    </>
  );
}

function MoodChoice({ mood, onChoose }: { mood: string; onChoose: (mood: string) => void }) {
  const { colors } = useTheme();
  const accent = useTone();
  return (
    <View accessibilityRole="radiogroup" className="max-w-sm flex-row flex-wrap justify-between gap-0.5">
      {DIARY_MOODS.map(({ id, label, icon }) => {
        const isChosen = id === mood;
        return (
          <RadioTile
            key={id}
            accessibilityLabel={label}
            isChosen={isChosen}
            className="h-11 w-11 justify-center"
            onPress={() => onChoose(isChosen ? '' : id)}
          >
            <Icon icon={icon} size={20} color={isChosen ? accent.strong : colors.textSecondary} />
          </RadioTile>
        );
      })}
    </View>
  );
}
