import { HeartHandshake } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Notice } from '@/ui/display/Notice';
import { goOnInChosenMode } from '../afterSignIn';
import { useOnboarding } from '../flow';

/** The questionnaire ends in a cycle of one's own, whatever the header names: following hers takes an account. */
export function PartnerWay() {
  const { form, flow } = useOnboarding();
  const { pick } = useLanguage();
  return (
    <Notice
      icon={HeartHandshake}
      message={pick(
        "These questions set up a cycle of your own. To follow your partner's, sign in.",
        'ये सवाल आपके अपने चक्र के लिए हैं। साथी का चक्र देखने के लिए लॉगिन करें।',
      )}
    >
      <Button
        label={pick('Sign In as Partner', 'पार्टनर मोड में लॉगिन करें')}
        variant="link"
        size="sm"
        className="-mb-1.5 self-start"
        disabled={form.finishBusy}
        onPress={() => (form.authUser ? goOnInChosenMode(flow) : flow.change({ step: 'auth' }))}
      />
    </Notice>
  );
}
