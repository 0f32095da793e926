/*
 * Describes one day of the calendar: its phase with a note, whether anything is logged for it, and
 * small badges for water, symptoms and sleep. The phase is worked out from the cycle data and then
 * picks the wording and the colour from PHASE_LINES, while the badges come from the day's own
 * record. Nothing is changed here; both buttons hand over to the callbacks of the parent, which
 * knows the day.
 */
import { Activity, Check, Droplets, Moon, NotebookPen, Pencil, Plus } from 'lucide-react-native';
import { View } from 'react-native';
import { type DateKey, formatDate, parseDateKey } from '@/base/dates';
import { countOf } from '@/base/text';
import { useLogPalette } from '@/cycle/useLogPalette';
import { useLanguage } from '@/i18n/LanguageProvider';
import { phaseOf } from '@/prediction/trackedCycle';
import { findPeriodCovering } from '@/storage/periodCoverage';
import { symptomsOf } from '@/storage/symptoms';
import type { DailyLog } from '@/storage/types';
import { formatLitres, waterAmountMl } from '@/storage/water';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { Dot } from '@/ui/display/Dot';
import { PanelCard } from '@/ui/display/PanelCard';
import { useToday } from '@/ui/lifecycle/useToday';
import { legible } from '@/ui/look/legible';
import { Heading } from '@/ui/text/Heading';
import { Text } from '@/ui/text/Text';
import type { CalendarData } from './calendarData';
import { PHASE_LINES } from './phaseLines';

type DayCardProps = { data: CalendarData; day: DateKey; onOpen: () => void; onOpenDailyLog: () => void };

export function DayCard({ data, day, onOpen, onOpenDailyLog }: DayCardProps) {
  const { t, language, pick } = useLanguage();
  const { colors, isDark } = useTheme();
  const palette = useLogPalette();
  const today = useToday();
  // `phaseOf` works on a Date, so the key is parsed first. It takes the whole data, as the phase
  // depends on the periods and the prediction too.
  const phase = phaseOf(parseDateKey(day), data);
  const line = PHASE_LINES[phase];
  const { label, note } = line[language];
  // On a fertile day this reads "Today · Fertile Window". The label of an unknown phase is
  // "Selected Day", which would say nothing more after "Today", so it is dropped there.
  const todayLabel = pick('Today', 'आज') + (phase === 'unknown' ? '' : ` · ${label}`);
  // The normal and unknown lines name no phase and take the theme's primary colour. The dot shows
  // the colour as it is; the text passes it through `legible` first.
  const color = line.phase ? palette[line.phase].stroke : colors.primary;
  const record = data.days[day];
  // A day counts as logged through its own record or through a period that covers it, so a day in
  // the middle of a period offers editing even without a daily log. A predicted period alone
  // doesn't count.
  const isLogged = Boolean(record ?? findPeriodCovering(data.periods, day));

  return (
    <PanelCard>
      <View className="gap-1">
        <Heading size="sm" className="font-extrabold">
          {formatDate(day, 'EEEE, d MMMM yyyy', language)}
        </Heading>
        <View className="flex-row flex-wrap items-center justify-between gap-x-2 gap-y-1">
          <View className="max-w-full flex-row items-center gap-2">
            <Dot color={color} />
            <Text className="shrink text-[13px] font-bold leading-5" style={{ color: legible(color, isDark) }}>
              {day === today ? todayLabel : label}
            </Text>
          </View>
          {isLogged ? (
            <Badge label={t('calendar.logged')} icon={Check} tone="success" />
          ) : (
            <Badge label={t('calendar.noLog')} tone="neutral" />
          )}
        </View>
        <Text className="text-[13px] leading-5" style={{ color: colors.textSecondary }}>
          {note}
        </Text>
      </View>
      {record && <RecordChips record={record} />}
      <View className="flex-row flex-wrap gap-2">
        <Button
          label={t(isLogged ? 'calendar.editDayLog' : 'calendar.logThisDay')}
          icon={isLogged ? Pencil : Plus}
          variant="soft"
          className="grow px-3"
          onPress={onOpen}
        />
        <Button
          label={pick('Open daily log', 'दैनिक लॉग खोलें')}
          icon={NotebookPen}
          variant="outline"
          className="grow px-3"
          onPress={onOpenDailyLog}
        />
      </View>
    </PanelCard>
  );
}

/**
 * Takes a record that exists, but any of its three amounts may still be missing.
 */
function RecordChips({ record }: { record: DailyLog }) {
  const { pick } = useLanguage();
  const waterMl = waterAmountMl(record);
  const symptomCount = symptomsOf(record).length;
  const { sleepHours } = record;
  // Labels are built even for missing amounts, but the filter at the end drops a chip whose amount
  // is 0 or undefined before it is drawn. With 7 hours of sleep, 2 symptoms and no water, two
  // chips remain. The tone doubles as the React key, so no two chips may share one.
  const chips = [
    { amount: waterMl, icon: Droplets, tone: 'info', label: `${formatLitres(waterMl)} ${pick('water', 'पानी')}` },
    {
      amount: symptomCount,
      icon: Activity,
      tone: 'warning',
      label: pick(countOf(symptomCount, 'symptom'), `${symptomCount} लक्षण`),
    },
    { amount: sleepHours, icon: Moon, tone: 'purple', label: `${sleepHours}h ${pick('sleep', 'नींद')}` },
  ].filter(({ amount }) => amount);

  // A record can hold other things and none of these three; then there is no row at all.
  if (chips.length === 0) return null;
  return (
    <View className="flex-row flex-wrap gap-1.5">
      {chips.map(({ icon, tone, label }) => (
        <Badge key={tone} icon={icon} tone={tone} label={label} className="py-1" />
      ))}
    </View>
  );
}
