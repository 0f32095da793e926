import { toDateKey } from '@/base/dates';
import { shownCycle } from '@/partner/shownCycle';
import { widgetModule } from '@/platform/widgetModule';
import type { CyclePrediction } from '@/prediction/types';
import { resolveAppMode } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import type { WidgetConfig, WidgetThemeId } from '@/storage/types';
import { followRecords } from './followRecords';
import { applyWidgetActions } from './widgetActions';
import { buildPartnerWidgetRecord, buildWidgetRecord, type WidgetSetting } from './widgetRecord';

async function settingOf(isHindi: boolean, config?: WidgetConfig | null): Promise<WidgetSetting> {
  return { config: config ?? (await StorageService.getWidgetConfig()), isHindi, now: new Date() };
}

/** Feeds the home-screen widgets. No operation rejects; `config` is for a choice that may not be stored yet. */
export const WidgetSyncService = {
  /** In partner mode the shared cycle is sent in place of the prediction. */
  async syncWidget(prediction: CyclePrediction, isHindi = false, config?: WidgetConfig | null): Promise<boolean> {
    if (!widgetModule.isAvailable()) return false;
    try {
      if (resolveAppMode(await StorageService.getProfile()) === 'partner') {
        return await WidgetSyncService.syncPartnerWidget(isHindi, config);
      }
      const [setting, dailyLogs, periodLogs] = await Promise.all([
        settingOf(isHindi, config),
        StorageService.getDailyLogs(),
        StorageService.getPeriodLogs(),
      ]);
      await widgetModule.updateWidgetData(buildWidgetRecord({ prediction, dailyLogs, periodLogs }, setting));
      return true;
    } catch (error) {
      console.warn('Miravel Care Widget sync failed:', error);
      return false;
    }
  },

  async syncPartnerWidget(isHindi = false, config?: WidgetConfig | null): Promise<boolean> {
    if (!widgetModule.isAvailable()) return false;
    try {
      const [setting, status] = await Promise.all([settingOf(isHindi, config), StorageService.getPartnerCycleData()]);
      const cycle = shownCycle(status, toDateKey(setting.now), isHindi ? 'hi' : 'en');
      await widgetModule.updateWidgetData(buildPartnerWidgetRecord(cycle, setting));
      return true;
    } catch {
      return false;
    }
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

/** Keeps a partner's widgets current, as the home screen does for a tracker's. Returns the call that stops it. */
export function startPartnerWidgetSync(): () => void {
  let showsHerCycle = false;
  return followRecords(async () => {
    const profile = await StorageService.getProfile();
    // A sign-out takes the profile together with her cycle, which has yet to leave the widgets.
    const isDue = resolveAppMode(profile) === 'partner' || (showsHerCycle && !profile);
    if (isDue) await WidgetSyncService.syncPartnerWidget(profile?.language === 'hi');
    showsHerCycle = resolveAppMode(profile) === 'partner';
  });
}
