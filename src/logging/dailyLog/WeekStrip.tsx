import { View } from 'react-native';
import { addDays, type DateKey, formatDate, parseDateKey, SHORT_WEEKDAY_NAMES } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { isCyclePaused } from '@/prediction/cyclePause';
import { statusOf, type TrackedCycle } from '@/prediction/trackedCycle';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { Divider } from '@/ui/display/Divider';
import { Dot } from '@/ui/display/Dot';
import { Legend } from '@/ui/display/Legend';
import { PanelCard } from '@/ui/display/PanelCard';
import { Label } from '@/ui/text/Label';
import { DAY_MARKS, usePhaseColors } from './dayMarks';

const WHITE = '#FFFFFF';

type WeekStripProps = { day: DateKey; cycle: TrackedCycle; onSelect: (day: DateKey) => void };

/** The week of `day`, Sunday first. */
export function WeekStrip({ day, cycle, onSelect }: WeekStripProps) {
  const { language } = useLanguage();
  const phaseColors = usePhaseColors();
  const sunday = addDays(day, -parseDateKey(day).getDay());
  const { profile, prediction } = cycle;
  const isPaused = prediction && isCyclePaused({ profile, prediction });
  const legend = DAY_MARKS.filter(({ phase }) => !isPaused || phase === 'period-logged').map((mark) => ({
    ...mark,
    label: mark[language],
    color: phaseColors[mark.phase],
  }));

  return (
    <PanelCard>
      <View className="flex-row gap-1">
        {SHORT_WEEKDAY_NAMES[language].map((name, weekday) => {
          const shown = addDays(sunday, weekday);
          return (
            <View key={name} className="flex-1 gap-1.5">
              <Label aria-hidden numberOfLines={1} className="text-center text-xs font-semibold text-muted-foreground">
                {name}
              </Label>
              <DayCell day={shown} cycle={cycle} isSelected={shown === day} onSelect={onSelect} />
            </View>
          );
        })}
      </View>
      <Divider />
      <Legend entries={legend} />
    </PanelCard>
  );
}

function DayCell({ day, cycle, isSelected, onSelect }: WeekStripProps & { isSelected: boolean }) {
  const { colors, themeMode } = useTheme();
  const phaseColors = usePhaseColors();
  const status = statusOf(parseDateKey(day), cycle);
  const mark = DAY_MARKS.find(({ phase }) => phase === status);
  const dotColor = mark && (isSelected ? WHITE : phaseColors[mark.phase]);
  const plain = themeMode === 'dark' ? colors.cardSecondary : colors.background;

  return (
    <Touchable
      accessibilityLabel={formatDate(day, 'EEEE, MMMM d')}
      aria-selected={isSelected}
      hitSlop={{ left: 4, right: 4 }}
      className="h-[52px] items-center justify-center gap-1 rounded-2xl border"
      style={{
        backgroundColor: isSelected ? colors.primary : plain,
        borderColor: isSelected ? colors.primary : colors.border,
      }}
      onPress={() => onSelect(day)}
    >
      <Label className="text-[15px] font-bold leading-5" style={{ color: isSelected ? WHITE : colors.textPrimary }}>
        {formatDate(day, 'd')}
      </Label>
      <Dot color={dotColor ?? 'transparent'} isHollow={mark?.isHollow} size={7} />
    </Touchable>
  );
}
