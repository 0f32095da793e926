/*
 * Offers the two ways to start following somebody: answering an invitation addressed to this
 * account, or typing an invite code. Both cards work through the one acceptance object that the
 * screen creates, so the code being typed and the busy flag live outside them. Declining takes
 * another path and is passed to the caller with the link's id and name.
 */
import { Heart, KeyRound } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { PartnerConnection, ServerId } from '@/storage/types';
import { Button } from '@/ui/controls/Button';
import { PanelCard } from '@/ui/display/PanelCard';
import { useTone } from '@/ui/look/tones';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { InfoParagraph } from '@/ui/page/SettingsPieces';
import { CardTitle, CodeField } from '../pieces';
import type { Acceptance } from './useLinkActions';

type InvitationCardProps = {
  link: PartnerConnection;
  ownEmail?: string;
  acceptance: Acceptance;
  onDecline: (id: ServerId, name: string) => void;
};

/**
 * isAccepting is one flag for the whole acceptance object, not one per link. While any request
 * runs, the button on each invitation and the one on the code card are busy together.
 */
export function InvitationCard({ link, ownEmail = '', acceptance, onDecline }: InvitationCardProps) {
  const { pick } = useLanguage();
  const { strong, soft, border } = useTone('success');
  // Used in the sentence and again for onDecline, so both name the sender alike. An empty name
  // also falls back to the general wording.
  const name = link.user?.name || pick('Your partner', 'आपकी साथी');
  // Only the English sentence mentions ownEmail; the Hindi one just says that the invitation came
  // to your email.
  return (
    <Animated3DEntrance>
      <PanelCard className="shadow-none" style={{ backgroundColor: soft, borderColor: border }}>
        <CardTitle
          icon={<Heart size={20} color={strong} fill={strong} />}
          tone={strong}
          title={pick('Pending Partner Invitation', 'नया साथी निमंत्रण प्राप्त हुआ!')}
        />
        <InfoParagraph>
          {pick(
            `${name} invited (${ownEmail}) to view their cycle care.`,
            `${name} ने आपके ईमेल पर चक्र साझा करने का निमंत्रण भेजा है।`,
          )}
        </InfoParagraph>
        <Button
          tone="success"
          label={pick('Accept & Connect', 'स्वीकार करें और जुड़ें')}
          busy={acceptance.isAccepting}
          onPress={() => acceptance.acceptLink(link.id)}
        />
        <Button variant="link" label={pick('Decline', 'अस्वीकार करें')} onPress={() => onDecline(link.id, name)} />
      </PanelCard>
    </Animated3DEntrance>
  );
}

export function CodeCard({ acceptance }: { acceptance: Acceptance }) {
  // The field is controlled by code and setCode. The keyboard's submit key and the Link button
  // call the same acceptCode, which takes the code from the shared state rather than from an
  // argument of this card.
  const { code, setCode, isAccepting, acceptCode } = acceptance;
  const { pick } = useLanguage();
  return (
    <PanelCard>
      <CardTitle icon={KeyRound} title={pick('Connect with Invite Code', 'निमंत्रण कोड से जुड़ें')} />
      <InfoParagraph className="text-[13px] leading-5">
        {pick(
          'If your partner sent an invite code via email or WhatsApp, enter it below:',
          'यदि आपकी साथी ने आपको ईमेल या WhatsApp पर कोड भेजा है, तो यहाँ दर्ज करें:',
        )}
      </InfoParagraph>
      <View className="flex-row gap-2">
        <CodeField className="min-w-0 flex-1" value={code} onChangeText={setCode} onSubmitEditing={acceptCode} />
        <Button size="lg" label={pick('Link', 'जुड़ें')} busy={isAccepting} onPress={acceptCode} />
      </View>
    </PanelCard>
  );
}
