import { useEffect } from 'react';
import { apiService } from '@/api/apiService';
import { isUploadOwed } from '@/api/vault/uploadHold';
import { ignoreFailure } from '@/base/failures';
import { PartnerService, startPartnerSync } from '@/partner/partnerService';
import { appState } from '@/platform/appState';
import { laterCode } from '@/platform/laterCode';
import { startReminders } from '@/reminders/notificationService';
import { startWidgetSync, WidgetSyncService } from '@/reminders/widgetSyncService';

/** She may have closed the app, or lost the line, before the first backup after a sign-in had gone up. */
async function sendOwedUpload() {
  if (!(await isUploadOwed())) return;
  const { CloudSyncService } = await laterCode.import(() => import('@/account/cloudSyncService'));
  await CloudSyncService.sendOwedUpload();
}

function catchUp() {
  void WidgetSyncService.checkAndSyncPendingActions();
  void apiService.forgetLapsedRegistration();
  sendOwedUpload().catch(ignoreFailure);
}

const askForHerCycle = () => void PartnerService.fetchPartnerStatusWithHashCheck(false);

/** The work that goes on beside the screens for as long as the app runs. None of it fails or is waited for. */
export function useBackgroundServices(isPartner: boolean): void {
  useEffect(() => {
    catchUp();
    const stops = [appState.onForeground(catchUp), startReminders(), startPartnerSync(), startWidgetSync()];
    return () => {
      for (const stop of stops) stop();
    };
  }, []);

  useEffect(() => {
    if (!isPartner) return;
    askForHerCycle();
    return appState.onForeground(askForHerCycle);
  }, [isPartner]);
}
