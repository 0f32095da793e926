import { Bell, Fingerprint, Lock, Mail, Vibrate } from 'lucide-react-native';
import { useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { calculateCyclePrediction } from '@/prediction/cyclePrediction';
import { StorageService } from '@/storage/storageService';
import { useStoreReload } from '@/storage/useStoreReload';
import { MiravelCalendar } from '@/ui/calendar/MiravelCalendar';
import { Chip } from '@/ui/controls/Chip';
import { Field } from '@/ui/controls/Field';
import { Switch } from '@/ui/controls/Switch';
import { ToggleRow } from '@/ui/controls/ToggleRow';
import { Card } from '@/ui/display/Card';
import { Divider } from '@/ui/display/Divider';
import { useToday } from '@/ui/lifecycle/useToday';
import { doNothing, Specimen } from './Specimen';

const SYMPTOMS = [
  { en: 'Cramps', hi: 'ऐंठन' },
  { en: 'Headache', hi: 'सिरदर्द' },
  { en: 'Bloating', hi: 'पेट फूलना' },
];

async function loadCycle() {
  const [profile, periodLogs] = await Promise.all([StorageService.getProfile(), StorageService.getPeriodLogs()]);
  return { periodLogs, prediction: calculateCyclePrediction(profile, periodLogs) };
}

export function Forms() {
  const { pick } = useLanguage();
  const today = useToday();
  const cycle = useStoreReload(loadCycle);
  const [symptom, setSymptom] = useState('Cramps');
  const [isOn, setOn] = useState(true);
  const [day, setDay] = useState(today);

  return (
    <>
      <Specimen name="Chip" inRow>
        {SYMPTOMS.map(({ en, hi }) => (
          <Chip key={en} label={pick(en, hi)} selected={symptom === en} onPress={() => setSymptom(en)} />
        ))}
        <Chip selected variant="soft" size="sm" icon={Bell} label={pick('Today', 'आज')} />
        <Chip disabled size="sm" label={pick('Yesterday', 'कल')} />
      </Specimen>
      <Specimen name="Field">
        <Field
          label={pick('Email', 'ईमेल')}
          icon={Mail}
          placeholder="you@example.com"
          hint={pick('Only for signing in.', 'केवल साइन इन के लिए।')}
        />
        <Field
          label={pick('Password', 'पासवर्ड')}
          icon={Lock}
          secureTextEntry
          defaultValue="short"
          error={pick('At least 8 characters.', 'कम से कम 8 अक्षर।')}
        />
        <Field label={pick('Notes', 'नोट्स')} multiline placeholder={pick('How was your day?', 'आपका दिन कैसा रहा?')} />
      </Specimen>
      <Specimen name="ToggleRow, Switch">
        <Card className="gap-0 rounded-3xl py-1.5">
          <ToggleRow
            icon={Bell}
            title={pick('Period reminder', 'पीरियड रिमाइंडर')}
            subtitle={pick('Two days before it is due', 'आने से दो दिन पहले')}
            value={isOn}
            onValueChange={setOn}
          />
          <Divider />
          <ToggleRow
            icon={Vibrate}
            tone="info"
            title={pick('Vibration', 'कंपन')}
            value={!isOn}
            onValueChange={(value) => setOn(!value)}
          />
          <Divider />
          <ToggleRow
            icon={Fingerprint}
            tone="purple"
            title={pick('Fingerprint', 'फिंगरप्रिंट')}
            disabled
            value={false}
            onValueChange={doNothing}
          />
        </Card>
        <Switch accessibilityLabel="Switch" className="self-start" tone="success" value={isOn} onValueChange={setOn} />
      </Specimen>
      <Specimen name="MiravelCalendar">
        <MiravelCalendar selectedDate={day} maxDate={today} onSelectDate={setDay} />
        <MiravelCalendar mode="cycle" {...cycle} selectedDate={day} onSelectDate={setDay} />
      </Specimen>
    </>
  );
}
