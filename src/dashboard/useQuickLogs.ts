/*
 * Turns each tap into a change for the shared `TodayLog`, which shows it before it is stored. What
 * a tap leads to further, such as the widget, the rating prompt or the burst, waits for the stored
 * record and is left out when `save` gives null. The effect starts the reading anew for each day
 * and ends it on unmount.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { WidgetSyncService } from '@/reminders/widgetSyncService';
import { useToday } from '@/ui/lifecycle/useToday';
import { FestivalSkyEvents } from '@/ui/sky/festivalSkyEvents';
import { addGlass, hasSupplement, resetWater, stepSleep, toggleSupplement } from './quickLogs';
import { recordLogAndMaybePromptReview } from './ratingService';
import type { DayChange, TodayLog } from './todayLog';

/** Today's record, undefined until read, and the taps that change it. */
export function useQuickLogs(todayLog: TodayLog, onError: (message: string) => void) {
  const { language, t } = useLanguage();
  const today = useToday();
  const day = useSyncExternalStore(todayLog.subscribe, todayLog.shown);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new day has a record of its own
  useEffect(() => todayLog.followStore(), [todayLog, today]);

  async function save(change: DayChange, isQuiet?: boolean) {
    const saved = await todayLog.change(change, { isQuiet });
    if (!saved) onError(t('errors.notSaved'));
    return saved;
  }

  async function handleAddWater() {
    // Quiet, so that the store's notice for this save can be taken as the home's own and needn't
    // load everything again.
    const saved = await save(addGlass, true);
    if (!saved) return;
    void WidgetSyncService.syncWater(saved);
    await recordLogAndMaybePromptReview(language);
  }

  async function handleResetWater() {
    await save(resetWater);
  }

  async function handleQuickSleep() {
    if (await save(stepSleep)) await recordLogAndMaybePromptReview(language);
  }

  async function handleToggleSupplement() {
    const saved = await save(toggleSupplement);
    if (saved && hasSupplement(saved)) FestivalSkyEvents.triggerBurst();
  }

  return { day, handleAddWater, handleResetWater, handleQuickSleep, handleToggleSupplement };
}
