import { useEffect } from 'react';
import { apiService } from '@/api/apiService';
import { isRestoreCutOff, isUploadOwed } from '@/api/vault/uploadHold';
import { ignoreFailure } from '@/base/failures';
import { PartnerService, startPartnerSync } from '@/partner/partnerService';
import { appState } from '@/platform/appState';
import { laterCode } from '@/platform/laterCode';
import { startReminders } from '@/reminders/notificationService';
import { startWidgetSync, WidgetSyncService } from '@/reminders/widgetSyncService';

/** She may have closed the app, or lost the line, before her backup had come down or gone up after a sign-in. */
async function finishSignIn() {
  if (!(await isRestoreCutOff()) && !(await isUploadOwed())) return;
  const entry = await laterCode.import(() => import('@/account/entry/finishSignIn'));
  await entry.finishSignIn();
}

function catchUp() {
  void WidgetSyncService.checkAndSyncPendingActions();
  void apiService.forgetLapsedRegistration();
}

const catchUpOnSignIn = () => void finishSignIn().catch(ignoreFailure);

const askForHerCycle = () => void PartnerService.fetchPartnerStatusWithHashCheck(false);

/** The work that goes on beside the screens for as long as the app runs. None of it fails or is waited for. */
export function useBackgroundServices(isPartner: boolean, isShut: boolean): void {
  useEffect(() => {
    catchUp();
    const stops = [appState.onForeground(catchUp), startReminders(), startPartnerSync(), startWidgetSync()];
    return () => {
      for (const stop of stops) stop();
    };
  }, []);

  // Not under the lock, where her backup could change the PIN that she is typing.
  useEffect(() => {
    if (isShut) return;
    catchUpOnSignIn();
    return appState.onForeground(catchUpOnSignIn);
  }, [isShut]);

  useEffect(() => {
    if (!isPartner) return;
    askForHerCycle();
    return appState.onForeground(askForHerCycle);
  }, [isPartner]);
}
