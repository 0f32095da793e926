import { CalendarDays, ChevronLeft, ChevronRight } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { addMonths, formatDate, isDateKey } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { type GridDay, MonthGrid } from '@/ui/calendar/MonthGrid';
import { MiravelIconButton } from '@/ui/controls/MiravelIconButton';
import { Touchable } from '@/ui/controls/Touchable';
import { useToday } from '@/ui/lifecycle/useToday';
import { inkOn } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';
import { FieldInput } from '../forms/FieldInput';

/** The date as a text, with a month below it to pick from. The month is always that of the text. */
export function DiaryDateField({ value, onChange }: { value: string; onChange: (text: string) => void }) {
  const { pick, language } = useLanguage();
  const { colors } = useTheme();
  const today = useToday();
  const [showsPicker, setShowsPicker] = useState(false);
  const day = isDateKey(value) ? value : today;

  function renderDay({ key, date, inMonth }: GridDay) {
    if (!inMonth) return null;
    const isChosen = key === value;
    return (
      <Touchable
        accessibilityLabel={key}
        aria-selected={isChosen}
        hitSlop={3}
        className="h-10 items-center justify-center rounded-xl"
        style={isChosen && { backgroundColor: colors.primary }}
        onPress={() => {
          onChange(key);
          setShowsPicker(false);
        }}
      >
        <Label className="font-semibold" style={{ color: isChosen ? inkOn(colors.primary) : colors.textPrimary }}>
          {date.getDate()}
        </Label>
      </Touchable>
    );
  }

  const arrow = (months: number) => ({
    variant: 'ghost' as const,
    haptic: 'none' as const,
    onPress: () => onChange(addMonths(day, months)),
  });

  return (
    <>
      <FieldInput
        label={pick('Diary Date (YYYY-MM-DD)', 'तारीख (YYYY-MM-DD)')}
        placeholder="YYYY-MM-DD"
        value={value}
        onChangeText={onChange}
        rightSlotIcon={CalendarDays}
        rightSlotLabel={pick('Toggle calendar', 'कैलेंडर खोलें')}
        onRightSlotPress={() => setShowsPicker(!showsPicker)}
      />
      {showsPicker && (
        <View className="rounded-2xl border border-border p-1">
          <View className="flex-row items-center">
            <MiravelIconButton {...arrow(-1)} icon={ChevronLeft} accessibilityLabel="Previous month" />
            <Label accessibilityLiveRegion="polite" className="flex-1 text-center font-bold">
              {day === value ? formatDate(day, 'MMMM yyyy', language) : ''}
            </Label>
            <MiravelIconButton {...arrow(1)} icon={ChevronRight} accessibilityLabel="Next month" />
          </View>
          <MonthGrid month={day} gap={0} weekdayRowClassName="hidden" renderDay={renderDay} />
        </View>
      )}
    </>
  );
}
