import { useEffect } from 'react';
import { agreesToSharePregnancy } from '@/partner/pregnancyNotice';
import { CloudSyncService } from '../cloudSyncService';
import { onSignInHandedOver } from '../entry/handOver';
import { restoreAccount } from '../entry/restoreAccount';
import { type Account, finalizeOnboarding, keepAnsweredPeriod, offerAnotherSave, welcomeBack } from './endings';
import type { Flow } from './flow';
import { askIfInvited, enterAsPartner } from './partnerRoad';

async function enterChosenMode(flow: Flow, user: Account): Promise<void> {
  const mode = flow.form.selectedAppMode;
  if (mode === 'partner') return enterAsPartner(flow, user);
  if (mode === 'mother' && (await agreesToSharePregnancy(flow.i18n.language))) {
    const message = flow.pick('Welcome! Mother / Pregnancy Mode is active.', 'माँ / गर्भावस्था मोड सक्रिय हो गया है!');
    return finalizeOnboarding(flow, user, 'mother', message);
  }
  await keepAnsweredPeriod(flow, user);
  const isAsked = await askIfInvited(flow, user).catch(() => false);
  if (!isAsked) await finalizeOnboarding(flow, user, 'period');
}

/** Makes the phone ready for the account: its backup first, else the chosen mode. Rejects when a write fails. */
export function handleAuthSuccess(flow: Flow, user: Account, isNewAccount?: boolean): Promise<void> {
  flow.change({ authUser: user, partnerState: undefined });
  const settingUp = flow.whileBusy('isSettingUp', async () => {
    const { status, reason, hasOnboardedProfile, bringsPin } = await restoreAccount(user, isNewAccount);
    // The profile is stored first, and ends the first run. The PIN comes after all her records.
    if (hasOnboardedProfile && (status === 'restored' || bringsPin)) return welcomeBack(flow, user, bringsPin);
    if (hasOnboardedProfile && reason === 'phone') return offerAnotherSave(flow, () => retryRestore(flow));
    if (status === 'error') return flow.change({ step: 'restore_failed', restoreFailure: reason });
    return enterChosenMode(flow, user);
  });
  return settingUp.finally(() => void CloudSyncService.sendOwedUpload());
}

export function retryRestore(flow: Flow): Promise<void> {
  return handleAuthSuccess(flow, flow.form.authUser).catch(() => offerAnotherSave(flow, () => retryRestore(flow)));
}

/** A backup that hasn't come stays as it is: uploads are on hold until a restore has succeeded. */
export function goOnInChosenMode(flow: Flow): Promise<void> {
  return flow
    .whileBusy('finishBusy', () => enterChosenMode(flow, flow.form.authUser))
    .catch(() => offerAnotherSave(flow, () => goOnInChosenMode(flow)));
}

/** She has signed in on another screen, which the change of account took away, and is not asked to once more. */
export function useHandedOverSignIn(flow: Flow): void {
  useEffect(
    () =>
      onSignInHandedOver(({ user, restoreFailure }) =>
        flow.change({
          authUser: user,
          nameInput: user?.name ?? '',
          step: restoreFailure ? 'restore_failed' : 'questionnaire',
          restoreFailure,
        }),
      ),
    [flow],
  );
}
