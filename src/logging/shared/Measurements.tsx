import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Field } from '@/ui/controls/Field';
import { isRefused, type Measured } from './measured';

const MEASUREMENTS = [
  { name: 'weight', en: ['Weight (kg)', 'Enter kg'], hi: ['वजन (किग्रा)', 'किग्रा'] },
  { name: 'temperature', en: ['Temp (°C)', 'Enter °C'], hi: ['तापमान (°C)', '°C'] },
  { name: 'sleep', en: ['Sleep (hrs)', 'Enter hrs'], hi: ['नींद (घंटे)', 'घंटे'] },
] as const;

export function Measurements({ extras, onEdit }: { extras: Measured; onEdit: (edits: Partial<Measured>) => void }) {
  const { language } = useLanguage();
  return (
    <View className="flex-row flex-wrap items-end gap-2">
      {MEASUREMENTS.map((measurement) => {
        const [label, placeholder] = measurement[language];
        return (
          <Field
            key={measurement.name}
            label={label}
            placeholder={placeholder}
            keyboardType="decimal-pad"
            className="grow basis-[100px]"
            isInvalid={isRefused(measurement.name, extras[measurement.name])}
            value={extras[measurement.name]}
            onChangeText={(typed) => onEdit({ [measurement.name]: typed })}
          />
        );
      })}
    </View>
  );
}
