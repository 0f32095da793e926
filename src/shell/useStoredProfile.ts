import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ignoreFailure } from '@/base/failures';
import { StorageService } from '@/storage/storageService';
import type { UserProfile } from '@/storage/types';

type Held = { profile?: UserProfile | null; hasFailed?: boolean };

/**
 * The profile, read anew at every change notice: undefined until read, null when there is none.
 * A failed read keeps what is held, since taking it for a first run would lead past the lock and replace her profile.
 */
export function useStoredProfile(onRead: (profile: UserProfile | null) => void) {
  const [{ profile, hasFailed }, setHeld] = useState<Held>({});
  const newestRead = useRef(0);

  function hold(read: UserProfile | null) {
    setHeld({ profile: read });
    onRead(read);
  }

  async function checkOnboarded() {
    newestRead.current += 1;
    const thisRead = newestRead.current;
    const read = await StorageService.readProfile().catch(ignoreFailure);
    if (thisRead !== newestRead.current) return;
    if (read === undefined) setHeld((held) => ({ ...held, hasFailed: true }));
    else hold(read);
  }

  function forget() {
    newestRead.current += 1;
    hold(null);
  }

  const check = useEffectEvent(checkOnboarded);
  useEffect(() => {
    check();
    return StorageService.subscribe(() => check());
  }, []);

  return { profile, hasFailed, checkOnboarded, forget };
}
