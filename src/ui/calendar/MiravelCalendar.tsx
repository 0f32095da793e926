/*
 * Draws a month of tappable days under a bar that changes the month, with an optional legend for
 * the cycle. The shown month comes from the caller when `currentMonth` is given and from the
 * calendar's own state otherwise. Arrows and both choice dialogs lead to one handler that takes a
 * number of months, so all three ways of moving follow the same path. The selected day is never
 * stored here: a tap goes out through `onSelectDate` and comes back as `selectedDate`.
 */
import { ChevronDown, ChevronLeft, ChevronRight } from 'lucide-react-native';
import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { addMonths, type DateKey, formatDate, isDateKey, MONTH_NAMES, parseDateKey } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { getDayStatusType } from '@/prediction/dayStatus';
import type { CyclePrediction } from '@/prediction/types';
import type { PeriodLog } from '@/storage/types';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { MiravelIconButton } from '../controls/MiravelIconButton';
import { Touchable } from '../controls/Touchable';
import { Legend } from '../display/Legend';
import { useToday } from '../lifecycle/useToday';
import { cn } from '../look/cn';
import { Box } from '../page/Box';
import { Label } from '../text/Label';
import { ChoiceDialog } from './ChoiceDialog';
import { DayCell } from './DayCell';
import { type GridDay, MonthGrid } from './MonthGrid';

/**
 * Sunday first and seven to a language, because MonthGrid matches the heads to its columns by
 * position alone.
 */
export const PICKER_WEEKDAYS = {
  en: ['Su', 'Mo', 'Tu', 'We', 'Th', 'Fr', 'Sa'],
  hi: ['रवि', 'सोम', 'मंग', 'बुध', 'गुरु', 'शुक्र', 'शनि'],
};

/**
 * These colours are tied to those in DayCell's STATUS_LOOKS only by hand, so a change in one place
 * needs the same change in the other.
 */
const LEGEND = [
  { color: '#E11D48', en: 'Logged Period', hi: 'पीरियड (दर्ज)' },
  { color: '#DB2777CC', en: 'Predicted', hi: 'अनुमानित' },
  { color: '#F59E0B', en: 'Ovulation', hi: 'ओव्यूलेशन' },
  { color: '#CA8A04', en: 'Fertile', hi: 'उर्वरता' },
];

const EARLIEST_YEAR = 1940;
const YEARS_AHEAD = 10;

type CalendarProps = {
  /** "cycle" paints each day by its place in the cycle. */
  mode?: 'picker' | 'cycle';
  /**
   * Marks a day only if it is exactly that day's key. A later change moves the mark but doesn't
   * turn the calendar to another month.
   */
  selectedDate?: DateKey;
  /** A day of the month that shows first while none is selected; today when absent. */
  opensOn?: DateKey;
  onSelectDate: (key: DateKey, date: Date) => void;
  /** With these two the caller keeps the shown month. */
  currentMonth?: Date;
  /**
   * Give it together with `currentMonth`. Once it is present, moves go to it alone and the
   * calendar's own month stays where it is.
   */
  onMonthChange?: (month: Date) => void;
  /**
   * The earliest day that can be tapped, itself included. Keys are compared as text, which follows
   * the calendar because year, month and day stand in that order with leading zeros.
   */
  minDate?: DateKey;
  maxDate?: DateKey;
  /**
   * Limits the list of years only. The arrows don't heed it, and whether a day can be tapped
   * depends on `minDate`, `maxDate` and `isDateDisabled`.
   */
  minYear?: number;
  maxYear?: number;
  /**
   * Asked at each render about the shown month's days that lie within `minDate` and `maxDate`, so
   * it should answer quickly.
   */
  isDateDisabled?: (key: DateKey) => boolean;
  periodLogs?: readonly PeriodLog[];
  /**
   * Without it, "cycle" mode treats each day as "normal", whatever `periodLogs` holds.
   */
  prediction?: CyclePrediction | null;
  showLegend?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
};

const yearOf = (key: DateKey) => Number.parseInt(key.slice(0, 4), 10);

/**
 * An explicit year wins over the year of the matching date, and that over the default. With no
 * limits and today in 2026, the list runs from "2036" down to "1940", 97 entries; limits that
 * cross give an empty list.
 */
function yearsNewestFirst({ minYear, maxYear, minDate, maxDate }: CalendarProps, today: DateKey): string[] {
  const first = minYear ?? (minDate ? yearOf(minDate) : EARLIEST_YEAR);
  const last = maxYear ?? (maxDate ? yearOf(maxDate) : yearOf(today) + YEARS_AHEAD);
  return Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => String(last - index));
}

/** A date picker on a card. The caller keeps the selected day. */
export function MiravelCalendar(props: CalendarProps) {
  const { selectedDate, opensOn, minDate, maxDate, periodLogs = [], prediction, showLegend = true } = props;
  const { language } = useLanguage();
  const today = useToday();
  // Runs once, on the first render. The first valid key wins, so an impossible date such as
  // 1995-02-30 is passed over in favour of `opensOn` or today.
  const [ownMonth, setOwnMonth] = useState(() => parseDateKey([selectedDate, opensOn].find(isDateKey) ?? today));
  const month = props.currentMonth ?? ownMonth;
  const showsCycle = props.mode === 'cycle';

  // Days of the neighbouring months give null, which leaves their columns empty but in place. The
  // status is withheld entirely in picker mode, where DayCell then keeps less room above the
  // number.
  function renderDay(day: GridDay) {
    const { key, date } = day;
    if (!day.inMonth) return null;
    const status = showsCycle && prediction ? getDayStatusType(date, periodLogs, prediction) : 'normal';
    return (
      <DayCell
        day={day}
        status={showsCycle ? status : undefined}
        isSelected={key === selectedDate}
        isToday={key === today}
        isDisabled={Boolean((minDate && key < minDate) || (maxDate && key > maxDate) || props.isDateDisabled?.(key))}
        onPress={() => props.onSelectDate(key, date)}
      />
    );
  }

  return (
    <Box className="w-full gap-3 rounded-3xl border bg-card p-3" style={props.containerStyle}>
      <MonthBar
        month={month}
        years={yearsNewestFirst(props, today)}
        onMove={(months) => (props.onMonthChange ?? setOwnMonth)(addMonths(month, months))}
      />
      <MonthGrid
        month={month}
        gap={3}
        weekdays={PICKER_WEEKDAYS[language]}
        weekdayRowClassName="mb-1 border-b border-border pb-1.5"
        renderDay={renderDay}
      />
      {showsCycle && showLegend && <CycleLegend />}
    </Box>
  );
}

/**
 * Turns each choice into a distance from the shown month. With June shown, April is 3 - 5 = -2;
 * going from 2024 to 2021 is -3 * 12 = -36.
 */
function MonthBar({ month, years, onMove }: { month: Date; years: string[]; onMove: (months: number) => void }) {
  const { language, pick } = useLanguage();
  // One value serves both dialogs, so they can't be open together; undefined means that both are
  // closed.
  const [openList, setOpenList] = useState<'months' | 'years'>();
  const year = month.getFullYear();
  const arrow = { size: 'sm', variant: 'outline', haptic: 'light' } as const;

  return (
    <View className="flex-row items-center justify-between gap-1">
      <MiravelIconButton
        {...arrow}
        icon={ChevronLeft}
        accessibilityLabel={pick('Previous Month', 'पिछला महीना')}
        onPress={() => onMove(-1)}
      />
      <View className="shrink flex-row gap-1">
        <ListButton
          label={formatDate(month, 'MMMM', language)}
          className="shrink"
          onPress={() => setOpenList('months')}
        />
        <ListButton label={String(year)} onPress={() => setOpenList('years')} />
      </View>
      <MiravelIconButton
        {...arrow}
        icon={ChevronRight}
        accessibilityLabel={pick('Next Month', 'अगला महीना')}
        onPress={() => onMove(1)}
      />
      <ChoiceDialog
        isOpen={openList === 'months'}
        title={pick('Select Month', 'महीना चुनें')}
        labels={MONTH_NAMES[language]}
        chosenIndex={month.getMonth()}
        onChoose={(index) => onMove(index - month.getMonth())}
        onClose={() => setOpenList(undefined)}
      />
      <ChoiceDialog
        isOpen={openList === 'years'}
        title={pick('Select Year', 'वर्ष चुनें')}
        labels={years}
        chosenIndex={years.indexOf(String(year))}
        onChoose={(index) => onMove((Number(years[index]) - year) * 12)}
        onClose={() => setOpenList(undefined)}
      />
    </View>
  );
}

/**
 * The month's button is given "shrink" and the year's is not, so on a narrow screen a long month
 * name is cut short before the year is.
 */
function ListButton({ label, className, onPress }: { label: string; className?: string; onPress: () => void }) {
  const { colors } = useTheme();
  const { isSmallPhone } = useResponsiveLayout();
  return (
    <Touchable
      haptic="light"
      className={cn(
        'h-11 flex-row items-center gap-0.5 rounded-xl border',
        isSmallPhone ? 'px-1' : 'px-2.5',
        className,
      )}
      style={{ backgroundColor: colors.cardSecondary, borderColor: colors.border }}
      onPress={onPress}
    >
      <Label bold numberOfLines={1} size={isSmallPhone ? 'xs' : 'sm'} className="shrink">
        {label}
      </Label>
      <ChevronDown size={14} color={colors.textSecondary} />
    </Touchable>
  );
}

/**
 * `pick` comes from a hook and works only during a render, so LEGEND carries both languages and
 * the choice is made here.
 */
function CycleLegend() {
  const { colors } = useTheme();
  const { pick } = useLanguage();
  return (
    <View className="rounded-2xl px-2 py-2.5" style={{ backgroundColor: colors.cardSecondary }}>
      <Legend entries={LEGEND.map(({ color, en, hi }) => ({ color, label: pick(en, hi) }))} />
    </View>
  );
}
