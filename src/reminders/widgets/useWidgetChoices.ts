/*
 * Loads the widget configuration and the figures for its preview, holds the edits, and on request
 * stores them and passes them to the widgets. Both reads run together, and again for each new
 * attempt, day or language; the figures are then replaced, while a configuration already held is
 * kept. Applying stores first and sends second, and the outcome decides between a haptic with a
 * short-lived mark, a toast that the choices are saved, and an error toast.
 */
import { useEffect, useState } from 'react';
import { toDateKey } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { useLanguage } from '@/i18n/LanguageProvider';
import { shownCycle } from '@/partner/shownCycle';
import { isCyclePaused } from '@/prediction/cyclePause';
import { resolveAppMode } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import type { WidgetConfig } from '@/storage/types';
import { DEFAULT_WIDGET_CONFIG } from '@/storage/widgetPreferences';
import { useTimer } from '@/ui/lifecycle/clock';
import { useToday } from '@/ui/lifecycle/useToday';
import { Haptics } from '@/ui/motion/haptics';
import type { Toast } from '@/ui/overlays/useToast';
import { readCycle } from '../readCycle';
import { buildPartnerWidgetRecord, fertility, pausedPhaseName } from '../widgetRecord';
import { WidgetSyncService } from '../widgetSyncService';
import { widgetTexts } from '../widgetTexts';

/** Without a cycle to count there is only the word that stands for the phase. */
export type PreviewFigures = {
  phase: string;
  fertility?: string;
  cycle?: Record<'day' | 'length' | 'daysLeft' | 'daysLate', number>;
};

const FERTILE = 'Fertile';
/**
 * Stands in until the first read ends, and whenever there is no cycle to read. The numbers agree
 * with one another: day 14 of 28 leaves 14 days, none of them late.
 */
const SAMPLE_FIGURES: PreviewFigures = {
  phase: 'Follicular',
  fertility: FERTILE,
  cycle: { day: 14, length: 28, daysLeft: 14, daysLate: 0 },
};
const APPLIED_MS = 3000;

/** Of the cycle that a partner follows, as much as his widgets show. */
async function readSharedFigures(isHindi: boolean): Promise<PreviewFigures> {
  // One instant serves both the date key and the record, so the two cannot fall on different days
  // around midnight.
  const now = new Date();
  const shared = shownCycle(await StorageService.getPartnerCycleData(), toDateKey(now), isHindi ? 'hi' : 'en');
  const { phaseName: phase = '' } = buildPartnerWidgetRecord(shared, { config: DEFAULT_WIDGET_CONFIG, isHindi, now });
  const { cycleDay: day, cycleLength: length, nextPeriod } = shared ?? {};
  // A day or length of 0 counts as missing here, just like undefined, and leaves only the phase to
  // show.
  if (!day || !length || !nextPeriod) return { phase };
  return { phase, cycle: { day, length, daysLeft: nextPeriod.daysUntil, daysLate: nextPeriod.daysLate } };
}

/**
 * The order of the checks matters: a partner's figures come from the shared data, so that case is
 * settled before the cycle read here is examined for a pause or a prediction.
 */
async function readFigures(isHi: boolean): Promise<PreviewFigures> {
  const cycle = await readCycle(isHi).catch(ignoreFailure);
  if (!cycle) return SAMPLE_FIGURES;
  if (resolveAppMode(cycle.profile) === 'partner') return readSharedFigures(isHi);
  if (isCyclePaused(cycle)) return { phase: pausedPhaseName(cycle.profile, { isHindi: isHi, now: new Date() }) };
  const { prediction } = cycle;
  const isFertile = prediction.currentPhase === 'ovulatory';
  return {
    phase: prediction.phaseDisplayName,
    fertility: isFertile ? FERTILE : fertility(prediction, widgetTexts(isHi)).fertilitySubtitle,
    cycle: {
      day: prediction.currentCycleDay,
      length: prediction.calculatedAvgCycleLength,
      daysLeft: prediction.daysUntilNextPeriod,
      daysLate: prediction.daysLate,
    },
  };
}

/** Null when the read fails. A damaged config gives the defaults, so that saving repairs it. */
async function readConfig(): Promise<WidgetConfig | null> {
  const read = await StorageService.inspectWidgetConfig();
  if (read.status === 'failed') return null;
  // Stored fields win over the defaults: a value holding only the theme 'mint' keeps the defaults
  // for the rest. Any other status spreads false, which adds nothing.
  return { ...DEFAULT_WIDGET_CONFIG, ...(read.status === 'value' && read.value) };
}

/** Tells whether the widgets took the whole of it. */
async function sendToWidgets(config: WidgetConfig, isHi: boolean): Promise<boolean> {
  // Without a cycle there is no prediction to send, so only the theme goes out, and false tells
  // the caller that the widgets did not get everything.
  const cycle = await readCycle(isHi).catch(ignoreFailure);
  if (cycle) return WidgetSyncService.syncWidget(cycle.prediction, isHi, config);
  await WidgetSyncService.setWidgetTheme(config.theme);
  return false;
}

/** Her choices, which stay on the screen until she applies them. */
export function useWidgetChoices(toast: Toast) {
  const { isHi, pick, t } = useLanguage();
  const today = useToday();
  const [config, setConfig] = useState<WidgetConfig | null>();
  const [figures, setFigures] = useState(SAMPLE_FIGURES);
  const [attempt, setAttempt] = useState(0);
  const [appliedAt, setAppliedAt] = useState<number | null>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new attempt or day is the cue to read again
  useEffect(() => {
    Promise.all([readConfig(), readFigures(isHi)]).then(([stored, hers]) => {
      // Only undefined or null gives way to the stored value, so a reread at midnight or after a
      // change of language does not wipe out edits that are yet to be applied.
      setConfig((held) => held ?? stored);
      setFigures(hers);
    });
  }, [isHi, attempt, today]);

  useTimer(() => setAppliedAt(null), appliedAt === null ? null : APPLIED_MS, { key: appliedAt });

  return {
    /** Undefined until read, null when the read has failed. */
    config,
    figures,
    isApplied: appliedAt !== null,
    tryAgain: () => setAttempt((count) => count + 1),

    choose(choice: Partial<WidgetConfig>) {
      // While nothing is held, before the read or after a failed one, the choice is dropped: there
      // is no configuration to merge it into.
      setConfig((held) => held && { ...held, ...choice });
      // The mark has to go, since the screen no longer matches what was applied.
      setAppliedAt(null);
    },

    async handleApplyChanges() {
      if (!config) return;
      const isStored = await StorageService.saveWidgetConfig(config);
      // A failed save skips the widgets, so they are not given choices that storage lacks.
      const isSent = isStored && (await sendToWidgets(config, isHi));
      setAppliedAt(isSent ? Date.now() : null);
      if (isSent) Haptics.success();
      else if (isStored) toast.success(pick('Choices saved.', 'आपकी पसंद सहेज ली गई।'));
      else toast.error(t('errors.notSaved'));
    },
  };
}
