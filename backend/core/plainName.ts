const LONGEST = 20;
/** More than these are a sentence. */
const MOST_WORDS = 4;

/**
 * One word of a name, for those who don't know its owner yet: whoever makes an account can call it anything, and with
 * two words he can threaten. Hindi and Tamil need their vowel signs and joiners, and D'Souza her apostrophe.
 */
export function plainName(name: string): string {
  const words = name.match(/\p{L}[\p{L}\p{M}\u200c\u200d]*(?:['’]\p{L}[\p{L}\p{M}]*)?/gu) ?? [];
  if (words.length > MOST_WORDS) return 'Someone';
  // "S. Priya", "Md Arif" and "Dr. Asha" are called by their second word.
  const word = words.find((one) => one.length > 2) ?? words[0] ?? 'Someone';
  return Array.from(word).slice(0, LONGEST).join('');
}

/** As every player reads it: the name that she has chosen, but one word of what could be a message, a link or a number. */
export function publicName(name: string): string {
  const isMessage = name.split(' ').length > 2 || /[./:@]|\d{4}|[\u202a-\u202e\u2066-\u2069]/.test(name);
  return isMessage ? plainName(name) : name;
}
