import { apiService } from '@/api/apiService';
import { toDateKey } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { createTaskQueue } from '@/base/taskQueue';
import { shownCycle } from '@/partner/shownCycle';
import { appState } from '@/platform/appState';
import { type WidgetValues, widgetModule } from '@/platform/widgetModule';
import type { CyclePrediction } from '@/prediction/types';
import { resolveAppMode } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import type { AppMode, DailyLog, WidgetConfig, WidgetThemeId } from '@/storage/types';
import { waterAmountMl } from '@/storage/water';
import { DEFAULT_WIDGET_CONFIG } from '@/storage/widgetPreferences';
import { followRecords } from './followRecords';
import { readCycle } from './readCycle';
import { applyWidgetActions } from './widgetActions';
import {
  buildBlankWidgetRecord,
  buildPartnerWidgetRecord,
  buildWidgetRecord,
  type WidgetSetting,
} from './widgetRecord';

/** A record is read and sent as one step, so that an older one never lands on a blank or a masked one. */
const inOrder = createTaskQueue();

/** Rejects when the config can't be read: the defaults would unmask what she has masked. */
async function readConfig(): Promise<WidgetConfig> {
  const read = await StorageService.inspectWidgetConfig();
  if (read.status === 'none') return DEFAULT_WIDGET_CONFIG;
  if (read.status === 'value') return read.value;
  throw new Error('The widget config could not be read.');
}

async function settingOf(isHindi: boolean, config?: WidgetConfig | null): Promise<WidgetSetting> {
  return { config: config ?? (await readConfig()), isHindi, now: new Date() };
}

async function partnerRecord(setting: WidgetSetting) {
  const status = await StorageService.getPartnerCycleData();
  return buildPartnerWidgetRecord(shownCycle(status, toDateKey(setting.now), setting.isHindi ? 'hi' : 'en'), setting);
}

async function recordFor(prediction: CyclePrediction, setting: WidgetSetting) {
  const profile = await StorageService.readProfile();
  if (!profile) return buildBlankWidgetRecord(setting.now);
  if (resolveAppMode(profile) === 'partner') return partnerRecord(setting);
  const [dailyLogs, periodLogs] = await Promise.all([StorageService.getDailyLogs(), StorageService.getPeriodLogs()]);
  return buildWidgetRecord({ profile, prediction, dailyLogs, periodLogs }, setting);
}

const send = (build: () => Promise<WidgetValues>) => inOrder(async () => widgetModule.updateWidgetData(await build()));

const sendBlank = () => send(async () => buildBlankWidgetRecord(new Date()));

/** Feeds the home-screen widgets. No operation rejects; `config` is for a choice that may not be stored yet. */
export const WidgetSyncService = {
  /** In partner mode the shared cycle is sent in place of the prediction, and without a profile a blank record. */
  async syncWidget(prediction: CyclePrediction, isHindi = false, config?: WidgetConfig | null): Promise<boolean> {
    if (!widgetModule.isAvailable()) return false;
    try {
      await send(async () => recordFor(prediction, await settingOf(isHindi, config)));
      return true;
    } catch (error) {
      console.warn('Miravel Care Widget sync failed:', error);
      return false;
    }
  },

  async syncPartnerWidget(isHindi = false, config?: WidgetConfig | null): Promise<boolean> {
    if (!widgetModule.isAvailable()) return false;
    try {
      await send(async () => partnerRecord(await settingOf(isHindi, config)));
      return true;
    } catch {
      return false;
    }
  },

  /** The water alone, after a tap that changes nothing else. Today's record may be one of thousands. */
  async syncWater(today: DailyLog): Promise<void> {
    if (!widgetModule.isAvailable()) return;
    await send(async () => ({ hydrationCurrentMl: waterAmountMl(today) })).catch(ignoreFailure);
  },

  async setWidgetTheme(themeId: WidgetThemeId): Promise<boolean> {
    if (!widgetModule.canSetTheme()) return false;
    try {
      await widgetModule.setWidgetTheme(themeId);
      return true;
    } catch (error) {
      console.warn('Failed to set widget theme:', error);
      return false;
    }
  },

  checkAndSyncPendingActions: (): Promise<void> =>
    applyWidgetActions().catch((error) => console.warn('Failed to sync pending widget actions:', error)),
};

apiService.registerSessionResetHook(() => void sendBlank().catch(ignoreFailure));

/** What she has logged on other screens than the home reaches the widgets as they come into view. */
async function syncOnLeaving(): Promise<void> {
  if (!widgetModule.isAvailable()) return;
  const isHindi = (await StorageService.readProfile())?.language === 'hi';
  await WidgetSyncService.syncWidget((await readCycle(isHindi)).prediction, isHindi);
}

/**
 * Clears the widgets when the profile goes or partner mode begins, and keeps a partner's current, as the home screen
 * does for a tracker's. Returns the call that stops it.
 */
export function startWidgetSync(): () => void {
  let before: AppMode | 'nobody' | undefined;
  const stopLeaving = appState.subscribe((phase) => {
    if (phase === 'background') syncOnLeaving().catch(ignoreFailure);
  });
  const stopFollowing = followRecords(async () => {
    if (!widgetModule.isAvailable()) return;
    const profile = await StorageService.readProfile();
    const mode = profile ? resolveAppMode(profile) : 'nobody';
    const isLeftBehind = mode === 'nobody' || (mode === 'partner' && before !== undefined);
    if (isLeftBehind && mode !== before) await sendBlank();
    before = mode;
    if (mode === 'partner') await WidgetSyncService.syncPartnerWidget(profile?.language === 'hi');
  });
  return () => {
    stopLeaving();
    stopFollowing();
  };
}
