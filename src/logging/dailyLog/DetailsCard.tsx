import { Cloud, Feather, Heart, HeartOff, ShieldCheck, Star, Sun, Waves } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { Divider } from '@/ui/display/Divider';
import { PanelCard } from '@/ui/display/PanelCard';
import { Label } from '@/ui/text/Label';
import { type DayForm, type FormChange, hasIntimacy, type Intimacy } from '../shared/dayForm';
import { Measurements } from '../shared/Measurements';
import { hasMeasurements } from '../shared/measured';
import { ChoiceTile } from './ChoiceTile';
import { renderAccordionRowHeader } from './folding';
import { usePanel } from './Unfolding';

const MUCUS = [
  { value: 'dry', color: '#D97706', icon: Sun, en: 'Dry', hi: 'सूखा' },
  { value: 'sticky', color: '#059669', icon: Feather, en: 'Sticky', hi: 'चिपचिपा' },
  { value: 'creamy', color: '#DB2777', icon: Cloud, en: 'Creamy', hi: 'मलाईदार' },
  { value: 'watery', color: '#0284C7', icon: Waves, en: 'Watery', hi: 'पानी जैसा' },
  { value: 'egg_white', color: '#CA8A04', icon: Star, en: 'Egg White', hi: 'अंडे की सफेदी' },
] as const;

const UNITS = [
  ['weight', 'kg'],
  ['temperature', '°C'],
  ['sleep', 'h'],
] as const;

const CONDOM_COLOR = '#D97706';
const ORGASM_COLOR = '#A855F7';
const MAX_COUNT = 4;

type DetailsProps = { form: DayForm; onEdit: (change: FormChange) => void };

export function DetailsCard({ form, onEdit }: DetailsProps) {
  const { language, pick } = useLanguage();
  const measured = UNITS.filter(([name]) => form[name].trim()).map(([name, unit]) => `${form[name].trim()} ${unit}`);

  return (
    <PanelCard className="gap-0 py-1">
      <DetailRow
        title={pick('Body & Sleep', 'शरीर व नींद')}
        label="Body and Sleep Metrics"
        summary={measured.join(' · ')}
        hasValue={hasMeasurements(form)}
      >
        <Measurements extras={form} onEdit={onEdit} />
      </DetailRow>
      <Divider />
      <DetailRow
        title={pick('Cervical Mucus', 'योनि स्राव (सर्वाइकल म्यूकस)')}
        label="Cervical Mucus"
        summary={MUCUS.find(({ value }) => value === form.cervicalMucus)?.[language]}
        hasValue={form.cervicalMucus !== null}
      >
        <MucusChoice form={form} onEdit={onEdit} />
      </DetailRow>
      <Divider />
      <DetailRow
        title={pick('Intimate', 'यौन स्वास्थ्य')}
        label="Intimate Health"
        summary={hasIntimacy(form) ? pick('Logged', 'दर्ज') : undefined}
        hasValue={hasIntimacy(form)}
      >
        <IntimacyChoice form={form} onEdit={onEdit} />
      </DetailRow>
    </PanelCard>
  );
}

type DetailRowProps = { title: string; label: string; summary?: string; hasValue: boolean; children: ReactNode };

function DetailRow({ title, label, summary, hasValue, children }: DetailRowProps) {
  const { pick } = useLanguage();
  const { isOpen, onToggle } = usePanel();
  return (
    <View>
      {renderAccordionRowHeader({ title, summary: summary || pick('Add', 'जोड़ें'), isOpen, hasValue, onToggle }, label)}
      {isOpen && <View className="pb-4">{children}</View>}
    </View>
  );
}

function MucusChoice({ form: { cervicalMucus: chosen }, onEdit }: DetailsProps) {
  const { language } = useLanguage();
  return (
    <View className="flex-row flex-wrap gap-2">
      {MUCUS.map(({ value, color, icon: Sign, ...labels }) => (
        <Chip
          key={value}
          accessibilityLabel={labels[language]}
          label={labels[language]}
          icon={<Sign size={16} color={color} />}
          tone={color}
          variant="soft"
          selected={value === chosen}
          onPress={() => onEdit({ cervicalMucus: value === chosen ? null : value })}
        />
      ))}
    </View>
  );
}

function IntimacyChoice({ form: { option, hasOrgasm, count }, onEdit }: DetailsProps) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const times = pick('Times', 'बार');
  const choice = (value: Intimacy['option']) => ({
    isOn: option === value,
    onPress: () => onEdit({ option: option === value ? 'none' : value }),
  });

  return (
    <View className="flex-row flex-wrap gap-1.5">
      <ChoiceTile label={pick('None', 'नहीं')} icon={HeartOff} {...choice('dont_have')} />
      <ChoiceTile label={pick('Condom', 'कंडोम')} icon={ShieldCheck} tone={CONDOM_COLOR} {...choice('condom')} />
      <ChoiceTile
        label={pick('Orgasm', 'ऑर्गेज़्म')}
        icon={hasOrgasm ? <Heart size={19} color={ORGASM_COLOR} fill={ORGASM_COLOR} /> : Heart}
        tone={ORGASM_COLOR}
        isOn={hasOrgasm}
        onPress={() => onEdit({ hasOrgasm: !hasOrgasm })}
      />
      <ChoiceTile
        accessibilityRole="button"
        accessibilityLabel={`${count} ${times}`}
        purpose="times"
        label={times}
        icon={
          <Label
            className="text-base font-extrabold leading-5"
            style={{ color: count > 0 ? colors.primary : colors.textSecondary }}
          >
            {count}
          </Label>
        }
        isOn={count > 0}
        onPress={() => onEdit({ count: (count + 1) % (MAX_COUNT + 1) })}
      />
    </View>
  );
}
