import type { DateKey } from '@/base/dates';
import { usePhasePalette } from '@/cycle/cycleColors';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import type { GridDay } from '@/ui/calendar/MonthGrid';
import { MonthPanel } from '@/ui/calendar/MonthPanel';
import { Touchable } from '@/ui/controls/Touchable';
import { Dot } from '@/ui/display/Dot';
import { useToday } from '@/ui/lifecycle/useToday';
import { inkOn } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';
import type { PartnerDayMarks, PartnerDayStatus } from '../dayMarks';
import { getStatusPresentation } from '../statusPresentation';

const WHITE = '#FFFFFF';
const CLEAR = 'transparent';

const LEGEND = [
  { mark: 'period', phase: 'period', isHollow: false },
  { mark: 'predicted', phase: 'period', isHollow: true },
  { mark: 'fertile', phase: 'ovulation', isHollow: false },
  { mark: 'pms', phase: 'pms', isHollow: false },
] as const;

type SharedMonthProps = { marks: PartnerDayMarks; selectedDay: DateKey; onSelect: (day: DateKey) => void };

export function SharedMonth({ marks, selectedDay, onSelect }: SharedMonthProps) {
  const { t } = useLanguage();
  const palette = usePhasePalette();
  const today = useToday();
  const kinds = new Set(marks.values());
  const legend = LEGEND.filter(({ mark }) => kinds.has(mark)).map(({ mark, phase, isHollow }) => ({
    label: t(`calendar.${mark}`),
    color: palette[phase].stroke,
    isHollow,
  }));

  return (
    <MonthPanel
      chosenDay={selectedDay}
      arrowLabels={{ previous: t('calendar.previousMonth'), next: t('calendar.nextMonth') }}
      legend={legend}
      renderDay={(day, press) => (
        <Day
          day={day}
          mark={day.inMonth ? marks.get(day.key) : undefined}
          isSelected={day.inMonth && day.key === selectedDay}
          isToday={day.inMonth && day.key === today}
          onPress={press}
        />
      )}
      onPressDay={onSelect}
      onToday={onSelect}
    />
  );
}

type DayProps = {
  day: GridDay;
  mark?: PartnerDayStatus;
  isSelected: boolean;
  isToday: boolean;
  onPress: (day: DateKey) => void;
};

function Day({ day, mark, isSelected, isToday, onPress }: DayProps) {
  const { isHi } = useLanguage();
  const { theme, colors } = useTheme();
  const { bg, border, text, dotColor, isRing, title } = getStatusPresentation(mark, { theme, isHi });
  const accent = colors.primary;
  // White can't be read on the amber of an ovulation day.
  const [number, markDot] = mark === 'ovulation' ? [inkOn(bg), inkOn(bg)] : [text, dotColor];
  const unselected = { fill: bg, outline: isToday ? accent : border, ink: number, dot: isToday ? accent : markDot };
  const { fill, outline, ink, dot } = isSelected
    ? { fill: accent, outline: CLEAR, ink: WHITE, dot: WHITE }
    : unselected;

  return (
    <Touchable
      accessibilityLabel={day.key}
      accessibilityHint={mark && title}
      aria-selected={isSelected}
      hitSlop={4}
      className="aspect-square w-full max-w-11 items-center justify-center self-center rounded-full active:opacity-60"
      style={{ backgroundColor: fill, borderColor: outline, borderWidth: isToday ? 2 : 1 }}
      onPress={() => onPress(day.key)}
    >
      <Label
        className={`text-[13px] leading-[18px] ${isSelected || isToday ? 'font-extrabold' : 'font-semibold'}`}
        style={{ color: ink, opacity: day.inMonth ? 1 : 0.36 }}
      >
        {day.date.getDate()}
      </Label>
      <Dot color={dot ?? CLEAR} isHollow={isRing && !isSelected} size={5} />
    </Touchable>
  );
}
