import { fakeNetwork } from '@test/device/network';
import { fakeStores } from '@test/device/stores';
import { type FakeReply, fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { ignoreFailure } from '@/base/failures';
import { StorageService } from '@/storage/storageService';
import { setAppTypographyLanguage } from '@/theme/typography';
import { DEFAULT_BASE_URL } from './baseUrl';
import { RequestPipeline } from './requestPipeline';
import { runServerAction } from './runServerAction';

const CACHED = { cacheTtlMs: 10_000 };
let api: RequestPipeline;

beforeEach(() => {
  api = new RequestPipeline();
});

const setClock = (ms: number) => jest.spyOn(Date, 'now').mockReturnValue(ms);

it('sends its own token over the caller’s, and keeps it out of the readable store', async () => {
  const { requests } = fakeServer({ 'PUT /pet': {} });
  await api.setToken('t0ken');
  await new RequestPipeline().request('pet', { method: 'put', headers: { Authorization: 'other', Accept: 'x' } });
  expect(requests[0]?.headers).toEqual({
    Accept: 'x',
    'Content-Type': 'application/json',
    'Accept-Language': 'en',
    Authorization: 'Bearer t0ken',
  });
  expect([...fakeStores.values.values()]).toEqual([]);
});

it('does not bring back a token that was being read during the sign-out', async () => {
  await StorageService.saveAuthToken('old');
  const [before, , after] = await Promise.all([api.getToken(), api.setToken(null), api.getToken()]);
  expect([before, after, await api.getToken()]).toEqual([null, null, null]);
});

it.each([
  [' https://other.example/api/v1 ', 'https://other.example/api/v1'],
  ['http://localhost:8080/api/v1', 'http://localhost:8080/api/v1'],
  ['http://other.example/api/v1', DEFAULT_BASE_URL],
  ['http://localhost.other.example', DEFAULT_BASE_URL],
  ['http://localhost:1@other.example', DEFAULT_BASE_URL],
])('with the override "%s" talks to %s', async (override, used) => {
  expect(await api.setBaseUrl(override)).toBe(used !== DEFAULT_BASE_URL);
  await StorageService.saveApiBaseUrl(override);
  expect(await api.getBaseUrl()).toBe(used);
});

it.each([
  ['<html>', true],
  [{ status: 0 }, false],
  [{ success: 'yes', status: false }, true],
  [{ success: null, status: true }, false],
])('reads the body %j as success %s', async (body, success) => {
  fakeServer({ 'GET /x': { body } });
  expect(await api.request('/x')).toEqual({ success, status: success });
});

it('takes no page and no silence for the confirmation of a change', async () => {
  fakeServer({ 'DELETE /x': { body: '<html>' }, 'POST /x': { body: '' } });
  for (const method of ['DELETE', 'POST']) {
    await expect(api.request('/x', { method })).rejects.toMatchObject({ isNetworkError: true });
  }
});

it('makes a failure of a refusal, for the actions that need one', async () => {
  fakeServer({ 'GET /x': { body: { success: false, message: 'No.' } }, 'GET /y': { body: { status: false } } });
  await expect(runServerAction(() => api.request('/x'), 'Refused')).rejects.toThrow('No.');
  await expect(runServerAction(() => api.request('/y'), 'Refused')).rejects.toThrow('Refused');
});

it.each([
  [{ status: 500 }, { status: 500, message: 'HTTP Error 500' }],
  [{ status: 422, body: { errors: { a: ['One', 'Two'], b: 'Three' } } }, { message: 'One, Two, Three' }],
  [
    { status: 401, body: { message: 'Session timeout' } },
    { status: 401, message: 'Session timeout' },
  ],
  [
    { status: 504, body: { message: 'Gateway Timeout' } },
    { isNetworkError: true, originalMessage: 'Gateway Timeout' },
  ],
  [OFFLINE, { isNetworkError: true, message: expect.stringContaining('Unable to connect') }],
  [new Error('Call failed', { cause: new Error('UnknownHostException') }), { isNetworkError: true }],
  [{ body: '{"success":true,"data":{"vau', headers: { 'Content-Type': 'application/json' } }, { isNetworkError: true }],
  [new Error('Out of memory'), { message: 'Out of memory' }],
])('fails on %j with %j', async (answer, failure) => {
  fakeServer({ 'GET /x': answer });
  await expect(api.request('/x')).rejects.toMatchObject(failure);
});

it('tells of a lost connection in the language of the app', async () => {
  fakeServer({ 'GET /x': OFFLINE });
  setAppTypographyLanguage('hi');
  await expect(api.request('/x')).rejects.toThrow('सर्वर से संपर्क नहीं हो सका।');
  setAppTypographyLanguage('en');
});

describe('a busy server', () => {
  const busy = { status: 503, headers: { 'Retry-After': '3' }, body: { message: 'Busy.' } };
  /** Answers in this order, and then with the last one. */
  const answering = (...answers: FakeReply[]) =>
    fakeServer({ 'POST /x': () => (answers.length > 1 && answers.shift()) || answers[0] || {} });

  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  it.each([
    ['is asked again after the time that it named', [busy, busy, {}], 3, { success: true }],
    ['is given up after four tries', [busy], 4, { status: 503, message: 'Busy.' }],
    ['that names no time is not asked again', [{ status: 503 }], 1, { status: 503 }],
    [
      'that is closed for an hour is not waited for',
      [{ ...busy, headers: { 'Retry-After': '3600' } }],
      1,
      { status: 503 },
    ],
  ])('%s', async (_, answers, sendings, outcome) => {
    const server = answering(...answers);
    const request = api.request('/x', { method: 'POST' }).catch((failure) => failure);
    await jest.advanceTimersByTimeAsync(2900);
    expect(server.sent()).toHaveLength(1);
    await jest.advanceTimersByTimeAsync(10_000);
    expect(await request).toMatchObject(outcome);
    expect(server.sent()).toHaveLength(sendings);
  });

  it('hears no more of a session that has ended meanwhile', async () => {
    const server = answering(busy, {});
    const request = api.request('/x', { method: 'POST' }).catch((failure) => failure);
    await jest.advanceTimersByTimeAsync(1000);
    await api.setToken(null);
    await jest.advanceTimersByTimeAsync(10_000);
    expect(await request).toMatchObject({ status: 503 });
    expect(server.sent()).toHaveLength(1);
  });
});

describe('a rate limit', () => {
  it.each([
    ['5', 15],
    ['300', 120],
    ['0', 45],
    ['Wed, 21 Oct 2026 07:28:00 GMT', 45],
  ])('with Retry-After %s lasts %i s', async (retryAfter, seconds) => {
    const server = fakeServer({ 'GET /x': { status: 429, headers: { 'Retry-After': retryAfter } } });
    setClock(0);
    await expect(api.request('/x')).rejects.toThrow(`Please wait ${seconds}s before retrying.`);
    setClock(seconds * 1000 - 200);
    await expect(api.request('/x')).rejects.toThrow('Too many requests. Please wait 1s before trying again.');
    setClock(seconds * 1000);
    await expect(api.request('/x')).rejects.toMatchObject({ status: 429, isRateLimited: true });
    expect(server.sent()).toHaveLength(2);
  });

  it('blocks its own group, cached replies too, and no other', async () => {
    fakeServer({ 'GET /broadcasts': {}, 'GET /notifications': { status: 429 }, 'GET /auth/me': {} });
    await api.request('/broadcasts', CACHED);
    await api.request('notifications').catch(ignoreFailure);
    await expect(api.request('/broadcasts', CACHED)).rejects.toMatchObject({ isRateLimited: true });
    await expect(api.request('/auth/me')).resolves.toMatchObject({ success: true });
  });

  it('that answers an earlier session leaves this one alone', async () => {
    const late = lateAnswer();
    fakeServer({ 'GET /x': late.route, 'GET /y': {} });
    const earlier = api.request('/x').catch(ignoreFailure);
    await late.asked;
    await api.setToken('new');
    late.answer({ status: 429 });
    await earlier;
    await expect(api.request('/y')).resolves.toMatchObject({ success: true });
  });
});

describe('the cache', () => {
  it('shares a GET until it is bypassed, has expired or the token changes', async () => {
    let count = 0;
    fakeServer({ 'GET /x': () => ({ body: { data: ++count } }) });
    const read = async (bypassCache = false) => (await api.request('/x', { ...CACHED, bypassCache })).data;
    setClock(0);
    expect(await Promise.all([read(), read()])).toEqual([1, 1]);
    (await api.request('/x', CACHED)).data = 'changed by a caller';
    expect([await read(), await read(true), await read()]).toEqual([1, 2, 2]);
    setClock(10_000);
    expect(await read()).toBe(3);
    await api.setToken(null);
    expect(await read()).toBe(4);
  });

  it('drops the notifications after a write to them, but not the broadcasts', async () => {
    const server = fakeServer({ 'GET /notifications': {}, 'GET /broadcasts': {}, 'POST /notifications/token': {} });
    const readBoth = () => Promise.all([api.request('/notifications', CACHED), api.request('/broadcasts', CACHED)]);
    await readBoth();
    await api.request('/notifications/token', { method: 'POST' });
    await readBoth();
    expect(server.sent().slice(3)).toEqual(['GET /notifications']);
  });
});

it('gives up a stalled exchange as a lost connection, so that the next request gets through', async () => {
  jest.useFakeTimers();
  const stalled = lateAnswer();
  const server = fakeServer({ 'GET /x': stalled.route });
  const outcome = api.request('/x').catch((failure) => failure);
  await stalled.asked;
  jest.advanceTimersByTime(120_000);
  jest.useRealTimers();

  expect(await outcome).toMatchObject({ isNetworkError: true });
  expect(jest.mocked(fetch).mock.calls.map(([, init]) => init?.signal?.aborted)).toEqual([true]);
  server.routes['GET /x'] = {};
  expect((await api.request('/x')).success).toBe(true);
});

it('lets a transfer take as long as it moves, and no longer', async () => {
  jest.useFakeTimers();
  const slow = lateAnswer();
  const server = fakeServer({ 'GET /x': slow.route });
  const hasEnded = jest.fn();
  const outcome = api.request('/x', { isTransfer: true }).catch((failure) => failure);
  outcome.then(hasEnded);
  await slow.asked;
  for (let minute = 0; minute < 10; minute++) {
    await jest.advanceTimersByTimeAsync(60_000);
    fakeNetwork.moveBytes();
  }
  expect(hasEnded).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(120_000);
  jest.useRealTimers();

  expect(await outcome).toMatchObject({ isNetworkError: true });
  server.routes['GET /x'] = { status: 429, headers: { 'Retry-After': '60' }, body: { message: 'Later.' } };
  await expect(api.request('/x', { isTransfer: true })).rejects.toThrow('Later.');
  await expect(api.request('/x')).rejects.toThrow('Please wait 60s');
});
