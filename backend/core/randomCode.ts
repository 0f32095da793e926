import { randomInt } from 'node:crypto';

/** Without 0, 1, I and O, which are mistaken for each other when a code is read out or typed. */
const ALPHABET = '23456789ABCDEFGHJKLMNPQRSTUVWXYZ';

export const randomCode = (length: number) =>
  Array.from({ length }, () => ALPHABET[randomInt(ALPHABET.length)]).join('');
