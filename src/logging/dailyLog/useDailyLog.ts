import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import type { DateKey } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { validatePeriodDates } from '@/storage/periodDates';
import type { Toast } from '@/ui/overlays/useToast';
import { createDayDraft } from './dayDraft';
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

/** The day that is edited, and the writes that the page can start. */
export function useDailyLog(firstDay: DateKey, toast: Toast, onClose: () => void) {
  const { language, isHi, pick } = useLanguage();
  const [draft, setDraft] = useState(() => createDayDraft(firstDay));
  const form = useSyncExternalStore(draft.subscribe, draft.getForm);
  const [saveState, setSaveState] = useState<'open' | 'saving' | 'saved'>('open');
  // Two taps may arrive before the page is drawn again.
  const isSaving = useRef(false);
  const isToggling = useRef(false);

  const tellFailure = () => toast.error(pick('Failed to save', 'लॉग सहेजने में विफल'));
  const handleWaterLeft = () => draft.writeTypedWater().catch(tellFailure);
  const tellLateFailure = useEffectEvent(tellFailure);
  const close = useEffectEvent(onClose);

  useEffect(() => {
    void draft.load();
    // A tap on another day, or on "Close", leaves the amount field without a blur.
    return () => void draft.writeTypedWater().catch(() => tellLateFailure());
  }, [draft]);

  useEffect(() => {
    if (saveState !== 'saved') return;
    const timer = setTimeout(() => close(), CLOSE_DELAY_MS);
    return () => clearTimeout(timer);
  }, [saveState]);

  async function handlePeriodToggle(mark: PeriodMark) {
    if (isToggling.current) return;
    isToggling.current = true;
    const outcome = await togglePeriodMark(mark, draft.day, form.flow).catch(tellFailure);
    isToggling.current = false;
    if (outcome === 'refused') toast.error(validatePeriodDates(draft.day, '', [], null, isHi).error ?? '');
    else if (outcome) toast.show(MARK_MESSAGES[mark][outcome][language], outcome === 'cleared' ? 'info' : 'success');
  }

  function handleSave() {
    if (isSaving.current) return;
    isSaving.current = true;
    setSaveState('saving');
    draft.save().then(
      () => {
        setSaveState('saved');
        toast.success(pick('Saved', 'लॉग सहेजा गया'));
      },
      () => {
        isSaving.current = false;
        setSaveState('open');
        tellFailure();
      },
    );
  }

  return {
    draft,
    form,
    saveState,
    selectDay: (day: DateKey) => setDraft((shown) => (shown.day === day ? shown : createDayDraft(day))),
    handleWaterStep: (stepMl: number) => draft.stepWater(stepMl).catch(tellFailure),
    handleWaterLeft,
    handlePeriodToggle,
    handleSave,
  };
}
