import { atOnce, eachSlice, type Steps } from './slices';

export { bytesToHex, hexToBytes } from '@noble/hashes/utils.js';

/** One character for each byte: the form that the engine's own, fast, Base64 and UTF-8 routines take. */
const toByteText = (bytes: Uint8Array): string => Reflect.apply(String.fromCharCode, undefined, bytes);

export const utf8ToBytes = (text: string): Uint8Array => new TextEncoder().encode(text);

/** Moves a cut back to the first byte of the character that it would split. */
function characterStart(bytes: Uint8Array, position: number): number {
  let start = position;
  while (start > 0 && position - start < 3 && ((bytes[start] ?? 0) & 0xc0) === 0x80) start -= 1;
  return start;
}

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

export function* base64ToBytesSteps(base64: string): Steps<Uint8Array> {
  const byteText = atob(base64);
  const bytes = new Uint8Array(byteText.length);
  yield* eachSlice(bytes.length, (start, end) => {
    for (let index = start; index < end; index++) bytes[index] = byteText.charCodeAt(index);
  });
  return bytes;
}

/** Throws on bytes that aren't valid UTF-8. */
export const bytesToUtf8 = atOnce(bytesToUtf8Steps);

export const bytesToBase64 = atOnce(bytesToBase64Steps);

/** Throws on a text that isn't Base64. */
export const base64ToBytes = atOnce(base64ToBytesSteps);
