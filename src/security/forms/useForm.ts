import { useRef, useState } from 'react';
import type { Bilingual } from '@/base/text';
import { Haptics } from '@/ui/motion/haptics';

/** Why a form's entries weren't taken, or nothing when they were. */
export type Refusal = Bilingual | undefined;

/** What she has typed into a form, why it was refused, and its one save at a time. */
export function useForm<Values extends object>(empty: Values) {
  const [values, setValues] = useState(empty);
  const [refusal, setRefusal] = useState<Refusal>();
  const [isBusy, setBusy] = useState(false);
  // A second tap can come before the button has been drawn as busy.
  const isRunning = useRef(false);

  function type(change: Partial<Values>) {
    setValues((typed) => ({ ...typed, ...change }));
    setRefusal(undefined);
  }

  /** `onFailure` tells of a save that has rejected; what she typed stays. */
  async function submit(save: () => Promise<Refusal>, onFailure: () => void) {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    const refused = await save().catch(() => void onFailure());
    isRunning.current = false;
    setBusy(false);
    setRefusal(refused);
    if (refused) Haptics.error();
  }

  return { values, refusal, isBusy, type, submit, clear: () => type(empty) };
}
