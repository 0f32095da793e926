/*
 * Checks how an account session begins, finds out its user and ends, against a fake server and the
 * phone's stores. Each test starts with a token and a profile in storage, plays one or more
 * replies, and then looks at what the phone still holds. Two questions run through the tests:
 * whose records are on the phone when someone signs in, and what an answer may still change when
 * its session has ended in the meantime.
 */
import { fakeStores } from '@test/device/stores';
import { fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { failReadsOf } from '@test/storeFaults';
import { MINUTE_MS } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { AccountSession } from './accountSession';

const ASHA = { id: 1, email: 'asha@example.org' };
const MEERA = { id: 2, email: 'meera@example.org' };
let api: AccountSession;

beforeEach(async () => {
  api = new AccountSession();
  // With a token in place from the start, a null token later means that something removed it.
  await api.setToken('asha-token');
  await StorageService.saveProfile(SAMPLE_PROFILE);
});

it('cleans address and code, sends the password as typed, and keeps what the reply holds', async () => {
  const { requests } = fakeServer({
    'POST /auth/reset-password': { body: { token: 'new', vault_secret: 'secret', user: ASHA } },
  });
  // Address and code lose their outer spaces and the address its capitals. The spaces in the
  // password count, and it is sent twice, the second time as its confirmation.
  await api.resetPassword(' Asha@Example.org ', ' 123456 ', ' pass ');
  expect(requests[0]?.body).toEqual({
    email: ASHA.email,
    otp: '123456',
    password: ' pass ',
    password_confirmation: ' pass ',
  });
  expect([await api.getToken(), await StorageService.getVaultSecret(), await StorageService.getCloudUser()]).toEqual([
    'new',
    'secret',
    ASHA,
  ]);
});

describe('the password with which she has asked for an account', () => {
  // Tells which password a restarted app sends along: as first_password when the code is typed
  // into the login form, and as password when the code is verified. The new AccountSession has
  // only the stores to go by. Failures are ignored, since just the request bodies matter.
  const passwordsSent = async () => {
    const restarted = new AccountSession();
    const { requests } = fakeServer();
    await restarted.login(' Asha@example.org', '123456').catch(ignoreFailure);
    await restarted.verifyOtp(ASHA.email, '123456').catch(ignoreFailure);
    return [requests[0]?.body?.first_password, requests[1]?.body?.password];
  };
  beforeEach(async () => {
    // The request gets no reply, so the password must be remembered without the server's word.
    fakeServer({ 'POST /auth/register': OFFLINE });
    await api.register('Asha', ASHA.email, ' moon ').catch(ignoreFailure);
  });

  it('goes along with the code, also when Android has ended the app or the reply was lost', async () => {
    // Drops only a registration that has run out; this one is fresh and has to survive.
    await api.forgetLapsedRegistration();
    expect(await passwordsSent()).toEqual([' moon ', ' moon ']);
  });

  it('is of no concern to another address', async () => {
    const { requests } = fakeServer();
    await api.login(MEERA.email, '123456').catch(ignoreFailure);
    // The whole body is compared, so a first_password meant for Asha's address would fail the
    // test.
    expect(requests[0]?.body).toEqual({ email: MEERA.email, password: '123456' });
  });

  // Each row ends the registration in another way, and afterwards neither request may carry the
  // password.
  it.each([
    ['a code was accepted', () => api.login(ASHA.email, '123456')],
    ['the code has run out', () => jest.setSystemTime(Date.now() + 11 * MINUTE_MS)],
    ['the phone was erased', () => StorageService.clearAllData()],
  ])('is gone once %s', async (_when, end) => {
    // Moves the clock without stopping the timers and queues that promises and the fake server may
    // need.
    jest.useFakeTimers({ doNotFake: ['setTimeout', 'setImmediate', 'nextTick', 'queueMicrotask'] });
    fakeServer({ 'POST /auth/login': { body: { token: 'new', user: ASHA } } });
    await end();
    await api.forgetLapsedRegistration();
    expect(await passwordsSent()).toEqual([undefined, undefined]);
    jest.useRealTimers();
  });

  it('comes back with another code, for which the open form asks after a slow letter', async () => {
    // Removes what register stored, so the password can only come from the resend.
    await StorageService.saveRegistration(null);
    await api.resendOtp(ASHA.email, ' moon ').catch(ignoreFailure);
    expect(await passwordsSent()).toEqual([' moon ', ' moon ']);
  });
});

describe('signing in on a phone that holds Asha’s records', () => {
  // Each row gives the address that signs in, the server's answer and whether the records stay.
  // Only an accepted sign-in by a different account may erase them; the address in capitals is
  // still Asha's.
  it.each([
    ['erases them for another account', MEERA.email, { body: { token: 'new', user: MEERA } }, false],
    ['keeps them for herself', 'ASHA@example.org', { body: { token: 'new' } }, true],
    ['keeps them when the password is wrong', MEERA.email, { status: 401 }, true],
    ['keeps them when the reply is a refusal', MEERA.email, { body: { success: false, user: MEERA } }, true],
    ['keeps them when a hotel’s page answers', MEERA.email, { body: '<html>' }, true],
  ])('%s', async (_case, email, answer, areKept) => {
    // This stored address says whose records the phone holds, and the address that signs in is
    // compared with it.
    await StorageService.saveAccountOwnerEmail(ASHA.email);
    const hook = jest.fn();
    api.registerSessionResetHook(hook);
    fakeServer({ 'POST /auth/login': answer });
    await api.login(email, 'password').catch(ignoreFailure);
    expect(Boolean(await StorageService.getProfile())).toBe(areKept);
    // The hook goes with the erasing: it runs once when the records go and not at all when they
    // stay.
    expect(hook).toHaveBeenCalledTimes(areKept ? 0 : 1);
    // A refused or unreadable reply must not sign her out either, so there is a token in every
    // row.
    expect(await StorageService.getAuthToken()).not.toBeNull();
  });

  it('ends her session with them, even if the answer brings no new one', async () => {
    await StorageService.saveAccountOwnerEmail(ASHA.email);
    // The reply names a user but holds no token. Asha's old token must go all the same, or Meera
    // would carry on in her session.
    fakeServer({ 'POST /auth/register': { body: { user: MEERA } } });
    await api.register('Meera', MEERA.email, 'password');
    expect(await api.getToken()).toBeNull();
  });

  it('lets nobody in while it can’t read whose they are', async () => {
    await StorageService.saveAccountOwnerEmail(ASHA.email);
    // With the owner unreadable, the session can't tell whether to erase. The sign-in fails with
    // the storage error, and the old token stays.
    failReadsOf(STORAGE_KEYS.ACCOUNT_OWNER_EMAIL);
    fakeServer({ 'POST /auth/login': { body: { token: 'new', user: MEERA } } });
    await expect(api.login(MEERA.email, 'password')).rejects.toThrow('disk');
    expect(await api.getToken()).toBe('asha-token');
  });

  it('knows whose they are after her token was revoked, though she never synced', async () => {
    // No owner address is stored here, only the signed-in user. Dropping the revoked session must
    // keep that knowledge, or Meera's sign-in would leave Asha's records in place.
    await StorageService.saveCloudUser(ASHA);
    fakeServer({ 'GET /auth/me': { status: 401 }, 'POST /auth/login': { body: { token: 'new', user: MEERA } } });
    await api.dropSessionIfRevoked();
    await api.login(MEERA.email, 'password');
    expect(await StorageService.getProfile()).toBeNull();
  });
});

describe('going on without an account', () => {
  // What a session leaves on the phone, in this order: token, vault secret and user.
  const kept = () =>
    Promise.all([StorageService.getAuthToken(), StorageService.getVaultSecret(), StorageService.getCloudUser()]);

  it('ends the session that is there, here and on the server, and keeps the records', async () => {
    await StorageService.saveCloudUser(ASHA);
    const { requests } = fakeServer();
    await api.goOnWithoutAccount();
    expect(await kept()).toEqual([null, null, null]);
    // The server is told with the old token, which therefore has to be read before it is erased.
    expect(requests).toMatchObject([{ route: 'POST /auth/logout', headers: { Authorization: 'Bearer asha-token' } }]);
    expect(await StorageService.getProfile()).not.toBeNull();
  });

  it.each(['goOnWithoutAccount', 'logout'] as const)('lets no answer after a %s sign her in', async (leave) => {
    const late = lateAnswer();
    fakeServer({ 'POST /auth/login': late.route });
    const signingIn = api.login(ASHA.email, 'password');
    // Waits until the login request has reached the server, so that leaving falls between question
    // and answer.
    await late.asked;
    await api[leave]();
    late.answer({ body: { token: 'new', vault_secret: 'secret', user: ASHA } });
    await expect(signingIn).rejects.toThrow();
    expect(await kept()).toEqual([null, null, null]);
  });

  // An answer for another account would normally erase the phone. After she has left, it must be
  // turned away before it gets that far.
  it('lets no late answer erase what she has recorded since', async () => {
    await StorageService.saveAccountOwnerEmail(ASHA.email);
    const late = lateAnswer();
    fakeServer({ 'POST /auth/login': late.route });
    const signingIn = api.login(MEERA.email, 'password');
    await late.asked;
    await api.goOnWithoutAccount();
    late.answer({ body: { token: 'new', vault_secret: 'secret', user: MEERA } });
    await expect(signingIn).rejects.toThrow();
    expect(await StorageService.getProfile()).not.toBeNull();
  });

  it('takes back what a late answer has begun to store', async () => {
    fakeServer({ 'POST /auth/login': { body: { token: 'new', vault_secret: 'secret', user: ASHA } } });
    let leaving: Promise<void> | undefined;
    // Taken before the spy is set, so that the mock can still do the real write.
    const save = StorageService.saveAuthToken;
    jest.spyOn(StorageService, 'saveAuthToken').mockImplementationOnce((token) => {
      // Leaves in the middle of storing the answer: the token is written after the leaving has
      // begun, and must be gone in the end.
      leaving = api.goOnWithoutAccount();
      return save(token);
    });
    await expect(api.login(ASHA.email, 'password')).rejects.toThrow();
    // The sign-in can fail before the leaving is through, so the stores are read only after both.
    await leaving;
    expect(await kept()).toEqual([null, null, null]);
  });
});

describe('finding out who is signed in', () => {
  // A refusal with 403 ends the session, while a 500 or a lost connection says nothing about the
  // token and keeps it. A synthetic address is no account, even in mixed case: no user, but the
  // token stays.
  it.each([
    [{ body: { data: { user: ASHA } } }, { user: ASHA, hasToken: true }],
    [{ body: { user: { id: 3, email: 'x@Device.Miravel.invalid' } } }, { user: null, hasToken: true }],
    [{ status: 403 }, { user: null, hasToken: false }],
    [{ status: 500 }, { user: null, hasToken: true }],
    [OFFLINE, { user: null, hasToken: true }],
  ])('asks once, and makes of %j: %j', async (answer, result) => {
    const server = fakeServer({ 'GET /auth/me': answer });
    // Two overlapping calls share a single request and get the same result.
    expect(await Promise.all([api.resolveSessionUser(), api.resolveSessionUser()])).toEqual([result, result]);
    expect(server.sent()).toHaveLength(1);
    expect(Boolean(await api.getToken())).toBe(result.hasToken);
    // Finding a real account also records it as the owner of the phone's records; without one, no
    // owner is noted.
    expect(await StorageService.getAccountOwnerEmail()).toBe(result.user?.email ?? null);
    expect(await StorageService.getProfile()).not.toBeNull();
  });

  // Both answers belong to Asha's session, which Meera's sign-in has replaced. The 401 would end
  // the new session, and the other would put Asha's secret in place of Meera's.
  it.each([[{ status: 401 }], [{ body: { user: ASHA, vault_secret: 'hers' } }]])(
    'lets the late answer %j change nothing of the next session',
    async (answer) => {
      const late = lateAnswer();
      fakeServer({
        'GET /auth/me': late.route,
        'POST /auth/login': { body: { token: 'new', vault_secret: 'secret', user: MEERA } },
      });
      const resolving = api.resolveSessionUser();
      await late.asked;
      await api.login(MEERA.email, 'password');
      late.answer(answer);
      // The call that began under Asha answers with the user who is signed in by now.
      expect(await resolving).toEqual({ user: MEERA, hasToken: true });
      expect(await StorageService.getVaultSecret()).toBe('secret');
    },
  );
});

describe('the end of a session', () => {
  it('erases the phone even offline, then runs each hook once whatever the others do', async () => {
    const { requests } = fakeServer({ 'POST /auth/logout': OFFLINE });
    const keysSeen: number[] = [];
    // Notes how many entries the stores hold when the hook runs; 0 means that the erasing was
    // finished first.
    const hook = () => keysSeen.push(fakeStores.values.size + fakeStores.secrets.size);
    // One hook throws at once and the next rejects later; neither may keep the others from
    // running.
    api.registerSessionResetHook(() => JSON.parse('throws'));
    api.registerSessionResetHook(() => Promise.reject(new Error('rejects')));
    api.registerSessionResetHook(hook);
    // The same function again: registered twice, it still runs once.
    api.registerSessionResetHook(hook);
    // The call at the end uses the function that registering returns, which takes the hook out
    // again, so -1 must never turn up.
    api.registerSessionResetHook(() => keysSeen.push(-1))();

    await api.logout();
    expect(requests[0]?.headers.Authorization).toBe('Bearer asha-token');
    expect(keysSeen).toEqual([0]);
  });

  it('erases the phone and still reports a deletion that the server refused', async () => {
    fakeServer({ 'DELETE /auth/account': { status: 500 } });
    // The phone is erased whatever the server says, but the error still reaches the caller, who
    // can tell her that the account wasn't deleted there.
    await expect(api.deleteAccount()).rejects.toMatchObject({ status: 500 });
    expect([await api.getToken(), await StorageService.getProfile()]).toEqual([null, null]);
  });
});
