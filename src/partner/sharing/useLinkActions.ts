import { useState } from 'react';
import { messageOf } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import type { PartnerAcceptance } from '@/api/endpoints/partnerSharing';
import { runServerAction } from '@/api/runServerAction';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { ServerId } from '@/storage/types';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { Haptics } from '@/ui/motion/haptics';
import type { Toast } from '@/ui/overlays/useToast';
import { inviteCodeIn } from '../inviteCode';
import { endLink } from '../links';

const SHORTEST_CODE = 5;

/** Taking up an invitation, by its code or by its card. */
export function useAcceptance(toast: Toast, loadFresh: () => Promise<void>, onAccepted: () => void) {
  const { pick } = useLanguage();
  const [code, setCode] = useState('');
  const [isAccepting, run] = useOneAtATime();

  async function send(acceptance: PartnerAcceptance, refused: string) {
    await runServerAction(() => apiService.acceptPartnerInvite(acceptance), refused);
    toast.success(pick('Successfully connected with partner!', 'पार्टनर से जुड़ गए!'));
    if (acceptance.invite_code) setCode('');
    onAccepted();
  }

  const accept = (acceptance: PartnerAcceptance, refused: string, failed: string) =>
    run(async () => {
      await send(acceptance, refused).catch((failure) => toast.error(messageOf(failure) || failed));
      // Its card stands until then: accepted, it would be refused at the next tap; refused, it may have been taken back.
      await loadFresh();
    });

  function acceptCode() {
    const invite_code = inviteCodeIn(code, SHORTEST_CODE);
    if (!invite_code) {
      Haptics.warning();
      return toast.error(pick('Please enter a valid invite code.', 'कृपया वैध निमंत्रण कोड दर्ज करें।'));
    }
    void accept(
      { invite_code },
      pick('Invalid code or error.', 'अमान्य कोड या त्रुटि।'),
      pick('Verification failed.', 'कोड सत्यापन विफल।'),
    );
  }

  const acceptLink = (id: ServerId) =>
    accept(
      { partner_sharing_id: id },
      pick('Failed to connect.', 'कनेक्ट करने में विफल।'),
      pick('Error connecting.', 'त्रुटि हुई।'),
    );

  return { code, setCode, isAccepting, acceptCode, acceptLink };
}

export type Acceptance = ReturnType<typeof useAcceptance>;

type Ending = { id: ServerId; name: string; isInvitation?: boolean };

/** Ending a link, from either side, or declining one. It leaves the screen at once, and comes back if the server has kept it. */
export function useDisconnect(toast: Toast, loadFresh: () => Promise<void>) {
  const { pick } = useLanguage();
  const [target, setTarget] = useState<Ending>();
  const [leavingIds, setLeavingIds] = useState<ServerId[]>([]);
  const close = () => setTarget(undefined);

  async function confirm() {
    if (!target) return;
    const { id, isInvitation } = target;
    close();
    setLeavingIds((ids) => [...ids, id]);
    await endLink(id, pick('Failed to disconnect.', 'हटाने में विफल।')).then(
      () =>
        toast.info(
          isInvitation
            ? pick('Invitation declined.', 'निमंत्रण अस्वीकार किया गया।')
            : pick('Partner disconnected.', 'कनेक्शन हटा दिया गया।'),
        ),
      (failure) => {
        toast.error(messageOf(failure) || pick('Error disconnecting partner.', 'त्रुटि हुई।'));
        // At once: while it is out of sight she would take it for ended.
        setLeavingIds((ids) => ids.filter((other) => other !== id));
      },
    );
    await loadFresh();
  }

  return {
    target,
    ask: (id: ServerId, name: string) => setTarget({ id, name }),
    askToDecline: (id: ServerId, name: string) => setTarget({ id, name, isInvitation: true }),
    close,
    confirm,
    stands: ({ id }: { id: ServerId }) => !leavingIds.includes(id),
  };
}
