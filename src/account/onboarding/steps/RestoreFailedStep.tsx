import { CloudOff } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Notice } from '@/ui/display/Notice';
import { goOnWithoutBackup, retryRestore } from '../afterSignIn';
import { useOnboarding } from '../flow';
import { StepButton } from '../parts/buttons';
import { SetUpCaption, StepIntro } from '../parts/texts';

/** A step and not a popup: her code is spent by now, so a popup swiped away would leave her with no way on. */
export function RestoreFailedStep() {
  const { form, flow } = useOnboarding();
  const { pick } = useLanguage();
  const [hasTriedAgain, setTriedAgain] = useState(false);

  return (
    <>
      <StepIntro
        icon={CloudOff}
        tone="warning"
        title={pick("Your backup didn't come through", 'आपका बैकअप नहीं आ सका')}
        text={pick(
          'You are signed in, but your backup could not be downloaded. If you go on without it, it stays as it is, and nothing is uploaded until you have restored it.',
          'आप लॉगिन हैं, लेकिन आपका बैकअप डाउनलोड नहीं हो सका। इसके बिना आगे बढ़ने पर यह जैसा है वैसा ही रहेगा, और इसे रीस्टोर करने तक कुछ भी अपलोड नहीं होगा।',
        )}
      />
      <View className="gap-3">
        <StepButton
          label={pick('Try again', 'फिर से कोशिश करें')}
          busy={form.isSettingUp}
          disabled={form.finishBusy}
          onPress={() => retryRestore(flow).then(() => setTriedAgain(true))}
        />
        <StepButton
          variant="outline"
          label={pick('Go on without my backup', 'मेरे बैकअप के बिना आगे बढ़ें')}
          busy={form.finishBusy}
          disabled={form.isSettingUp}
          onPress={() => goOnWithoutBackup(flow)}
        />
      </View>
      <SetUpCaption />
      {hasTriedAgain && !form.isSettingUp && (
        <Notice
          tone="warning"
          message={pick(
            'Still no luck. Check your internet connection.',
            'इस बार भी नहीं हो सका। अपना इंटरनेट कनेक्शन जांचें।',
          )}
        />
      )}
    </>
  );
}
