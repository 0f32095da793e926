import { useState } from 'react';
import type { Bilingual } from '@/base/text';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { Haptics } from '@/ui/motion/haptics';

/** Why a form's entries weren't taken, or nothing when they were. */
export type Refusal = Bilingual | undefined;

/** What she has typed into a form, why it was refused, and its one save at a time. */
export function useForm<Values extends object>(empty: Values) {
  const [values, setValues] = useState(empty);
  const [refusal, setRefusal] = useState<Refusal>();
  const [isBusy, runAlone] = useOneAtATime();

  function type(change: Partial<Values>) {
    setValues((typed) => ({ ...typed, ...change }));
    setRefusal(undefined);
  }

  /** `onFailure` tells of a save that has rejected; what she typed stays. */
  const submit = (save: () => Promise<Refusal>, onFailure?: () => void) =>
    runAlone(async () => {
      const refused = await save().catch(() => void onFailure?.());
      setRefusal(refused);
      if (refused) Haptics.error();
    });

  return { values, refusal, isBusy, type, submit, clear: () => type(empty) };
}
