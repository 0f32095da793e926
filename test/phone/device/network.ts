/*
 * Answers the app's two ways of making requests from one function of the test, `device.server`.
 * The older way reports its progress through events, while the newer one fills a response object
 * that the script reads afterwards. If there is no server, or it returns nothing, both behave as
 * if offline.
 */
import type { Answers } from '../bridge';
import type { Device } from './device';

type Response = { reply?: { status?: number; body?: unknown } };

type Send = (event: string, values: unknown[]) => void;

/** Requests go to the test's own `server`, or nowhere. `send` tells the script what Android does by itself. */
export function networkAnswers(device: Device, send: Send): Answers {
  // A POST to an address ending in "/api/v1/auth/login" reaches the server as "POST /auth/login",
  // with its JSON body parsed.
  const replyTo = (method: string, url: string, body?: string) =>
    device.server?.(`${method} ${url.replace(/.*\/api\/v1/, '')}`, body ? JSON.parse(body) : undefined);
  return {
    /** Of the older kind, which tells how far it has come. */
    'Networking.sendRequest'(method: string, url: string, id: number, _headers: unknown, data: { string?: string }) {
      const reply = replyTo(method, url, data.string);
      if (!reply) return send('didCompleteNetworkResponse', [id, 'This phone has no connection.', false]);
      // The order matters to the script: status and headers come before the text, and the
      // completion, with null for no error, comes last.
      send('didSendNetworkData', [id, 1, 1]);
      send('didReceiveNetworkResponse', [id, reply.status ?? 200, { 'content-type': 'application/json' }, url]);
      send('didReceiveNetworkIncrementalData', [id, JSON.stringify(reply.body ?? {}), 1, 1]);
      send('didCompleteNetworkResponse', [id, null, false]);
    },
    'ExpoFetchModule.NativeRequest.start'(
      { given: [response] }: { given: unknown[] },
      url: string,
      { method }: { method: string },
    ) {
      const reply = replyTo(method, url);
      if (!reply) throw new Error('This phone has no connection.');
      // The request was made with its response object as first argument, so the reply is left
      // there for `status` and `text`.
      Object.assign(response as Response, { reply });
    },
    'ExpoFetchModule.NativeResponse.status': ({ reply }: Response) => reply?.status ?? 200,
    'ExpoFetchModule.NativeResponse._rawHeaders': [['content-type', 'application/json']],
    'ExpoFetchModule.NativeResponse.text': ({ reply }: Response) => JSON.stringify(reply?.body ?? {}),
  };
}
