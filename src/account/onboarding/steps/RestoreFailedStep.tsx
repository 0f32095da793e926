/*
 * Shows what to do when she is signed in but her backup could not be restored: try again, or go on
 * without it. form.restoreFailure, set outside this step, chooses the title and the hint, and the
 * flags isSettingUp and finishBusy keep the two ways apart. The hint waits until another try has
 * ended.
 */
import { CloudOff } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import type { SyncFailure } from '@/api/vault/syncFailure';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Notice } from '@/ui/display/Notice';
import { goOnInChosenMode, retryRestore } from '../afterSignIn';
import { useOnboarding } from '../flow';
import { StepButton } from '../parts/buttons';
import { SetUpCaption, StepIntro } from '../parts/texts';

/**
 * Shared by the failures that she can do nothing about herself. The Record type below demands an
 * entry for each SyncFailure, so a new kind will not compile without its hint.
 */
const TRY_LATER = {
  en: 'Still no luck. Please try again later.',
  hi: 'इस बार भी नहीं हो सका। कृपया बाद में फिर से कोशिश करें।',
};

/** What she can do about it, said once another try has failed too. */
const HINTS: Record<SyncFailure, Bilingual> = {
  offline: {
    en: 'Still no luck. Check your internet connection.',
    hi: 'इस बार भी नहीं हो सका। अपना इंटरनेट कनेक्शन जांचें।',
  },
  phone: {
    en: 'Still no luck. Check that this phone has some free space.',
    hi: 'इस बार भी नहीं हो सका। जांचें कि इस फ़ोन में खाली जगह है।',
  },
  'unreadable-vault': {
    en: "It still can't be opened. You can go on without it, and replace it later with the records on this phone.",
    hi: 'यह अब भी खुल नहीं रहा है। इसके बिना आगे बढ़ें, तो बाद में इसकी जगह इस फ़ोन का डेटा रखा जा सकता है।',
  },
  server: TRY_LATER,
  'signed-out': TRY_LATER,
  'restore-owed': TRY_LATER,
};

/** A step and not a popup: her code is spent by now, so a popup swiped away would leave her with no way on. */
export function RestoreFailedStep() {
  const { form, flow } = useOnboarding();
  const { pick, language } = useLanguage();
  // Without a recorded reason the failure counts as 'server', which gives the general title and
  // the advice to try later.
  const { restoreFailure = 'server' } = form;
  // Kept in the component and not in the form, so each new visit to the step starts without a
  // hint.
  const [hasTriedAgain, setTriedAgain] = useState(false);

  // Each button shows one flag as busy and is disabled by the other, so a retry and the way on
  // cannot be started side by side. The hint is hidden during a retry and follows the latest
  // reason: if the first failure was 'server' and the retry ends in 'offline', she is told to
  // check her connection.
  return (
    <>
      <StepIntro
        icon={CloudOff}
        tone="warning"
        title={
          restoreFailure === 'unreadable-vault'
            ? pick("Your backup can't be opened", 'आपका बैकअप खुल नहीं रहा है')
            : pick("Your backup didn't come through", 'आपका बैकअप नहीं आ सका')
        }
        text={pick(
          'You are signed in, but your backup could not be restored. If you go on without it, it stays as it is, and nothing is uploaded until you have restored it.',
          'आप लॉगिन हैं, लेकिन आपका बैकअप रीस्टोर नहीं हो सका। इसके बिना आगे बढ़ने पर यह जैसा है वैसा ही रहेगा, और इसे रीस्टोर करने तक कुछ भी अपलोड नहीं होगा।',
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
          onPress={() => goOnInChosenMode(flow)}
        />
      </View>
      <SetUpCaption />
      {hasTriedAgain && !form.isSettingUp && <Notice tone="warning" message={HINTS[restoreFailure][language]} />}
    </>
  );
}
