import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { appState } from '@/platform/appState';
import { biometrics } from '@/platform/biometrics';
import { useIsMounted } from '@/ui/lifecycle/useIsMounted';
import { Haptics } from '@/ui/motion/haptics';
import { LockService } from './lockService';

const PROMPT_DELAY_MS = 420;

type Options = { isAvailable: boolean; isLockedOut: boolean; onUnlocked: () => void };

/** Offers the prompt once by itself, and again at each return to the app. A cancelled one stays away. */
export function useBiometricUnlock({ isAvailable, isLockedOut, onUnlocked }: Options) {
  const { pick } = useLanguage();
  const isMounted = useIsMounted();
  const [isPrompting, setPrompting] = useState(false);
  const isOpen = useRef(false);

  async function prompt() {
    if (isOpen.current) return;
    isOpen.current = true;
    setPrompting(true);
    const isOwner = await biometrics.authenticate({
      message: pick('Unlock Miravel Care', 'मिरावेल केयर अनलॉक करें'),
      fallbackLabel: pick('Use PIN', 'पिन उपयोग करें'),
      cancelLabel: pick('Cancel', 'रद्द करें'),
    });
    if (isOwner && isMounted()) {
      Haptics.success();
      await LockService.recordUnlock('Unlocked via Biometrics');
      if (isMounted()) onUnlocked();
    }
    isOpen.current = false;
    setPrompting(false);
  }

  const isBarred = useEffectEvent(() => isLockedOut);
  const offer = useEffectEvent(prompt);
  useEffect(() => {
    if (!isAvailable) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const offerSoon = () => {
      if (!isBarred()) timer = setTimeout(() => offer(), PROMPT_DELAY_MS);
    };
    offerSoon();

    // The prompt itself takes the app out of the foreground; coming back from it is no return.
    let hasLeft = false;
    const stopListening = appState.subscribe((phase) => {
      clearTimeout(timer);
      if (phase === 'active' && hasLeft) offerSoon();
      hasLeft = phase !== 'active' && !isOpen.current;
    });
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, [isAvailable]);

  return { prompt, isPrompting };
}
