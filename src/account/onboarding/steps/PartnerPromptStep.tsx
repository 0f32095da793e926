/*
 * Asks her, when an invitation was found for her account, whether to open the app in partner mode
 * or to track her own cycle. The step decides nothing by itself: openPartnerMode runs only on a
 * press, and OwnTrackingButton carries the other way.
 */
import { HeartHandshake } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useOnboarding } from '../flow';
import { openPartnerMode } from '../partnerRoad';
import { OwnTrackingButton, StepButton } from '../parts/buttons';
import { StepIntro } from '../parts/texts';

export function PartnerPromptStep() {
  const { form, flow } = useOnboarding();
  const { pick } = useLanguage();
  return (
    <>
      <StepIntro
        icon={HeartHandshake}
        title={pick('Partner Sharing Invite Detected!', 'पार्टनर शेयरिंग आमंत्रण मिला!')}
        text={pick(
          'Your account has a partner cycle invitation. Would you like to open ZididevOved in Partner Mode (view her cycle only, without self period tracking)?',
          'आपके ईमेल पर पार्टनर चक्र साझाकरण जुड़ा है। क्या आप व्यक्तिगत पीरियड ट्रैकिंग के बिना सीधे पार्टनर मोड खोलना चाहेंगे?',
        )}
      />
      <View className="gap-3">
        <StepButton
          label={pick('Open Partner Companion Mode', 'हाँ, पार्टनर मोड खोलें')}
          busy={form.partnerBusy}
          onPress={() => openPartnerMode(flow)}
        />
        <OwnTrackingButton />
      </View>
    </>
  );
}
