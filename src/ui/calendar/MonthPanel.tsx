/*
 * Shows one month under a title, with arrows, swipes and a button for today, while the caller
 * draws the days and holds the chosen one. The month is kept as the key of its first day. The
 * title follows it immediately, and the grid follows a deferred copy, which also drives the
 * sliding animation.
 */
import { ChevronLeft, ChevronRight } from 'lucide-react-native';
import { type ReactNode, useDeferredValue, useState } from 'react';
import { Animated, View } from 'react-native';
import { addMonths, type DateKey, formatDate } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { Button } from '../controls/Button';
import { MiravelIconButton } from '../controls/MiravelIconButton';
import { Divider } from '../display/Divider';
import { Legend, type LegendEntry } from '../display/Legend';
import { PanelCard } from '../display/PanelCard';
import { useToday } from '../lifecycle/useToday';
import { Heading } from '../text/Heading';
import { type GridDay, MonthGrid } from './MonthGrid';
import { useMonthTurn } from './useMonthTurn';

const ARROW = { variant: 'ghost', haptic: 'light', className: '-mr-1.5' } as const;

/**
 * "2026-06-17" becomes "2026-06-01". Each day of a month thus gives the same key, so pressing
 * another day in the shown month doesn't count as a turn and starts no slide.
 */
const firstOfMonth = (day: DateKey): DateKey => `${day.slice(0, 8)}01`;

type MonthPanelProps = {
  /** Its month shows at first, and whenever another day is chosen. */
  chosenDay: DateKey;
  /** `press` turns to the day's month and calls `onPressDay`. */
  renderDay: (day: GridDay, press: (day: DateKey) => void) => ReactNode;
  onPressDay: (day: DateKey) => void;
  onToday: (today: DateKey) => void;
  arrowLabels: { previous: string; next: string };
  legend: LegendEntry[];
};

/** A month that turns by arrows and swipes. It keeps the shown month itself, so that turning redraws nothing else. */
export function MonthPanel({ chosenDay, renderDay, onPressDay, onToday, arrowLabels, legend }: MonthPanelProps) {
  const { t, pick, language } = useLanguage();
  const { isSmallPhone } = useResponsiveLayout();
  const today = useToday();
  const [month, setMonth] = useState(firstOfMonth(chosenDay));
  const [shownDay, setShownDay] = useState(chosenDay);
  // Setting state while rendering makes React start over before it draws the children, so the old
  // month doesn't flash up. `shownDay` must be updated as well, or the condition would stay true
  // and the render would repeat without end.
  if (chosenDay !== shownDay) {
    setShownDay(chosenDay);
    setMonth(firstOfMonth(chosenDay));
  }
  // Counts from the latest state and not from the rendered month, so that quick taps add up.
  const turn = (months: number) => setMonth((shown) => addMonths(shown, months));
  // The title answers at once; the six weeks are drawn in slices, between the frames.
  const gridMonth = useDeferredValue(month);
  // Takes the deferred month, so the slide begins when the new grid appears and not when the title
  // changes.
  const { handlers, style } = useMonthTurn(gridMonth, turn);

  // Sets the month itself: if today is already the chosen day, `chosenDay` doesn't change and
  // wouldn't bring the panel back after a turn.
  function goToToday() {
    setMonth(firstOfMonth(today));
    onToday(today);
  }

  function press(day: DateKey) {
    setMonth(firstOfMonth(day));
    onPressDay(day);
  }

  return (
    <PanelCard className="gap-2 overflow-hidden pt-2.5">
      <View className="flex-row items-center">
        <Heading
          size={isSmallPhone ? 'xs' : 'md'}
          accessibilityLiveRegion="polite"
          className="flex-1 px-1 font-extrabold"
        >
          {formatDate(month, 'MMMM yyyy', language)}
        </Heading>
        <Button
          label={pick('Today', 'आज')}
          accessibilityLabel={t('calendar.jumpToToday')}
          variant="soft"
          size="sm"
          haptic="light"
          className="rounded-full"
          onPress={goToToday}
        />
        <MiravelIconButton
          {...ARROW}
          icon={ChevronLeft}
          accessibilityLabel={arrowLabels.previous}
          onPress={() => turn(-1)}
        />
        <MiravelIconButton
          {...ARROW}
          icon={ChevronRight}
          accessibilityLabel={arrowLabels.next}
          onPress={() => turn(1)}
        />
      </View>
      <View {...handlers} testID="month-grid" className="web:touch-pan-y web:select-none">
        <Animated.View style={style}>
          <MonthGrid month={gridMonth} gap={isSmallPhone ? 3 : 4} renderDay={(day) => renderDay(day, press)} />
        </Animated.View>
      </View>
      {legend.length > 0 && (
        <>
          <Divider className="my-1" />
          <Legend entries={legend} />
        </>
      )}
    </PanelCard>
  );
}
