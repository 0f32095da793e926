/*
 * Lets her enter a birth date as one text or, in a panel that opens below it, as year, month and
 * day. The text belongs to the parent and travels through `value` and `onChange`; the panel keeps
 * its own three strings, read from the text at the moment it opens. Each key typed in the panel is
 * written back to the text at once.
 */
import { CalendarDays } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { FieldInput } from '@/security/forms/FieldInput';
import { Button } from '@/ui/controls/Button';
import { type DateParts, datePartsOf, dateTextOf } from './profileRules';

/**
 * The length of each placeholder is also the longest input its field takes: four digits for the
 * year, two for month and day. The order of the entries is the order on screen.
 */
const PARTS = [
  { part: 'year', placeholder: 'YYYY', en: 'Year', hi: 'वर्ष' },
  { part: 'month', placeholder: 'MM', en: 'Month', hi: 'माह' },
  { part: 'day', placeholder: 'DD', en: 'Day', hi: 'दिन' },
] as const;

type BirthDateFieldProps = { value: string; error?: string; onChange: (text: string) => void };

/** The date as one text, or by its three numbers in a panel below. */
export function BirthDateField({ value, error, onChange }: BirthDateFieldProps) {
  const { pick } = useLanguage();
  // Undefined means the panel is closed; an object, even one with empty parts, keeps it open.
  const [panel, setPanel] = useState<DateParts>();

  /** The field above follows at once, so that "Save" stores what stands in the panel. */
  function typePart(parts: DateParts) {
    const { year, month, day } = parts;
    // With all three parts filled, 1998, 5 and 15 become 1998-05-15. Until then the filled ones
    // are joined as they are, so 1998 and 5 give 1998-5, which leaves the parent something to
    // check.
    onChange(year && month && day ? dateTextOf(parts) : [year, month, day].filter(Boolean).join('-'));
    // The panel keeps the digits as typed instead of reading them back from the text, so a 5
    // doesn't turn into 05 under her cursor.
    setPanel(parts);
  }

  function applyDateFromSheet(parts: DateParts) {
    onChange(dateTextOf(parts));
    setPanel(undefined);
  }

  return (
    <>
      <FieldInput
        label={pick('Birth Date (YYYY-MM-DD)', 'जन्म तिथि (YYYY-MM-DD)')}
        placeholder="YYYY-MM-DD"
        value={value}
        error={error}
        onChangeText={onChange}
        rightSlotIcon={CalendarDays}
        rightSlotLabel={pick('Select date', 'जन्म तिथि चुनें')}
        onRightSlotPress={() => setPanel(panel ? undefined : datePartsOf(value))}
      />
      {panel && (
        <View className="gap-3 rounded-2xl border border-border p-3">
          <View className="flex-row gap-2">
            {PARTS.map(({ part, placeholder, en, hi }) => (
              <FieldInput
                key={part}
                className="flex-1"
                label={pick(en, hi)}
                placeholder={placeholder}
                keyboardType="number-pad"
                // The panel may open below the edge of the sheet; the focus brings it into sight.
                autoFocus={part === 'year'}
                maxLength={placeholder.length}
                value={panel[part]}
                onChangeText={(text) => typePart({ ...panel, [part]: text })}
              />
            ))}
          </View>
          <Button
            label={pick('Apply Date', 'तिथि लागू करें')}
            variant="outline"
            size="sm"
            onPress={() => applyDateFromSheet(panel)}
          />
        </View>
      )}
    </>
  );
}
