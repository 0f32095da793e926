// When she leaves the diary or the app's lock takes it down, its passwords go. What she was writing waits here, in
// memory only.

import { useEffect, useState } from 'react';
import { apiService } from '@/api/apiService';
import { page } from '@/platform/page';
import { StorageService } from '@/storage/storageService';
import { type Draft, draftOf, isUnsaved, type OpenedNote } from './notes';

/** `edited` is absent for a new note. */
export type WaitingDraft = { draft: Draft; isSheetOpen: boolean; edited?: OpenedNote };

function createShelf() {
  /** Each with the digest of the password that it was written under. */
  const owners = new Map<WaitingDraft, string>();
  return {
    put: (waiting: WaitingDraft, password: string) => void owners.set(waiting, StorageService.hashValue(password)),
    remove: (waiting?: WaitingDraft) => void (waiting && owners.delete(waiting)),
    holdsUnsaved: () =>
      [...owners.keys()].some(({ draft, edited }) => isUnsaved(draft, edited && draftOf(edited.note, edited.text))),
    /** As with a stored note, a reset that recovers no password opens none. */
    openedBy(passwords: string[]) {
      const digests = passwords.map((password) => StorageService.hashValue(password));
      const hers = [...owners].filter(([, owner]) => digests.includes(owner)).map(([waiting]) => waiting);
      return { create: hers.find(({ edited }) => !edited), edit: hers.find(({ edited }) => edited) };
    },
  };
}

let currentShelf = createShelf();

// A diary that is still open then holds the old shelf, so what it leaves goes too.
apiService.registerSessionResetHook(() => {
  currentShelf = createShelf();
});

// A browser that closes the page clears its memory.
page.guard(() => currentShelf.holdsUnsaved());

/** Takes over what waited when the diary opened, and lets its sheets leave theirs. */
export function useWaitingDrafts(passwords: string[], passphrase: string) {
  const [shelf] = useState(() => currentShelf);
  const [found] = useState(() => shelf.openedBy(passwords));
  useEffect(() => Object.values(found).forEach(shelf.remove), [shelf, found]);
  return { ...found, keep: (waiting: WaitingDraft) => shelf.put(waiting, passphrase) };
}

export type WaitingDrafts = ReturnType<typeof useWaitingDrafts>;
