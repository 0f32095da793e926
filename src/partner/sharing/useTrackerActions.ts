import { useState } from 'react';
import { messageOf, statusOf } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import { runServerAction } from '@/api/runServerAction';
import { timeOfChange } from '@/base/dates';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { StorageService } from '@/storage/storageService';
import type { PartnerConnection } from '@/storage/types';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { Haptics } from '@/ui/motion/haptics';
import { showGlobalPopup } from '@/ui/overlays/CustomPopupProvider';
import type { Toast } from '@/ui/overlays/useToast';
import type { OutgoingCycle, WithholdReason } from '../outgoingCycle';
import { PartnerService } from '../partnerService';
import { overrulesOtherPhone, revealsPregnancy } from '../pregnancyNotice';
import type { LinkSettings } from './switches';
import { useSwitches } from './useSwitches';

export const NO_PARTNER_YET: Bilingual = { en: 'No Partner Connected Yet', hi: 'कोई साथी अभी तक नहीं जुड़ा है' };

const WHY_WITHHELD: Record<WithholdReason, Bilingual> = {
  restoreOwed: {
    en: 'No cycle was sent: restore your cloud backup to this phone first.',
    hi: 'चक्र नहीं भेजा गया: पहले अपना क्लाउड बैकअप इस फ़ोन पर रीस्टोर करें।',
  },
  unreadable: {
    en: "No cycle was sent: your records couldn't be read.",
    hi: 'चक्र नहीं भेजा गया: आपके रिकॉर्ड पढ़े नहीं जा सके।',
  },
  noCycle: { en: 'No cycle was sent: log a period first.', hi: 'चक्र नहीं भेजा गया: पहले एक पीरियड दर्ज करें।' },
  private: {
    en: 'No cycle was sent: your pregnancy is not shared yet.',
    hi: 'चक्र नहीं भेजा गया: आपकी गर्भावस्था अभी साझा नहीं है।',
  },
};

/** Her partner has been told of a pregnancy, or of its end, that this phone knows nothing of. */
const MISSED_MODE = {
  title: { en: 'No summary was sent', hi: 'सारांश नहीं भेजा गया' },
  message: {
    en: 'Your partner knows of a change of mode that this phone has missed. Change the mode here, or tap "Sync" if your partner is to see this one.',
    hi: 'आपने दूसरे फ़ोन पर मोड बदला है; यह आपके साथी को पता है, पर इस फ़ोन को नहीं। यहाँ मोड बदलें, या साथी को यही मोड दिखाना हो तो "सिंक" दबाएँ।',
  },
};

const NEW_FORM = { isOpen: false, email: '', name: '', relationship: 'Spouse' };

/** What she can do on her side of the screen. It outlives a change of tab, with all that she has typed. */
export function useTrackerActions(outgoing: PartnerConnection[], toast: Toast, loadFresh: () => Promise<void>) {
  const { pick, language } = useLanguage();
  const [form, setForm] = useState(NEW_FORM);
  const switches = useSwitches(outgoing, form.isOpen);
  const [invitedEmail, setInvitedEmail] = useState<string>();
  const [isSyncing, runSync] = useOneAtATime();
  const [isMailing, runSummary] = useOneAtATime();
  const [isInviting, runInvitation] = useOneAtATime();

  const changeForm = (change: Partial<typeof NEW_FORM>) => setForm((before) => ({ ...before, ...change }));
  const report = (fallback: string) => (failure: unknown) => toast.error(messageOf(failure) || fallback);

  /** What she sends by hand, once she has agreed to whatever pregnancy it tells of. */
  async function cycleToSend(): Promise<OutgoingCycle> {
    const cycle = await PartnerService.buildOutgoingCycle(language);
    const isAgreed = cycle.withheld === 'private' && (await revealsPregnancy(language));
    return isAgreed ? PartnerService.buildOutgoingCycle(language) : cycle;
  }

  async function applyToLinks(changes: Partial<LinkSettings>, { payload, modeChangedAt }: Partial<OutgoingCycle> = {}) {
    const { auto_email_updates, ...permissions } = changes;
    const named = Object.keys(permissions).length > 0 ? permissions : undefined;
    const { data } = await runServerAction(
      () => apiService.syncPartnerCycle(payload, named, { autoEmailUpdates: auto_email_updates, modeChangedAt }),
      'Sync failed',
    );
    switches.markSent(changes);
    return data;
  }

  /** Nothing goes out before every link has closed what the form shows off: also a link that this phone hasn't listed. */
  async function sendByHand(send: () => Promise<unknown>) {
    if (Object.keys(switches.closed).length > 0) await applyToLinks(switches.closed);
    await send().finally(() => void loadFresh());
  }

  async function sync() {
    const { unsent, closed, hasUnsent } = switches;
    const cycle = await cycleToSend();
    const { payload, withheld } = cycle;
    if (withheld && !hasUnsent) return toast.warning(WHY_WITHHELD[withheld][language]);

    const data = await applyToLinks({ ...unsent, ...closed }, cycle);
    void loadFresh();
    if (outgoing.length === 0 && !data.synced_partners_count) return toast.info(NO_PARTNER_YET[language]);
    const applied = pick('Your switches were applied.', 'आपके विकल्प लागू हो गए।');
    if (withheld) return toast.warning(`${applied} ${WHY_WITHHELD[withheld][language]}`);

    const { missed_change_at: missed } = data;
    if (missed) {
      const isRight = payload.pregnancyMode ? revealsPregnancy(language) : overrulesOtherPhone(language);
      if (!(await isRight)) return hasUnsent ? toast.info(applied) : undefined;
      await StorageService.updateProfile((profile) => ({ ...profile, modeChangedAt: timeOfChange(missed) }));
      await applyToLinks({}, await PartnerService.buildOutgoingCycle(language));
      void loadFresh();
    }
    toast.success(pick('Cycle data synced with partner!', 'चक्र स्थिति साथी को सिंक कर दी गई!'));
  }

  function reportSummary(failure: unknown) {
    if (statusOf(failure) !== 409) return report('Failed to send email summary')(failure);
    toast.hide();
    showGlobalPopup({ type: 'warning', title: MISSED_MODE.title[language], message: MISSED_MODE.message[language] });
  }

  async function emailSummary() {
    const { payload, withheld, modeChangedAt } = await cycleToSend();
    if (withheld) return toast.warning(WHY_WITHHELD[withheld][language]);
    toast.info(pick('Sending email summary...', 'ईमेल सारांश भेजा जा रहा है...'));
    const send = () => apiService.sendPartnerEmailSummary(payload, undefined, undefined, modeChangedAt);
    await sendByHand(async () => {
      // First, since a push that begins or ends a pregnancy takes back the letters that still wait.
      await PartnerService.autoSyncIfChanged(language);
      await runServerAction(send, 'Email delivery failed');
    });
    toast.success(pick('Cycle summary emailed successfully!', 'चक्र सारांश ईमेल पर भेजा गया!'));
  }

  async function invite() {
    const email = form.email.trim().toLowerCase();
    if (!email.includes('@')) {
      Haptics.warning();
      return toast.error(pick('Please enter a valid email address.', 'कृपया एक वैध ईमेल पता दर्ज करें।'));
    }
    const { auto_email_updates, ...permissions } = switches.settings;
    const { payload, withheld, modeChangedAt } = await cycleToSend();
    if (withheld === 'private') return;
    const invitation = {
      partner_email: email,
      partner_name: form.name.trim() || undefined,
      relationship: form.relationship,
      permissions,
      shared_payload: payload,
      mode_changed_at: modeChangedAt,
      auto_email_updates,
    };
    await sendByHand(() => {
      // What she has opened was meant for this invitation, however it ends: no later "Sync" opens it for the others.
      switches.markSent(switches.settings);
      const refused = pick('Failed to send invitation.', 'निमंत्रण भेजने में विफल।');
      return runServerAction(() => apiService.invitePartner(invitation), refused);
    });
    toast.success(pick(`Invitation email sent to ${email}!`, `निमंत्रण ईमेल ${email} पर भेजा गया!`));
    changeForm({ isOpen: false, email: '', name: '' });
    setInvitedEmail(email);
  }

  return {
    switches,
    form,
    changeForm,
    hasUnsent: () => switches.hasUnsentOff || (form.isOpen && Boolean(form.email.trim() || form.name.trim())),
    invitedEmail,
    closeInvited: () => setInvitedEmail(undefined),
    isSyncing,
    isMailing,
    isInviting,
    sync: () => runSync(() => sync().catch(report('Sync error'))),
    emailSummary: () => runSummary(() => emailSummary().catch(reportSummary)),
    invite: () => runInvitation(() => invite().catch(report(pick('Server error occurred.', 'सर्वर त्रुटि।')))),
  };
}

export type TrackerActions = ReturnType<typeof useTrackerActions>;
