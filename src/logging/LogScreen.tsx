import { Check, Save } from 'lucide-react-native';
import { useRef, useState } from 'react';
import { type DateKey, formatDate } from '@/base/dates';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { loadTrackedCycle, type TrackedCycle } from '@/prediction/trackedCycle';
import { useStoreReload } from '@/storage/useStoreReload';
import { Button } from '@/ui/controls/Button';
import { useLeaving } from '@/ui/lifecycle/useLeaving';
import { useToday } from '@/ui/lifecycle/useToday';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { DiscardDialog } from '@/ui/overlays/DiscardDialog';
import { useSheetBackHandler } from '@/ui/overlays/useSheetBackHandler';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import type { ScrollViewHandle } from '@/ui/page/ScrollView';
import { DaySummary } from './dailyLog/DaySummary';
import { DetailsCard } from './dailyLog/DetailsCard';
import { LogHeader } from './dailyLog/LogHeader';
import { PeriodCard } from './dailyLog/PeriodCard';
import { marksOn } from './dailyLog/periodMarks';
import { SymptomsAndNotes } from './dailyLog/SymptomsAndNotes';
import { Unfolding } from './dailyLog/Unfolding';
import { useDailyLog } from './dailyLog/useDailyLog';
import { WaterCard } from './dailyLog/WaterCard';
import { WeekStrip } from './dailyLog/WeekStrip';
import { countLogged } from './shared/dayForm';
import { QuestionDialog } from './shared/QuestionDialog';

const NOT_LOADED: TrackedCycle = { periods: [] };

/** All of one day on one page. Water and the period's marks are stored at once, the rest when she saves. */
export function LogScreen({ logDay, onBack }: Pick<ScreenNavigationProps, 'logDay' | 'onBack'>) {
  const { language, pick } = useLanguage();
  const today = useToday();
  const toast = useToast();
  const page = useRef<ScrollViewHandle>(null);
  const cycle = useStoreReload(() => loadTrackedCycle(language), `${language} ${today}`) ?? NOT_LOADED;
  const log = useDailyLog(logDay ?? today, cycle.periods, toast, onBack);
  const { draft, form, isSaving, isSaved, question, unsavedDays, selectDay, ...actions } = log;
  const { day } = draft;
  const marks = marksOn(cycle.periods, day);

  // As they were when she was asked: a render can't read the drafts, which are no state.
  const [waiting, setWaiting] = useState<DateKey[]>([]);
  const waitingDates = waiting.map((one) => formatDate(one, 'd MMMM', language)).join(', ');

  function hasUnsaved() {
    const days = unsavedDays();
    setWaiting(days);
    return days.length > 0;
  }
  const [close, discarding] = useLeaving(hasUnsaved, onBack);
  useSheetBackHandler(true, close);

  const saveButton = (
    <Button
      label={isSaved ? pick('Saved', 'सहेजा गया') : pick('Save Log', 'लॉग सहेजें')}
      icon={isSaved ? Check : Save}
      size="lg"
      haptic="none"
      busy={isSaving && !isSaved}
      busyLabel={pick('Saving', 'सहेजा जा रहा है')}
      onPress={actions.handleSave}
    />
  );

  return (
    <>
      <Page
        header={<LogHeader day={day} onSelect={selectDay} onClose={close} onSave={actions.handleSave} />}
        footer={saveButton}
        toast={toast}
        scrollRef={page}
        bottomSpace={20}
        className="gap-3 pt-2"
      >
        <Animated3DEntrance>
          <WeekStrip day={day} cycle={cycle} onSelect={selectDay} />
        </Animated3DEntrance>
        <Animated3DEntrance delay={40}>
          <DaySummary day={day} cycle={cycle} loggedCount={countLogged(form, marks.start || marks.end)} />
        </Animated3DEntrance>
        <Animated3DEntrance delay={80}>
          <WaterCard
            waterMl={form.waterMl}
            onStep={actions.handleWaterStep}
            onType={draft.typeWater}
            onLeave={actions.handleWaterLeft}
          />
        </Animated3DEntrance>
        <Animated3DEntrance delay={120}>
          <PeriodCard
            marks={marks}
            flow={form.flow}
            onToggle={actions.handlePeriodToggle}
            onFlow={(flow) => actions.handleEdit({ flow })}
          />
        </Animated3DEntrance>
        <Unfolding page={page}>
          <Animated3DEntrance delay={160}>
            <SymptomsAndNotes form={form} onEdit={actions.handleEdit} />
          </Animated3DEntrance>
        </Unfolding>
        <Unfolding page={page}>
          <Animated3DEntrance delay={200}>
            <DetailsCard form={form} onEdit={actions.handleEdit} />
          </Animated3DEntrance>
        </Unfolding>
      </Page>
      <QuestionDialog
        question={question}
        onAgree={actions.handleAgree}
        onOther={question?.kind === 'bleeding' ? actions.handleNoPeriod : undefined}
        onClose={actions.dropQuestion}
      />
      <DiscardDialog
        {...discarding}
        description={pick(
          `Your entries for ${waitingDates} are not saved yet. Water and a period's start or end are saved at once, and stay.`,
          `${waitingDates} की प्रविष्टियाँ अभी सहेजी नहीं गई हैं। पानी और पीरियड का प्रारंभ या समाप्ति तुरंत सहेजे जाते हैं और बने रहेंगे।`,
        )}
      />
    </>
  );
}
