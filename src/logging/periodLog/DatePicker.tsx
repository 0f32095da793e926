import { ChevronLeft, ChevronRight } from 'lucide-react-native';
import { useEffect, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { addMonths, type DateKey, formatDate, isDateKey, SHORT_WEEKDAY_NAMES } from '@/base/dates';
import { clamp } from '@/base/rounding';
import { useLogPalette } from '@/cycle/useLogPalette';
import { useLanguage } from '@/i18n/LanguageProvider';
import { page } from '@/platform/page';
import { isPeriodDayDisabled } from '@/storage/periodDates';
import type { PeriodLog } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { PICKER_WEEKDAYS } from '@/ui/calendar/MiravelCalendar';
import { type GridDay, MonthGrid } from '@/ui/calendar/MonthGrid';
import { Chip } from '@/ui/controls/Chip';
import { MiravelIconButton } from '@/ui/controls/MiravelIconButton';
import { Touchable } from '@/ui/controls/Touchable';
import { useToday } from '@/ui/lifecycle/useToday';
import { dialogBodyHeight } from '@/ui/overlays/sheet/layout';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { RecentDayChips } from './DateCards';
import type { DateTarget } from './entry';

/** The date being chosen. Only the end's selection can be empty. */
export type Picking = { target: DateTarget; selection: DateKey };

type DatePickerProps = {
  picking: Picking;
  onChange: (picking: Picking) => void;
  start: DateKey;
  periods: readonly PeriodLog[];
  /** The period in the sheet, whose own days stay free. */
  periodId: string;
};

const WEEKDAYS = { en: SHORT_WEEKDAY_NAMES.en, hi: PICKER_WEEKDAYS.hi };
/** The chips, the month's name, the weekdays and the margins. */
const HEIGHT_AROUND_DAYS = 138;
const WEEKDAY_ROW_HEIGHT = 28;
const ARROW = { variant: 'ghost', haptic: 'light' } as const;

export function DatePicker({ picking: { target, selection }, onChange, start, periods, periodId }: DatePickerProps) {
  const { language, pick } = useLanguage();
  const today = useToday();
  const [month, setMonth] = useState(isDateKey(selection) ? selection : today);
  const { height } = useWindowDimensions();
  const dayHeight = clamp(Math.floor((dialogBodyHeight(height) - HEIGHT_AROUND_DAYS) / 6), 36, 44);
  const select = (date: DateKey) => onChange({ target, selection: date });

  // It takes the place of the date that opened it, and a keyboard would go on behind the days.
  const place = useRef<View>(null);
  useEffect(() => page.focusOn(place.current), []);

  function jumpTo(date: DateKey) {
    select(date);
    setMonth(date);
  }

  const renderDay = (day: GridDay) => (
    <PickerDay
      day={day}
      height={dayHeight}
      isSelected={day.key === selection}
      isToday={day.key === today}
      isTaken={target !== 'day' && isPeriodDayDisabled(day.key, target, start, periods, periodId)}
      onSelect={select}
    />
  );

  return (
    <View ref={place} className="gap-1">
      <View className="flex-row flex-wrap justify-center gap-2">
        <RecentDayChips selection={selection} onSelect={jumpTo} />
        {target === 'end' && <Chip size="sm" label={pick('Clear', 'खाली करें')} onPress={() => select('')} />}
      </View>
      <View className="flex-row items-center justify-between">
        <MiravelIconButton
          {...ARROW}
          icon={ChevronLeft}
          accessibilityLabel="Previous month"
          onPress={() => setMonth(addMonths(month, -1))}
        />
        <Heading size="sm" accessibilityLiveRegion="polite">
          {formatDate(month, 'MMMM yyyy', language)}
        </Heading>
        <MiravelIconButton
          {...ARROW}
          icon={ChevronRight}
          accessibilityLabel="Next month"
          onPress={() => setMonth(addMonths(month, 1))}
        />
      </View>
      {/* Room for six weeks: the sheet grows upwards, and would move the arrows away from under her finger. */}
      <View style={{ minHeight: WEEKDAY_ROW_HEIGHT + 6 * dayHeight }}>
        <MonthGrid month={month} gap={0} weekdays={WEEKDAYS[language]} renderDay={renderDay} />
      </View>
    </View>
  );
}

type PickerDayProps = {
  day: GridDay;
  height: number;
  isSelected: boolean;
  isToday: boolean;
  /** The day can't belong to this period. */
  isTaken: boolean;
  onSelect: (date: DateKey) => void;
};

function PickerDay({ day, height, isSelected, isToday, isTaken, onSelect }: PickerDayProps) {
  const { colors, isDark } = useTheme();
  const { period } = useLogPalette();

  function numberLook() {
    if (isSelected) return { color: '#FFFFFF', fontWeight: '800' } as const;
    const fontWeight = isToday ? '700' : '500';
    if (!day.inMonth) return { color: isDark ? '#4B5563' : '#D1D5DB', fontWeight } as const;
    return { color: isTaken ? colors.textMuted : colors.textPrimary, opacity: isTaken ? 0.35 : 1, fontWeight } as const;
  }

  return (
    <Touchable
      accessibilityLabel={day.key}
      aria-selected={isSelected}
      disabled={isTaken || !day.inMonth}
      className="items-center justify-center"
      style={{ height }}
      onPress={() => onSelect(day.key)}
    >
      <View
        className="h-9 w-9 items-center justify-center rounded-full"
        style={{
          backgroundColor: isSelected ? period.stroke : 'transparent',
          borderColor: period.stroke,
          borderWidth: isToday && !isSelected ? 1.5 : 0,
        }}
      >
        <Label style={numberLook()}>{day.date.getDate()}</Label>
      </View>
    </Touchable>
  );
}
