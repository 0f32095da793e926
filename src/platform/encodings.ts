import { concatBytes } from '@noble/hashes/utils.js';
import { atOnce, eachSlice, type Steps } from './slices';

export { bytesToHex, hexToBytes } from '@noble/hashes/utils.js';

/** One character for each byte: the form that the engine's own, fast, Base64 and UTF-8 routines take. */
const toByteText = (bytes: Uint8Array): string => Reflect.apply(String.fromCharCode, undefined, bytes);

export const utf8ToBytes = (text: string): Uint8Array => new TextEncoder().encode(text);

export function* utf8ToBytesSteps(text: string): Steps<Uint8Array> {
  // A cut between the halves of a surrogate pair would spoil both.
  const cut = (position: number) => ((text.charCodeAt(position) & 0xfc00) === 0xdc00 ? position - 1 : position);
  const parts: Uint8Array[] = [];
  yield* eachSlice(text.length, (start, end) => parts.push(utf8ToBytes(text.substring(cut(start), cut(end)))));
  return concatBytes(...parts);
}

/** Moves a cut back to the first byte of the character that it would split. */
function characterStart(bytes: Uint8Array, position: number): number {
  let start = position;
  while (start > 0 && position - start < 3 && ((bytes[start] ?? 0) & 0xc0) === 0x80) start -= 1;
  return start;
}

/** Throws on bytes that aren't valid UTF-8. */
export function* bytesToUtf8Steps(bytes: Uint8Array): Steps<string> {
  const parts: string[] = [];
  yield* eachSlice(bytes.length, (start, end) => {
    const slice = toByteText(bytes.subarray(characterStart(bytes, start), characterStart(bytes, end)));
    // As strict as a fatal TextDecoder, which on the phone is a script and many times slower.
    parts.push(decodeURIComponent(escape(slice)));
  });
  return parts.join('');
}

export function* bytesToBase64Steps(bytes: Uint8Array): Steps<string> {
  const parts: string[] = [];
  yield* eachSlice(bytes.length, (start, end) => parts.push(btoa(toByteText(bytes.subarray(start, end)))));
  return parts.join('');
}

/** Throws on a text that isn't Base64. */
export function* base64ToBytesSteps(base64: string): Steps<Uint8Array> {
  const bytes = new Uint8Array(Math.ceil((base64.length * 3) / 4));
  let length = 0;
  let unfinishedGroup = '';
  yield* eachSlice(base64.length, (start, end) => {
    // Line breaks shift the groups of four against the slices.
    const digits = unfinishedGroup + base64.slice(start, end).replace(/\s/g, '');
    const usable = end === base64.length ? digits.length : digits.length - (digits.length % 4);
    const byteText = atob(digits.slice(0, usable));
    for (let index = 0; index < byteText.length; index++) bytes[length + index] = byteText.charCodeAt(index);
    length += byteText.length;
    unfinishedGroup = digits.slice(usable);
  });
  return bytes.subarray(0, length);
}

export const bytesToBase64 = atOnce(bytesToBase64Steps);
