import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import { type DateKey, todayKey } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { type AppPhase, appState } from '@/platform/appState';
import { dayWithPeriod } from '@/storage/firstDay';
import { findPeriodStarting } from '@/storage/periodCoverage';
import type { DailyLog, PeriodLog } from '@/storage/types';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import type { Toast } from '@/ui/overlays/useToast';
import { changesDay, type FormChange, formOf } from '../shared/dayForm';
import { findRefusal } from '../shared/measured';
import type { PeriodQuestion } from '../shared/questions';
import { createDayDrafts } from './dayDraft';
import { type PeriodMark, togglePeriodMark } from './periodMarks';

const CLOSE_DELAY_MS = 450;

const MARK_MESSAGES = {
  start: {
    recorded: { en: 'Period start recorded', hi: 'पीरियड प्रारंभ दर्ज किया गया' },
    cleared: { en: 'Period start cleared', hi: 'पीरियड प्रारंभ हटाया गया' },
  },
  end: {
    recorded: { en: 'Period end recorded', hi: 'पीरियड समाप्ति दर्ज की गई' },
    cleared: { en: 'Period end cleared', hi: 'पीरियड समाप्ति हटाई गई' },
  },
};

const BLEEDING_MESSAGES: typeof MARK_MESSAGES = {
  start: {
    recorded: { en: 'Bleeding recorded', hi: 'रक्तस्राव दर्ज किया गया' },
    cleared: { en: 'Bleeding deleted', hi: 'रक्तस्राव हटाया गया' },
  },
  end: {
    recorded: { en: 'End of the bleeding recorded', hi: 'रक्तस्राव की समाप्ति दर्ज की गई' },
    cleared: { en: 'End of the bleeding cleared', hi: 'रक्तस्राव की समाप्ति हटाई गई' },
  },
};

/** The day that is edited, and the writes that the page can start. */
export function useDailyLog(firstDay: DateKey, periods: readonly PeriodLog[], toast: Toast, onClose: () => void) {
  const { language, pick } = useLanguage();
  const [drafts] = useState(createDayDrafts);
  const [draft, setDraft] = useState(() => drafts.of(firstDay));
  const { stored, edits, waterMl } = useSyncExternalStore(draft.subscribe, draft.getShown);
  const [isSaving, runSave] = useOneAtATime();
  const [, runStart] = useOneAtATime();
  const [, runEnd] = useOneAtATime();
  const [isSaved, setSaved] = useState(false);
  const [asking, setAsking] = useState<{ mark: PeriodMark; question: PeriodQuestion }>();

  const seenOn = (day: DateKey, record: DailyLog) => dayWithPeriod(record, findPeriodStarting(periods, day));
  const seen = seenOn(draft.day, stored);
  const form = { ...formOf(seen, edits), waterMl };

  function unsavedDays(): DateKey[] {
    const changed = drafts
      .edited()
      .filter(({ day, getShown }) => changesDay(seenOn(day, getShown().stored), getShown().edits));
    return changed.map(({ day }) => day).sort();
  }

  const tellFailure = () => toast.error(pick('Failed to save', 'लॉग सहेजने में विफल'));
  const handleWaterLeft = () => draft.writeTypedWater().catch(tellFailure);
  const tellLateFailure = useEffectEvent(tellFailure);
  const close = useEffectEvent(() => {
    // She may have gone on entering after her tap on "Save Log".
    if (unsavedDays().length > 0) setSaved(false);
    else onClose();
  });

  useEffect(() => drafts.followStore(), [drafts]);

  // Left open overnight, the page is one for the new day: water is stored at a tap. What waits for a save stays, and
  // so does a day that she is filling in at midnight.
  const wasLeftToday = useRef(false);
  const followToday = useEffectEvent((phase: AppPhase) => {
    const today = todayKey();
    if (phase !== 'active') wasLeftToday.current = draft.day === today;
    else if (wasLeftToday.current && !draft.isEdited() && !asking) setDraft(drafts.of(today));
  });
  useEffect(() => appState.subscribe((phase) => followToday(phase)), []);

  useEffect(() => {
    void draft.load();
    // A tap on another day, or on "Close", leaves the amount field without a blur.
    return () => void draft.writeTypedWater().catch(() => tellLateFailure());
  }, [draft]);

  useEffect(() => {
    if (!isSaved) return;
    const timer = setTimeout(() => close(), CLOSE_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isSaved]);

  async function toggle(mark: PeriodMark, agreed?: PeriodQuestion, saidNoPeriod?: boolean) {
    setAsking(undefined);
    const outcome = await togglePeriodMark(mark, draft.day, form.flow, agreed, saidNoPeriod);
    const { done, isNoPeriod, refusal, question } = outcome;
    // A start stores the chosen flow for the day.
    if (done) await draft.load();
    if (question) setAsking({ mark, question });
    if (refusal) toast.error(refusal[language]);
    if (!done) return;
    const message = (isNoPeriod ? BLEEDING_MESSAGES : MARK_MESSAGES)[mark][done];
    toast.show(message[language], done === 'cleared' ? 'info' : 'success');
  }

  const handlePeriodToggle = (mark: PeriodMark, agreed?: PeriodQuestion, isNoPeriod?: boolean) =>
    (mark === 'start' ? runStart : runEnd)(() => toggle(mark, agreed, isNoPeriod).catch(tellFailure));

  async function saveAll() {
    const edited = drafts.edited();
    for (const one of edited) {
      const refusal = findRefusal(one.getShown().edits);
      if (!refusal) continue;
      setDraft(one);
      return toast.error(refusal[language]);
    }
    // A day that she has only looked at on the way stays without a record.
    for (const one of edited.length > 0 ? edited : [draft]) await one.save();
    setSaved(true);
    toast.success(pick('Saved', 'लॉग सहेजा गया'));
  }

  return {
    draft,
    form,
    isSaving,
    isSaved,
    question: asking?.question,
    unsavedDays,
    selectDay: (day: DateKey) => setDraft(drafts.of(day)),
    handleEdit: (change: FormChange) => draft.edit(seen, change),
    handleWaterStep: (stepMl: number) => draft.stepWater(stepMl).catch(tellFailure),
    handleWaterLeft,
    handlePeriodToggle,
    handleAgree: () => asking && handlePeriodToggle(asking.mark, asking.question),
    handleNoPeriod: () => asking && handlePeriodToggle(asking.mark, asking.question, true),
    dropQuestion: () => setAsking(undefined),
    handleSave: () => isSaved || runSave(() => saveAll().catch(tellFailure)),
  };
}
