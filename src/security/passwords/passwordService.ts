import { ignoreFailure } from '@/base/failures';
import { StorageService } from '@/storage/storageService';
import type { SecuritySettings } from '@/storage/types';
import { currentPasswordOf, type Keyring, openKeyring, sealKeyring, withEarlier, withNewest } from './keyring';

const isPassword = (typed: string | undefined, { passwordHash }: SecuritySettings): typed is string =>
  typed !== undefined && StorageService.hashValue(typed) === passwordHash;

/** Her passwords by the right one. Where no sealed text holds that, it counts as she has just typed it. */
function ringByPassword(settings: SecuritySettings, typed: string, others: string[] = [], answer?: string): Keyring {
  const ring = openKeyring(settings, [typed, ...others], answer);
  return currentPasswordOf(ring, settings) === undefined ? withNewest(ring, typed) : ring;
}

const withPassword = (settings: SecuritySettings, ring: Keyring, password: string) =>
  sealKeyring({ ...settings, passwordHash: StorageService.hashValue(password) }, withNewest(ring, password));

/** Decides and writes in one step. False when `change` refuses by giving nothing. */
async function changeUnlessRefused(change: (stored: SecuritySettings) => SecuritySettings | undefined) {
  let isTaken = false;
  await StorageService.updateSecuritySettings((stored) => {
    const changed = change(stored);
    isTaken = changed !== undefined;
    return changed ?? stored;
  });
  return isTaken;
}

/** The diary password and the recovery question. Every operation rejects when the store fails. */
export const PasswordService = {
  /** Her passwords, or null for a wrong one. A full disk doesn't keep her out. */
  async unlock(typed: string): Promise<string[] | null> {
    const settings = await StorageService.readSecuritySettings();
    if (!isPassword(typed, settings)) return null;
    await changeUnlessRefused((stored) =>
      isPassword(typed, stored) ? sealKeyring(stored, ringByPassword(stored, typed)) : undefined,
    ).catch(ignoreFailure);
    return ringByPassword(settings, typed).passwords;
  },

  /** Sets the first password or changes it; false when `current` is wrong. `answer` is for a question saved before. */
  setPassword(password: string, { current, answer }: { current?: string; answer?: string } = {}): Promise<boolean> {
    return changeUnlessRefused((stored) => {
      if (!stored.passwordHash) return withPassword(stored, openKeyring(stored, [password], answer), password);
      if (!isPassword(current, stored)) return undefined;
      return withPassword(stored, ringByPassword(stored, current, [password], answer), password);
    });
  },

  /**
   * False when the password is given and wrong. Without it the sealed texts stay as they are, so the former answer leads
   * to her notes until she next opens the diary. So does one that a phone far out of step has brought back.
   */
  saveQuestion(securityQuestion: string, answer: string, password?: string): Promise<boolean> {
    return changeUnlessRefused((stored) => {
      const changed = { ...stored, securityQuestion, securityAnswerHash: StorageService.hashValue(answer) };
      if (password === undefined) return changed;
      if (isPassword(password, stored)) return sealKeyring(changed, ringByPassword(stored, password, [], answer));
    });
  },

  /** Whether a reset by this answer keeps the notes of the current password readable. */
  async doesResetKeepNotes(answer: string): Promise<boolean> {
    const settings = await StorageService.readSecuritySettings();
    return currentPasswordOf(openKeyring(settings, [], answer), settings) !== undefined;
  },

  /** False when the answer is wrong. Guesses are counted by `LockService`, which has to be asked first. */
  resetPassword(answer: string, password: string): Promise<boolean> {
    return changeUnlessRefused((stored) => {
      if (StorageService.hashValue(answer) !== stored.securityAnswerHash) return undefined;
      return withPassword(stored, openKeyring(stored, [password], answer), password);
    });
  },

  /** Adds a password that opens the note or a sealed text to those she holds, and gives all. Null if it opens nothing. */
  async addEarlierPassword(held: string[], typed: string, encryptedContent: string): Promise<string[] | null> {
    const opensNote = StorageService.decryptNoteContent(encryptedContent, typed) !== null;
    let passwords = held;
    const isAdded = await changeUnlessRefused((stored) => {
      const ring = withEarlier(openKeyring(stored, [...held, typed]), opensNote ? [...held, typed] : held);
      if (!opensNote && ring.opened.length === openKeyring(stored, held).opened.length) return undefined;
      passwords = ring.passwords;
      return sealKeyring(stored, ring);
    });
    return isAdded ? passwords : null;
  },
};
