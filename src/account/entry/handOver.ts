// A change of account erases the phone. Unless a backup brings a profile, the first run takes over from the forms.

import type { SyncFailure } from '@/api/vault/syncFailure';
import { createListeners } from '@/base/listeners';
import type { CloudUser } from '@/storage/types';

type SignIn = { user?: CloudUser | null; restoreFailure?: SyncFailure };

const listeners = createListeners();
/** Kept until it is taken: the first run's code may still be loading. */
let waiting: SignIn | undefined;

export function handOverSignIn(signIn: SignIn): void {
  waiting = signIn;
  listeners.notify();
}

/** Gives the call that ends the listening. */
export function onSignInHandedOver(take: (signIn: SignIn) => void): () => void {
  function takeWaiting() {
    const signIn = waiting;
    waiting = undefined;
    if (signIn) take(signIn);
  }
  takeWaiting();
  return listeners.subscribe(takeWaiting);
}
