import type { FastifyInstance } from 'fastify';
import { HttpError } from './errors';

/** How much a request's JSON may hold. `values` counts the entries of lists and objects alike. */
export type JsonRoom = { keys: number; values: number };

declare module 'fastify' {
  interface FastifyContextConfig {
    jsonRoom?: JsonRoom;
  }
}

const MAX_DEPTH = 32;
const USUAL_ROOM: JsonRoom = { keys: 10_000, values: 20_000 };

/** The position of the quote that ends the string opened at `start`, or the text's end. */
function endOfString(text: string, start: number): number {
  for (let end = text.indexOf('"', start + 1); end >= 0; end = text.indexOf('"', end + 1)) {
    let backslashes = 0;
    while (text[end - 1 - backslashes] === '\\') backslashes += 1;
    if (backslashes % 2 === 0) return end;
  }
  return text.length;
}

/** Parsing costs by the number of things and not by their length, and holds up every other request meanwhile. */
function refusalOf(text: string, room: JsonRoom): HttpError | undefined {
  let [depth, keys, values] = [0, 0, 0];
  for (let position = 0; position < text.length; position++) {
    const character = text[position];
    if (character === '"') position = endOfString(text, position);
    else if (character === ':') keys += 1;
    else if (character === ',') values += 1;
    else if (character === '}' || character === ']') depth -= 1;
    else if (character === '{' || character === '[') {
      depth += 1;
      values += 1;
    }
    if (depth > MAX_DEPTH) return new HttpError(422, 'The request is nested too deeply.');
    if (keys > room.keys || values > room.values) return new HttpError(413, 'The request is too large.');
  }
  return undefined;
}

export function acceptJson(api: FastifyInstance) {
  const parseJson = api.getDefaultJsonParser('error', 'error');
  api.removeAllContentTypeParsers();
  api.addContentTypeParser<string>('application/json', { parseAs: 'string' }, (request, body, done) => {
    // The app calls every request JSON, also one without a body, which Fastify would refuse.
    if (body === '') return done(null);
    const refusal = refusalOf(body, request.routeOptions.config.jsonRoom ?? USUAL_ROOM);
    return refusal ? done(refusal) : parseJson(request, body, done);
  });
}
