import { Minus, Plus } from 'lucide-react-native';
import { View } from 'react-native';
import { clamp } from '@/base/rounding';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { useTypography } from '@/theme/typography';
import { Chip } from '@/ui/controls/Chip';
import { Field } from '@/ui/controls/Field';
import { MiravelIconButton } from '@/ui/controls/MiravelIconButton';
import { Text } from '@/ui/text/Text';
import { EditorSheet } from '../EditorSheet';
import { FormGroup } from '../shared/FormGroup';
import type { FieldEditor } from '../useFieldEditor';
import { LENGTHS, type Length, MAX_DAYS, MIN_DAYS } from './lengths';

type LengthEditorProps = { editor: FieldEditor; length: Length; storedDays: number; onSave: (days: number) => void };

export function LengthEditor({ editor, length, storedDays, onSave }: LengthEditorProps) {
  const { t, language, pick } = useLanguage();
  const { theme } = useTheme();
  const { isSmallPhone } = useResponsiveLayout();
  const { font } = useTypography();
  const { title, icon, tone, quickPicks } = LENGTHS[length];
  const days = Number(editor.text);

  const step = (by: number) => editor.type(String(clamp((editor.text ? days : storedDays) + by, MIN_DAYS, MAX_DAYS)));

  function save() {
    if (days >= MIN_DAYS && days <= MAX_DAYS) onSave(days);
    else editor.refuse(pick('Enter a value between 1 and 100 days.', '1 से 100 दिनों के बीच संख्या दर्ज करें।'));
  }

  return (
    <EditorSheet editor={editor} title={title[language]} icon={icon} tone={tone} onConfirm={save}>
      <View className="flex-row items-center justify-center gap-4">
        <MiravelIconButton
          icon={Minus}
          variant="soft"
          size="lg"
          accessibilityLabel={pick('Decrease', 'कम करें')}
          onPress={() => step(-1)}
        />
        <Field
          accessibilityLabel={title[language]}
          keyboardType="number-pad"
          maxLength={3}
          selectTextOnFocus
          isInvalid={Boolean(editor.refusal)}
          className="w-32"
          inputClassName="min-h-16 text-center text-[30px]"
          style={font('extrabold')}
          value={editor.text}
          onChangeText={(typed) => editor.type(typed.replace(/\D/g, ''))}
          onSubmitEditing={save}
        />
        <MiravelIconButton
          icon={Plus}
          variant="soft"
          size="lg"
          accessibilityLabel={pick('Increase', 'बढ़ाएँ')}
          onPress={() => step(1)}
        />
      </View>
      {editor.refusal ? (
        <Text role="alert" className="text-center text-[13px] leading-5" style={{ color: theme.semantics.destructive }}>
          {editor.refusal}
        </Text>
      ) : null}
      <FormGroup label={pick('Quick select', 'त्वरित चयन')}>
        <View className="flex-row flex-wrap gap-1.5">
          {quickPicks.map((quick) => (
            <Chip
              key={quick}
              label={`${quick} ${t('days')}`}
              selected={quick === days}
              className={isSmallPhone ? 'grow basis-1/4 px-1.5' : 'grow px-1.5'}
              onPress={() => editor.type(String(quick))}
            />
          ))}
        </View>
      </FormGroup>
    </EditorSheet>
  );
}
