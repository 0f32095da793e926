import { todayKey } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { PartnerService } from '@/partner/partnerService';
import { agreesToSharePregnancy } from '@/partner/pregnancyNotice';
import { dueDateOnEntering } from '@/prediction/dueDate';
import { baselineOf } from '@/prediction/learning';
import { NotificationService } from '@/reminders/notificationService';
import { WidgetSyncService } from '@/reminders/widgetSyncService';
import { withItsDays } from '@/storage/periodDays';
import { datedPeriods } from '@/storage/pregnancy';
import { blankProfile } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage, AppMode, UserProfile } from '@/storage/types';
import { predictForWidget } from '../predictForWidget';

async function followPartner(isHindi: boolean): Promise<void> {
  await NotificationService.rearmCycleReminders().catch(ignoreFailure);
  PartnerService.fetchPartnerStatusWithHashCheck().catch(ignoreFailure);
  WidgetSyncService.syncPartnerWidget(isHindi).catch(ignoreFailure);
}

/** Stores a change of the mode or the due date, then does what that mode needs. Rejects only when the write fails. */
export async function persistProfileUpdate(change: (stored: UserProfile) => UserProfile, language: AppLanguage) {
  const profile = await StorageService.updateProfile(change, blankProfile());
  if (profile.appMode === 'partner') await followPartner(language === 'hi');
  else await predictForWidget(profile, language);
  return profile;
}

/**
 * Gives the stored profile, or null when she would rather not have her partner see a pregnancy. A due date outlives the
 * pregnancy mode, and is there again when she comes back to that pregnancy.
 */
export async function switchAppMode(appMode: AppMode, language: AppLanguage): Promise<UserProfile | null> {
  if (appMode !== 'mother') return persistProfileUpdate((stored) => ({ ...stored, appMode }), language);
  if (!(await agreesToSharePregnancy(language))) return null;

  const [periods, days] = await Promise.all([StorageService.readPeriodLogs(), StorageService.readDailyLogs()]);
  return persistProfileUpdate((stored) => {
    // One that began with a spotting shows only by its later days that it was a period.
    const wholePeriods = datedPeriods(periods).map((period) =>
      period.flow === 'spotting' ? withItsDays(period, days, baselineOf(stored).period) : period,
    );
    return {
      ...stored,
      appMode,
      isPregnancyPrivate: undefined,
      pregnancyDueDate: dueDateOnEntering(stored, wholePeriods, todayKey()),
    };
  }, language);
}
