// Notes are never encrypted anew for a new password, since another phone or the vault may hold copies. Instead all her
// passwords are kept in sealed texts: one that the current password opens, and one that the recovery answer opens.

import { isRecord } from '@/base/guards';
import { textOf } from '@/base/text';
import { decryptWithPassphrase, encryptWithPassphrase } from '@/platform/crypto';
import { StorageService } from '@/storage/storageService';
import type { SecuritySettings } from '@/storage/types';

/** What a sealed text holds: her passwords as she typed them, newest first, and the recovery answer. */
type Contents = { passwords: string[]; answer?: string };

type OpenedText = Contents & { sealed: string; key: string };

export type Keyring = {
  passwords: string[];
  /** The answers that all her passwords may be sealed under, if one of them is the saved one. */
  answers: string[];
  opened: OpenedText[];
};

const keyOf = (secret: string) => secret.trim().toLowerCase();
const unique = (texts: string[]) => [...new Set(texts)];
const textsIn = (list: unknown): string[] =>
  Array.isArray(list) ? list.filter((text) => typeof text === 'string') : [];
const matching = (texts: string[], hash: string | undefined) =>
  texts.find((text) => StorageService.hashValue(text) === hash);

function openText(sealed: string, key: string): OpenedText | undefined {
  try {
    const contents: unknown = JSON.parse(decryptWithPassphrase(sealed, key));
    if (!isRecord(contents)) return undefined;
    return { sealed, key, passwords: textsIn(contents.passwords), answer: textOf(contents.answer) || undefined };
  } catch {
    return undefined;
  }
}

/** Opens what these passwords and an answer typed just now open, and then what the passwords found inside open. */
export function openKeyring(settings: SecuritySettings, passwords: string[], typedAnswer?: string): Keyring {
  const closed = new Set(textsIn(settings.sealedPasswords));
  const opened: OpenedText[] = [];
  function openBy(key: string, isAllowed: (text: OpenedText) => boolean = () => true): OpenedText[] {
    const texts = [...closed].flatMap((sealed) => openText(sealed, key) ?? []).filter(isAllowed);
    for (const { sealed } of texts) closed.delete(sealed);
    opened.push(...texts);
    return texts;
  }

  // Guesses at her answer are counted, so it opens nothing where a password is typed.
  const isUnderPassword = ({ key, passwords }: OpenedText) => passwords.some((password) => keyOf(password) === key);
  const foundByAnswer = typedAnswer ? openBy(keyOf(typedAnswer)).flatMap((text) => text.passwords) : [];
  const keys = new Set([...passwords, ...foundByAnswer].map(keyOf));
  // A set's loop also visits what is added on the way.
  for (const key of keys) {
    for (const password of openBy(key, isUnderPassword).flatMap((text) => text.passwords)) keys.add(keyOf(password));
  }
  const found = unique(opened.flatMap((text) => text.passwords));
  // An old password on a stale phone finds her answer too, so one that wasn't typed leads to no further password.
  for (const answer of unique(textsIn(opened.map((text) => text.answer)))) {
    openBy(keyOf(answer), (text) => text.passwords.every((password) => found.includes(password)));
  }
  // Anybody can save an answer, also an old secret of hers. Only a text with the password in force vouches for one.
  const vouching = opened.filter((text) => matching(text.passwords, settings.passwordHash) !== undefined);
  const answers = textsIn([typedAnswer, ...vouching.map((text) => text.answer)]).map(keyOf);
  return { passwords: found, answers, opened };
}

export const withNewest = (ring: Keyring, password: string): Keyring => ({
  ...ring,
  passwords: unique([password, ...ring.passwords]),
});

export const withEarlier = (ring: Keyring, passwords: string[]): Keyring => ({
  ...ring,
  passwords: unique([...ring.passwords, ...passwords]),
});

/** The password in force, as it was set: new notes are written under it. */
export const currentPasswordOf = (ring: Keyring, settings: SecuritySettings) =>
  matching(ring.passwords, settings.passwordHash);

/** Whether a sealed text under this secret holds all her passwords. */
function isWholeUnder(ring: Keyring, secret: string): boolean {
  return ring.opened.some(
    (text) => text.key === keyOf(secret) && ring.passwords.every((password) => text.passwords.includes(password)),
  );
}

const answerOf = (ring: Keyring, settings: SecuritySettings) => matching(ring.answers, settings.securityAnswerHash);

export function doesAnswerRecover(ring: Keyring, settings: SecuritySettings): boolean {
  const answer = answerOf(ring, settings);
  return answer !== undefined && isWholeUnder(ring, answer);
}

/**
 * Replaces the texts that the ring has opened by one under the password and one under the answer of `settings`, as far
 * as the ring knows them. Any other text is kept: it may be the only way to some notes.
 */
export function sealKeyring(settings: SecuritySettings, ring: Keyring): SecuritySettings {
  const password = currentPasswordOf(ring, settings) ?? ring.passwords[0];
  if (password === undefined) return settings;
  const answer = answerOf(ring, settings);
  const keys = unique(textsIn([password, answer]).map(keyOf));

  const isInOrder = ring.opened.every(
    (text) => keys.includes(text.key) && text.answer === answer && text.passwords[0] === ring.passwords[0],
  );
  // Sealing is salted, so sealing the same again would give every unlock something to sync.
  if (isInOrder && keys.every((key) => isWholeUnder(ring, key))) return settings;

  const contents = JSON.stringify({ passwords: ring.passwords, answer } satisfies Contents);
  const kept = textsIn(settings.sealedPasswords).filter(
    (sealed) => !ring.opened.some((text) => text.sealed === sealed),
  );
  return { ...settings, sealedPasswords: [...keys.map((key) => encryptWithPassphrase(contents, key)), ...kept] };
}

const isNoise = (text: string) => [...text].some((character) => character < ' ' && !'\t\n\r'.includes(character));

/**
 * The text of a note, by whichever of her passwords it was written under. The format has no check of its own: now and
 * then a wrong password turns a short note into noise, which must not stand in for what a later one opens.
 */
export function openNote(encryptedContent: string, passwords: string[]): string | null {
  const texts = textsIn(passwords.map((password) => StorageService.decryptNoteContent(encryptedContent, password)));
  return texts.find((text) => !isNoise(text)) ?? texts[0] ?? null;
}
