import type { Answers } from '../bridge';
import type { Device } from './device';

type Response = { reply?: { status?: number; body?: unknown } };

/** Requests go to the test's own `server`, or nowhere. */
export function networkAnswers(device: Device): Answers {
  return {
    'ExpoFetchModule.NativeRequest.start'(
      { given: [response] }: { given: unknown[] },
      url: string,
      { method }: { method: string },
    ) {
      const reply = device.server?.(`${method} ${url.replace(/.*\/api\/v1/, '')}`);
      if (!reply) throw new Error('This phone has no connection.');
      Object.assign(response as Response, { reply });
    },
    'ExpoFetchModule.NativeResponse.status': ({ reply }: Response) => reply?.status ?? 200,
    'ExpoFetchModule.NativeResponse._rawHeaders': [['content-type', 'application/json']],
    'ExpoFetchModule.NativeResponse.text': ({ reply }: Response) => JSON.stringify(reply?.body ?? {}),
  };
}
