// A sync takes seconds, and the user may sign out meanwhile. Nothing of it may then reach the erased phone.

export class SessionEndedError extends Error {
  override name = 'SessionEndedError';

  constructor() {
    super('You were signed out before the sync had ended.');
  }
}

/** Makes the writes one after the other, for as long as the session is the one they belong to. */
export async function writeInSession(isSameSession: () => boolean, writes: (() => unknown)[]): Promise<void> {
  for (const write of writes) {
    if (isSameSession()) await write();
  }
}
