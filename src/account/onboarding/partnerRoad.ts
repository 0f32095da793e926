import { messageOf } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import { runServerAction } from '@/api/runServerAction';
import { ignoreFailure } from '@/base/failures';
import { inviteCodeIn } from '@/partner/inviteCode';
import { PartnerService } from '@/partner/partnerService';
import { StorageService } from '@/storage/storageService';
import type { AppMode } from '@/storage/types';
import { type Account, finalizeOnboarding, offerAnotherSave, persistProfileForMode } from './endings';
import type { Flow } from './flow';

async function inspectLinks(flow: Flow) {
  const partnerState = await PartnerService.autoConnectOrInspectPartnerState();
  flow.change({ partnerState });
  return partnerState;
}

async function finishIfLinked(flow: Flow, user: Account): Promise<boolean> {
  const code = inviteCodeIn(flow.form.partnerInviteCode);
  // The next step shows the code again, and says what is wrong with it.
  if (code) await apiService.acceptPartnerInvite(code).catch(ignoreFailure);
  const { connected, cycleData, activeConnection } = await inspectLinks(flow);
  if (!connected) return false;

  const tracker = cycleData?.tracker_name || activeConnection?.tracker_name || flow.pick('your partner', 'आपकी साथी');
  const message = flow.pick(
    `Partner Mode ready! Viewing live updates shared by ${tracker}.`,
    `पार्टनर मोड तैयार है! अब आप ${tracker} का लाइव चक्र देख सकते हैं।`,
  );
  await finalizeOnboarding(flow, user, 'partner', message);
  return true;
}

/** After a sign-in in partner mode: home when a link stands, else the step that names who has invited him. */
export function enterAsPartner(flow: Flow, user: Account): Promise<void> {
  return flow.whileBusy('partnerBusy', async () => {
    if (await finishIfLinked(flow, user).catch(() => false)) return;
    await persistProfileForMode(flow, user, 'partner', false);
    flow.change({ step: 'partner_connect' });
  });
}

/** Someone who is invited and has logged no period has probably overlooked the choice of mode. True when it asks. */
export async function askIfInvited(flow: Flow, user: Account): Promise<boolean> {
  // She has seen the invitations, and chosen her own cycle since.
  if (flow.form.partnerState) return false;
  if ((await StorageService.getPeriodLogs()).length > 0) return false;
  const { acceptedIncoming, pendingIncoming } = await inspectLinks(flow);
  if (acceptedIncoming.length + pendingIncoming.length === 0) return false;
  await persistProfileForMode(flow, user, 'period', false);
  flow.change({ step: 'partner_prompt' });
  return true;
}

export async function handleAcceptPartnerFromOnboarding(flow: Flow, typedCode: string): Promise<void> {
  const { popup, pick } = flow;
  const code = inviteCodeIn(typedCode);
  if (!code) {
    return popup.alert(
      pick('Invite Code Required', 'कोड आवश्यक'),
      pick('Please enter the invite code shared by your partner.', 'कृपया अपनी साथी का आमंत्रण कोड दर्ज करें।'),
      'warning',
    );
  }

  try {
    await flow.whileBusy('partnerBusy', async () => {
      await runServerAction(() => apiService.acceptPartnerInvite(code));
      await inspectLinks(flow);
      const message = pick('Connected with your partner!', 'पार्टनर से सफलतापूर्वक जुड़ गए!');
      await finalizeOnboarding(flow, flow.form.authUser, 'partner', message);
    });
  } catch (failure) {
    if (flow.hasEnded) return;
    popup.alert(
      pick('Could Not Connect', 'कनेक्शन विफल'),
      messageOf(failure) || pick('Invalid or expired invite code.', 'कृपया आमंत्रण कोड दोबारा जांचें।'),
      'error',
    );
  }
}

export function finishInMode(flow: Flow, appMode: AppMode, message?: string): Promise<void> {
  return finalizeOnboarding(flow, flow.form.authUser, appMode, message).catch(() =>
    offerAnotherSave(flow, () => finishInMode(flow, appMode, message)),
  );
}

/** Anybody can invite his address, so an invitation is only ever accepted by its name or its code. */
export async function openPartnerMode(flow: Flow): Promise<void> {
  if (flow.form.partnerState?.connected) await finishInMode(flow, 'partner');
  else flow.change({ step: 'partner_connect', selectedAppMode: 'partner' });
}
