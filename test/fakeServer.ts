import { DEFAULT_BASE_URL } from '@/api/baseUrl';
import { deferred } from './deferred';

export type FakeReply = { status?: number; body?: unknown; headers?: Record<string, string> };
export type SentRequest = { route: string; headers: Record<string, string>; body?: Record<string, unknown> };
type Answer = FakeReply | Error | Promise<FakeReply>;

export const OFFLINE = new TypeError('Network request failed');

/**
 * Stands in for `fetch` until the test ends. Routes are written as "GET /auth/me"; one that isn't listed answers
 * 404, and an error is a failure of the transport. A text body is sent as it is, any other as JSON.
 */
export function fakeServer(routes: Record<string, Answer | ((request: SentRequest) => Answer)> = {}) {
  const requests: SentRequest[] = [];

  jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
    const request: SentRequest = {
      route: `${init?.method} ${String(url).replace(DEFAULT_BASE_URL, '')}`,
      headers: init?.headers as Record<string, string>,
      body: init?.body ? JSON.parse(String(init.body)) : undefined,
    };
    requests.push(request);
    const route = routes[request.route] ?? { status: 404 };
    const answer = await (typeof route === 'function' ? route(request) : route);
    if (answer instanceof Error) throw answer;
    const { status = 200, body = {}, headers } = answer;
    return new Response(typeof body === 'string' ? body : JSON.stringify(body), { status, headers });
  });

  return { routes, requests, sent: () => requests.map(({ route }) => route) };
}

/** An answer that is held back: `asked` resolves once the request is out, `answer` lets the reply go. */
export function lateAnswer() {
  const request = deferred();
  const reply = deferred<FakeReply>();
  return {
    asked: request.promise,
    answer: reply.resolve,
    route() {
      request.resolve();
      return reply.promise;
    },
  };
}
