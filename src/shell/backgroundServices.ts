import { useEffect } from 'react';
import { apiService } from '@/api/apiService';
import { PartnerService, startPartnerSync } from '@/partner/partnerService';
import { appState } from '@/platform/appState';
import { startReminders } from '@/reminders/notificationService';
import { startWidgetSync, WidgetSyncService } from '@/reminders/widgetSyncService';

function catchUp() {
  void WidgetSyncService.checkAndSyncPendingActions();
  void apiService.forgetLapsedRegistration();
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
