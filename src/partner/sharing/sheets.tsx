import { Check, Trash2 } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { SheetFrame } from '@/ui/overlays/SheetFrame';
import { InfoParagraph } from '@/ui/page/SettingsPieces';

/** Each is open while it has somebody to name. */
export function InvitationSentSheet({ email, onClose }: { email?: string; onClose: () => void }) {
  const { pick } = useLanguage();
  return (
    <SheetFrame
      visible={email !== undefined}
      icon={Check}
      tone="success"
      title={pick('Invitation Sent!', 'ईमेल निमंत्रण भेजा गया!')}
      footer={<Button size="lg" label={pick('Got It', 'ठीक है')} onPress={() => onClose()} />}
      onClose={onClose}
    >
      <InfoParagraph>
        {pick(
          `Invitation sent to ${email} with a direct app link. This cycle share is strictly linked to ${email}.`,
          `निमंत्रण ईमेल ${email} पर भेज दिया गया है। ऐप डाउनलोड लिंक ईमेल में शामिल है और शेयरिंग केवल इसी ईमेल (${email}) से जुड़ेगी।`,
        )}
      </InfoParagraph>
    </SheetFrame>
  );
}

type DisconnectSheetProps = {
  target?: { name: string; isInvitation?: boolean };
  onConfirm: () => void;
  onClose: () => void;
};

export function DisconnectSheet({ target, onClose, onConfirm }: DisconnectSheetProps) {
  const { pick } = useLanguage();
  const { name, isInvitation } = target ?? {};
  return (
    <SheetFrame
      destructive
      visible={target !== undefined}
      icon={Trash2}
      title={
        isInvitation
          ? pick('Decline Invitation?', 'निमंत्रण अस्वीकार करें?')
          : pick('Disconnect Partner?', 'साथी कनेक्शन हटाएं?')
      }
      confirmLabel={isInvitation ? pick('Decline', 'अस्वीकार करें') : pick('Disconnect', 'हटाएं')}
      onConfirm={onConfirm}
      onClose={onClose}
    >
      <InfoParagraph>
        {isInvitation
          ? pick(
              `You won't hear of invitations from ${name} any more. You can still connect with an invite code.`,
              `${name} के और निमंत्रण आपको नहीं दिखेंगे। निमंत्रण कोड से फिर भी जुड़ा जा सकता है।`,
            )
          : pick(
              `Are you sure you want to stop sharing cycle updates with ${name}?`,
              `क्या आपको ${name} के साथ चक्र शेयरिंग समाप्त करनी है?`,
            )}
      </InfoParagraph>
    </SheetFrame>
  );
}

export function DisconnectButton({ onPress }: { onPress: () => void }) {
  const { pick } = useLanguage();
  return (
    <Button
      size="sm"
      variant="link"
      tone="destructive"
      icon={Trash2}
      label={pick('Disconnect', 'हटाएं')}
      onPress={() => onPress()}
    />
  );
}
