import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, Platform } from 'react-native';
import { page } from '@/platform/page';

export type DiscardQuestion = { isAsking: boolean; onStay: () => void; onDiscard: () => void };

/** Lets the next step follow, once she has given up what it holds unsaved. */
type OpenForm = (next: () => void) => void;

const openForms = new Set<OpenForm>();

/** For a step that takes her elsewhere though she has left no form, as a link does. */
export function leaveForms(go: () => void, forms = [...openForms].reverse()): void {
  const [top, ...below] = forms;
  if (top) top(() => leaveForms(go, below));
  else go();
}

/**
 * `leave` closes a form at once, unless it holds something unsaved: then its `DiscardDialog` asks first.
 * So does a link, except where the entries wait for her (`outliveLinks`), and a browser that closes the page.
 */
export function useLeaving(hasUnsaved: () => boolean, onLeave: () => void, { outliveLinks = false } = {}) {
  const [asking, setAsking] = useState<{ next?: () => void }>();

  function ask(next?: () => void) {
    // A browser gives the focus back after the question, but only to a field that still has it.
    if (Platform.OS !== 'web') Keyboard.dismiss();
    setAsking({ next });
  }

  const giveWay = useEffectEvent<OpenForm>((next) => (hasUnsaved() ? ask(next) : next()));
  useEffect(() => {
    if (outliveLinks) return;
    const form: OpenForm = (next) => giveWay(next);
    openForms.add(form);
    return () => void openForms.delete(form);
  }, [outliveLinks]);

  const isUnsaved = useEffectEvent(() => hasUnsaved());
  useEffect(() => page.guard(() => isUnsaved()), []);

  function onDiscard() {
    setAsking(undefined);
    onLeave();
    asking?.next?.();
  }

  const question: DiscardQuestion = { isAsking: asking !== undefined, onStay: () => setAsking(undefined), onDiscard };
  return [() => (hasUnsaved() ? ask() : onLeave()), question] as const;
}
