import { ChevronLeft, ChevronRight } from 'lucide-react-native';
import { useDeferredValue, useState } from 'react';
import { Animated, View } from 'react-native';
import { addMonths, type DateKey, formatDate } from '@/base/dates';
import { useLogPalette } from '@/cycle/useLogPalette';
import { useLanguage } from '@/i18n/LanguageProvider';
import { statusOf } from '@/prediction/trackedCycle';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { type GridDay, MonthGrid } from '@/ui/calendar/MonthGrid';
import { Button } from '@/ui/controls/Button';
import { MiravelIconButton } from '@/ui/controls/MiravelIconButton';
import { Divider } from '@/ui/display/Divider';
import { Dot } from '@/ui/display/Dot';
import { PanelCard } from '@/ui/display/PanelCard';
import { useToday } from '@/ui/lifecycle/useToday';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { CalendarDay } from './CalendarDay';
import type { CalendarData } from './calendarData';
import { useMonthTurn } from './useMonthTurn';

const LEGEND = [
  { key: 'calendar.period', phase: 'period', isHollow: false },
  { key: 'calendar.predicted', phase: 'period', isHollow: true },
  { key: 'calendar.fertile', phase: 'ovulation', isHollow: false },
  { key: 'calendar.ovulation', phase: 'ovulation', isHollow: true },
  { key: 'calendar.pms', phase: 'pms', isHollow: false },
] as const;

const firstOfMonth = (day: DateKey): DateKey => `${day.slice(0, 8)}01`;

type MonthCardProps = {
  data: CalendarData;
  selectedDay: DateKey;
  onSelectDay: (day: DateKey) => void;
  onOpenDay: (day: DateKey) => void;
};

/** Keeps the shown month itself, so that turning it redraws nothing else on the screen. */
export function MonthCard({ data, selectedDay, onSelectDay, onOpenDay }: MonthCardProps) {
  const { language } = useLanguage();
  const { isSmallPhone } = useResponsiveLayout();
  const today = useToday();
  const [month, setMonth] = useState(firstOfMonth(today));
  const turn = (months: number) => setMonth((shown) => addMonths(shown, months));
  // The title answers at once; the six weeks are drawn in slices, between the frames.
  const gridMonth = useDeferredValue(month);
  const { handlers, style } = useMonthTurn(gridMonth, turn);

  function goToToday() {
    setMonth(firstOfMonth(today));
    onSelectDay(today);
  }

  function openDay(day: DateKey) {
    setMonth(firstOfMonth(day));
    onOpenDay(day);
  }

  const renderDay = (day: GridDay) => (
    <CalendarDay
      day={day}
      status={statusOf(day.date, data) ?? 'normal'}
      isSelected={day.key === selectedDay}
      isToday={day.key === today}
      hasRecord={day.key in data.days}
      onPress={openDay}
    />
  );

  return (
    <PanelCard className="gap-2 overflow-hidden pt-2.5">
      <View className="flex-row items-center gap-1">
        <Heading
          size={isSmallPhone ? 'xs' : 'md'}
          accessibilityLiveRegion="polite"
          className="flex-1 pl-1 font-extrabold"
        >
          {formatDate(month, 'MMMM yyyy', language)}
        </Heading>
        <MonthButtons onToday={goToToday} onTurn={turn} />
      </View>
      <View {...handlers} testID="month-grid" className="web:touch-pan-y web:select-none">
        <Animated.View style={style}>
          <MonthGrid month={gridMonth} gap={isSmallPhone ? 3 : 4} renderDay={renderDay} />
        </Animated.View>
      </View>
      <Divider className="my-1" />
      <Legend />
    </PanelCard>
  );
}

function MonthButtons({ onToday, onTurn }: { onToday: () => void; onTurn: (months: number) => void }) {
  const { t, pick } = useLanguage();
  const arrow = { variant: 'ghost', haptic: 'light', className: '-mr-1.5' } as const;
  return (
    <View className="flex-row items-center">
      <Button
        label={pick('Today', 'आज')}
        accessibilityLabel={t('calendar.jumpToToday')}
        variant="soft"
        size="sm"
        haptic="light"
        className="rounded-full"
        onPress={onToday}
      />
      <MiravelIconButton
        {...arrow}
        icon={ChevronLeft}
        accessibilityLabel={pick('Previous Month', 'पिछला महीना')}
        onPress={() => onTurn(-1)}
      />
      <MiravelIconButton
        {...arrow}
        icon={ChevronRight}
        accessibilityLabel={pick('Next Month', 'अगला महीना')}
        onPress={() => onTurn(1)}
      />
    </View>
  );
}

function Legend() {
  const { t } = useLanguage();
  const { colors } = useTheme();
  const palette = useLogPalette();
  return (
    <View className="flex-row flex-wrap justify-center gap-x-3 gap-y-1">
      {LEGEND.map(({ key, phase, isHollow }) => (
        <View key={key} className="flex-row items-center gap-1">
          <Dot color={palette[phase].stroke} isHollow={isHollow} />
          <Label className="text-[11px] font-semibold leading-4" style={{ color: colors.textSecondary }}>
            {t(key)}
          </Label>
        </View>
      ))}
    </View>
  );
}
