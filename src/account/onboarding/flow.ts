import { createContext, use, useEffect, useState } from 'react';
import { type LanguageContextValue, useLanguage } from '@/i18n/LanguageProvider';
import type { ThemeMode } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { type CustomPopupContextValue, useCustomPopup } from '@/ui/overlays/CustomPopupProvider';
import { initialForm, type OnboardingForm } from './form';

type Surroundings = {
  i18n: LanguageContextValue;
  popup: CustomPopupContextValue;
  setThemeMode: (mode: ThemeMode) => void;
  onComplete: () => void;
};

type BusyFlag = 'authBusy' | 'isSettingUp' | 'partnerBusy' | 'finishBusy';

/**
 * What the operations of the first run work with. It always holds the latest form and language, and it outlives the
 * screen, which the shell takes away as soon as the profile is stored. Drawing uses the form beside it instead.
 */
export type Flow = ReturnType<typeof createFlow>;

function createFlow(form: OnboardingForm, draw: (form: OnboardingForm) => void, surroundings: Surroundings) {
  const flow = {
    ...surroundings,
    form,
    /** A request that has left before the latest of them is no longer waited for. */
    offlineChoices: 0,
    /** The first run ends once: she may choose another way while the server is still asked about the first. */
    hasEnded: false,

    follow(latest: Surroundings): void {
      Object.assign(flow, latest);
    },

    change(fields: Partial<OnboardingForm>): void {
      flow.form = { ...flow.form, ...fields };
      draw(flow.form);
    },

    pick: (en: string, hi: string): string => flow.i18n.pick(en, hi),

    /** Does nothing while the flag is set already: a second tap can come before its button is drawn as busy. */
    async whileBusy(flag: BusyFlag, work: () => Promise<unknown>): Promise<void> {
      if (flow.form[flag]) return;
      flow.change({ [flag]: true });
      try {
        await work();
      } finally {
        flow.change({ [flag]: false });
      }
    },
  };
  return flow;
}

type Onboarding = { form: OnboardingForm; flow: Flow };

export function useNewOnboarding(onComplete: () => void): Onboarding {
  const surroundings = {
    i18n: useLanguage(),
    popup: useCustomPopup(),
    setThemeMode: useTheme().setThemeMode,
    onComplete,
  };
  const [form, setForm] = useState(initialForm);
  const [flow] = useState(() => createFlow(form, setForm, surroundings));
  useEffect(() => flow.follow(surroundings));
  return { form, flow };
}

export const OnboardingContext = createContext<Onboarding | null>(null);

export function useOnboarding(): Onboarding {
  const onboarding = use(OnboardingContext);
  if (!onboarding) throw new Error('useOnboarding must be used within OnboardingScreen');
  return onboarding;
}
