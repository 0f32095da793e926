import { BookUser, Check, Copy, MessageSquare, Share2, ShieldCheck, Users } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { useTone } from '@/ui/look/tones';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { Caption } from '@/ui/text/Caption';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { Ends, HeroCard, SectionCard } from '../parts/cards';
import type { Invitation } from './useInvitation';

type OpensContacts = { onOpenContacts: () => void };
type CodeCardProps = OpensContacts & { invitation: Invitation; onBrowse: () => void };

export function CodeCard({ invitation, onOpenContacts, onBrowse }: CodeCardProps) {
  const { pick } = useLanguage();
  const { text, soft, border } = useTone();
  const { code, isCopied, handleCopyCode, handleShare } = invitation;
  return (
    <HeroCard>
      <Ends className="-mb-2 -mt-1">
        <Badge label={pick('Miravel Gift Tokens', 'गिफ्ट टोकन प्रोग्राम')} />
        <Button label={pick('Browse Rewards →', 'रिवॉर्ड्स देखें →')} variant="link" size="sm" onPress={onBrowse} />
      </Ends>
      <View className="gap-1">
        <Heading aria-level={2} className="font-extrabold leading-[30px]">
          {pick('Invite Friends, Earn Rewards', 'मित्रों को आमंत्रित करें, उपहार पाएं')}
        </Heading>
        <Caption className="text-[13px] leading-5">
          {pick(
            'Share your personal code. Earn Gift Tokens to unlock luxury self-care rewards & companion bonuses.',
            'अपने रेफरल कोड को साझा करें। जब आपके मित्र जुड़ेंगे, तो आपको एक्सक्लूसिव गिफ्ट और XP टोकन मिलेंगे।',
          )}
        </Caption>
      </View>
      <Ends
        className="gap-y-2 rounded-2xl border-2 border-dashed p-3.5"
        style={{ backgroundColor: soft, borderColor: border }}
      >
        <View className="shrink">
          <Caption className="text-[11px] font-bold">{pick('YOUR REFERRAL CODE', 'आपका रेफरल कोड')}</Caption>
          <Label
            selectable
            testID="referral-code"
            className="text-[22px] font-extrabold leading-8"
            style={{ color: text, letterSpacing: 2 }}
          >
            {code}
          </Label>
        </View>
        <Button
          label={isCopied ? pick('Copied', 'कॉपी हुआ') : pick('Copy', 'कॉपी')}
          icon={isCopied ? Check : Copy}
          variant="secondary"
          size="sm"
          tone={isCopied ? 'success' : 'accent'}
          onPress={handleCopyCode}
        />
      </Ends>
      <View className="flex-row flex-wrap gap-2.5">
        <Button
          label={pick('Share Link', 'लिंक शेयर करें')}
          icon={Share2}
          haptic="light"
          className="grow px-3"
          onPress={handleShare}
        />
        <Button
          label={pick('Invite Contacts', 'संपर्कों को चुनें')}
          icon={Users}
          variant="soft"
          haptic="light"
          className="grow px-3"
          onPress={onOpenContacts}
        />
      </View>
    </HeroCard>
  );
}

export function TextMessageCard({ onOpenContacts }: OpensContacts) {
  const { pick } = useLanguage();
  const safe = useTone('success');
  return (
    <Animated3DEntrance delay={80} distance={12}>
      <SectionCard icon={MessageSquare} title={pick('Invite Friends via SMS', 'SMS द्वारा तुरंत आमंत्रित करें')}>
        <Caption className="text-[13px] leading-5">
          {pick(
            'Select friends directly from your phone. Opens your native SMS app with a ready-to-send invite.',
            'अपने फोन संपर्कों में से चुनें। संदेश आपके मैसेंजर में खुलेगा ताकि आप भेजने से पहले देख सकें।',
          )}
        </Caption>
        <View className="flex-row items-center gap-2">
          <ShieldCheck size={16} color={safe.strong} />
          <Caption className="flex-1 font-semibold" style={{ color: safe.text }}>
            {pick('100% Private: Contacts never leave your device', '100% सुरक्षित: संपर्क फोन से बाहर कभी अपलोड नहीं होते')}
          </Caption>
        </View>
        <Button
          label={pick('Choose Contacts', 'संपर्क सूची खोलें')}
          icon={BookUser}
          variant="outline"
          tone="accent"
          haptic="light"
          onPress={onOpenContacts}
        />
      </SectionCard>
    </Animated3DEntrance>
  );
}
