import { useEffect, useEffectEvent } from 'react';
import { backButton } from './backButton';

/** Answers true when it used the press, false to pass it on to the next older handler. */
export type BackKeyHandler = () => boolean;

let newestFirst: { handler: BackKeyHandler }[] = [];
let stopListening: (() => void) | undefined;

/** Android's back key; in the browser, the back button. */
export const backKey = {
  /** Puts a handler on top of the stack; returns the call that takes it off. */
  subscribe(handler: BackKeyHandler): () => void {
    const entry = { handler };
    newestFirst = [entry, ...newestFirst];
    stopListening ??= backButton.listen(() => backKey.press());
    return () => {
      newestFirst = newestFirst.filter((other) => other !== entry);
      if (newestFirst.length > 0) return;
      stopListening?.();
      stopListening = undefined;
    };
  },

  /**
   * Offers one press to the handlers until one uses it. While a Modal is open the key reaches only
   * its `onRequestClose`, on every platform; pass this there to hand the press on to the stack.
   */
  press: (): boolean => newestFirst.some(({ handler }) => handler()),

  exitApp: () => backButton.exitApp(),
};

/** Holds a place on the stack while `enabled`. A new handler function doesn't move that place. */
export function useBackKey(handler: BackKeyHandler, enabled = true) {
  const onPress = useEffectEvent(handler);
  useEffect(() => (enabled ? backKey.subscribe(() => onPress()) : undefined), [enabled]);
}
