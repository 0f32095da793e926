/*
 * Draws the calendar page from a single load of the cycle and the daily logs. The chosen day is
 * held here and shared by the month and the day card, so choosing in one changes the other.
 * Pressing a day in the month chooses it and also opens the period sheet, as the day card's own
 * button does. The sheet gets `reload` as its save handler, which ties a save back to the records
 * behind the cards.
 */
import { Plus } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import type { DateKey } from '@/base/dates';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { PeriodLogModal } from '@/logging/PeriodLogModal';
import { findPeriodOn } from '@/prediction/trackedCycle';
import type { PeriodLog } from '@/storage/types';
import { useStoreLoad } from '@/storage/useStoreReload';
import { Button } from '@/ui/controls/Button';
import { useChosenDay, useToday } from '@/ui/lifecycle/useToday';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { Page } from '@/ui/page/Page';
import { Heading } from '@/ui/text/Heading';
import { loadCalendar, NOTHING_LOADED } from './calendarData';
import { DayCard } from './DayCard';
import { InsightsCard } from './InsightsCard';
import { MonthCard } from './MonthCard';

const RISE = 14;

type CalendarScreenProps = Pick<ScreenNavigationProps, 'onNavigate' | 'onOpenDailyLog' | 'logDay'>;

export function CalendarScreen({ onNavigate, onOpenDailyLog, logDay }: CalendarScreenProps) {
  const { t, language } = useLanguage();
  const today = useToday();
  // The key joins the language and today, so it differs after a language switch or once the date
  // moves on. Until there is a value, `data` is the shared NOTHING_LOADED object, which the check
  // further down recognises by identity.
  const {
    value: data = NOTHING_LOADED,
    hasFailed,
    reload,
  } = useStoreLoad(() => loadCalendar(language), `${language} ${today}`);
  const [selectedDay, setSelectedDay] = useChosenDay(logDay);
  // With its own day: the chosen one may go on at midnight, and the sheet would start afresh.
  const [sheet, setSheet] = useState<{ day: DateKey; period: PeriodLog | undefined }>();

  // The period is looked up once, at the press, and kept with the day, so the sheet goes on with
  // the same log even when `data` changes under it. On a day without a period it stays undefined,
  // and the sheet opens with its period part off.
  function openDay(day: DateKey) {
    setSelectedDay(day);
    setSheet({ day, period: findPeriodOn(day, data) });
  }

  // Built ahead of both returns, so the title and the log button stand there while the records
  // load.
  const header = (
    <View className="flex-row items-center justify-between gap-3">
      <Heading size="xl" className="shrink font-extrabold">
        {t('calendar')}
      </Heading>
      <Button label={t('nav.log')} icon={Plus} className="rounded-full" onPress={() => onNavigate('Log')} />
    </View>
  );

  // The cards fade in anyway. Begun without their records, they would be drawn twice.
  if (data === NOTHING_LOADED && !hasFailed) return <Page header={header} className="pt-2" />;
  // Reached with records, or with the empty set after a failed load. In that second case there is
  // no prediction, so the insights are left out.
  return (
    <>
      <Page header={header} className="pt-2">
        <Animated3DEntrance delay={40} distance={RISE}>
          <MonthCard data={data} selectedDay={selectedDay} onSelectDay={setSelectedDay} onOpenDay={openDay} />
        </Animated3DEntrance>
        <Animated3DEntrance delay={100} distance={RISE}>
          <DayCard
            data={data}
            day={selectedDay}
            onOpen={() => openDay(selectedDay)}
            onOpenDailyLog={() => onOpenDailyLog(selectedDay)}
          />
        </Animated3DEntrance>
        {data.prediction && (
          <Animated3DEntrance delay={160} distance={RISE}>
            <InsightsCard prediction={data.prediction} profile={data.profile} periods={data.periods} />
          </Animated3DEntrance>
        )}
      </Page>
      <PeriodLogModal
        visible={sheet !== undefined}
        logToEdit={sheet?.period}
        initialIncludePeriod={sheet?.period !== undefined}
        initialDate={sheet?.day}
        onSaved={reload}
        onClose={() => setSheet(undefined)}
      />
    </>
  );
}
