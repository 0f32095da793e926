/*
 * Draws one cell of the month grid. `dayLook` turns the day's facts and the theme mode into
 * colours, while the same facts become the words of the accessibility label. A day outside the
 * shown month loses its marks but can still be tapped, and hands its own key to `onPress`.
 */
import { type DateKey, formatDate } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import type { GridDay } from '@/ui/calendar/MonthGrid';
import { Touchable } from '@/ui/controls/Touchable';
import { Dot } from '@/ui/display/Dot';
import { Label } from '@/ui/text/Label';
import { type DayFacts, dayLook } from './dayLook';

type CalendarDayProps = DayFacts & { day: GridDay; onPress: (day: DateKey) => void };

/**
 * Replaces the facts of a day outside the month, so that neither its colours nor its label tell of
 * a status, selection or record.
 */
const UNMARKED: DayFacts = { status: 'normal', isSelected: false, isToday: false, hasRecord: false };

const STATUS_NAMES = {
  'period-logged': 'calendar.period',
  'period-predicted': 'calendar.predicted',
  ovulation: 'calendar.ovulation',
  fertile: 'calendar.fertile',
  pms: 'calendar.pms',
} as const;

export function CalendarDay({ day, onPress, ...ownFacts }: CalendarDayProps) {
  const { colors, themeMode } = useTheme();
  const facts = day.inMonth ? ownFacts : UNMARKED;
  const look = dayLook(facts, themeMode);
  const { t, language } = useLanguage();
  // A fact that doesn't hold leaves `false`, which is filtered out before joining: "Friday, 12
  // June 2026, Logged". The date stays first because the screen's tests find a cell by how its
  // label begins.
  const words = [
    formatDate(day.date, 'EEEE, d MMMM yyyy', language),
    facts.status !== 'normal' && t(STATUS_NAMES[facts.status]),
    facts.hasRecord && t('calendar.logged'),
  ];
  return (
    <Touchable
      accessibilityLabel={words.filter(Boolean).join(', ')}
      aria-selected={facts.isSelected}
      className="h-11 items-center justify-center gap-px rounded-[14px] active:opacity-60"
      style={{ backgroundColor: look.background, borderColor: look.border, borderWidth: look.borderWidth }}
      onPress={() => onPress(day.key)}
    >
      <Label
        className={facts.isSelected || facts.isToday ? 'font-extrabold' : 'font-semibold'}
        style={day.inMonth ? { color: look.number } : { color: colors.textMuted, opacity: 0.36 }}
      >
        {day.date.getDate()}
      </Label>
      <Dot color={look.dot} isHollow={look.isDotHollow} size={6} />
    </Touchable>
  );
}
