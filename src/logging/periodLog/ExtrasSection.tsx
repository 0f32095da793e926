import { ChevronDown, ChevronUp, Sparkles } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { SYMPTOMS } from '@/storage/symptoms';
import { formatLitres } from '@/storage/water';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { Touchable, type TouchableProps } from '@/ui/controls/Touchable';
import { Divider } from '@/ui/display/Divider';
import { Icon } from '@/ui/display/Icon';
import { useTone } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';
import { type DayForm, type FormChange, hasSymptom } from '../shared/dayForm';
import { FormGroup } from '../shared/FormGroup';
import { Measurements } from '../shared/Measurements';
import { hasMeasurements } from '../shared/measured';
import { WaterEntry } from '../shared/WaterEntry';

type ExtrasProps = { extras: DayForm; onEdit: (change: FormChange) => void };

type SectionProps = ExtrasProps & {
  isOpen: boolean;
  onToggle: () => void;
  areMeasurementsOpen: boolean;
  onToggleMeasurements: () => void;
};

export function ExtrasSection({ extras, onEdit, isOpen, onToggle, ...measurements }: SectionProps) {
  const { pick } = useLanguage();
  const accent = useTone();
  const symptomCount = extras.symptoms.length;
  const summary = [
    extras.waterMl > 0 && formatLitres(extras.waterMl),
    symptomCount > 0 && `${symptomCount} ${pick('sym', 'लक्षण')}`,
    hasMeasurements(extras) && pick('Body', 'माप'),
  ].filter(Boolean);

  return (
    <View className="gap-3">
      <FoldRow isOpen={isOpen} className="rounded-2xl px-3" style={{ backgroundColor: accent.soft }} onPress={onToggle}>
        <Sparkles size={16} color={accent.strong} />
        <View className="flex-1 flex-row flex-wrap items-center justify-between gap-x-2 py-1.5">
          <Label className="shrink text-[13px] font-bold">{pick('Water, Symptoms & More', 'पानी, लक्षण और अन्य')}</Label>
          {summary.length > 0 && <AccentNote>{summary.join(' · ')}</AccentNote>}
        </View>
      </FoldRow>
      {isOpen && (
        <>
          <WaterEntry waterMl={extras.waterMl} onChange={(waterMl) => onEdit({ waterMl })} />
          <Symptoms extras={extras} onEdit={onEdit} />
          <View>
            <Divider />
            <FoldRow isOpen={measurements.areMeasurementsOpen} onPress={measurements.onToggleMeasurements}>
              <Label className="flex-1 text-[13px] font-bold">{pick('Body & Sleep', 'वजन, तापमान व नींद')}</Label>
            </FoldRow>
            {measurements.areMeasurementsOpen && <Measurements extras={extras} onEdit={onEdit} />}
          </View>
        </>
      )}
    </View>
  );
}

type FoldRowProps = TouchableProps & { isOpen: boolean; children: ReactNode };

function FoldRow({ isOpen, className = '', children, ...rest }: FoldRowProps) {
  const { colors } = useTheme();
  return (
    <Touchable aria-expanded={isOpen} className={`min-h-11 flex-row items-center gap-2 ${className}`} {...rest}>
      {children}
      <Icon icon={isOpen ? ChevronUp : ChevronDown} size={18} color={colors.textSecondary} />
    </Touchable>
  );
}

function AccentNote({ children }: { children: string }) {
  const { text } = useTone();
  return (
    <Label className="text-xs font-semibold leading-[18px]" style={{ color: text }}>
      {children}
    </Label>
  );
}

function Symptoms({ extras, onEdit }: ExtrasProps) {
  const { language, pick } = useLanguage();
  const { symptoms } = extras;

  return (
    <FormGroup
      label={pick('Symptoms', 'लक्षण')}
      aside={symptoms.length > 0 && <AccentNote>{`${symptoms.length} ${pick('selected', 'चयनित')}`}</AccentNote>}
    >
      <View className="flex-row flex-wrap gap-2">
        {SYMPTOMS.map((symptom) => symptom[language]).map((label) => (
          <Chip
            key={label}
            size="sm"
            label={label}
            selected={hasSymptom(extras, label)}
            onPress={() => onEdit({ symptom: label })}
          />
        ))}
      </View>
    </FormGroup>
  );
}
