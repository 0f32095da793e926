import { type FakeReply, fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { fill, press } from '@test/forms';
import { renderInApp, wait } from '@test/render';
import { SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { storeRecords } from '@test/storeFaults';
import { shows } from '@test/texts';
import { ASHA, PULL, PUSH, sealedVault, signInAsAsha, vaultHolding } from '@test/vaultFixtures';
import { screen } from '@testing-library/react-native';
import { apiService } from '@/api/apiService';
import { holdUploads } from '@/api/vault/uploadHold';
import { addDays, MINUTE_MS, todayKey } from '@/base/dates';
import { PartnerService } from '@/partner/partnerService';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { CloudSyncScreen } from './CloudSyncScreen';
import { ProfileCloudAccountSection } from './ProfileCloudAccountSection';

const LOGIN = 'POST /auth/login';
const ACCEPTED = { body: { success: true } };
const SIGNED_IN = { body: { success: true, token: 'token', vault_secret: 'her-secret', user: ASHA } };
const PERIOD = { id: 'p1', startDate: '2026-05-01', flow: 'medium' };
const PROFILE = { ...SAMPLE_PROFILE, name: 'Me', nickname: 'Ashu' };

const toast = jest.fn();
const lastToast = () => toast.mock.lastCall?.[0];

function serve(routes: Parameters<typeof fakeServer>[0] = {}) {
  const server = fakeServer({ [LOGIN]: SIGNED_IN, [PUSH]: ACCEPTED, ...routes });
  return {
    ...server,
    bodiesOf: (route: string) => server.requests.filter((r) => r.route === route).map((r) => r.body),
  };
}

async function showCard() {
  await renderInApp(<ProfileCloudAccountSection onShowToast={toast} />);
  await wait(100);
}

/** Sealing and opening a vault go on in slices. */
async function pressAndWait(name: string) {
  await press(name);
  await wait(5000);
}

async function logIn(button = 'Log In & Sync') {
  fill({ Email: ' Asha@example.org ', Password: ' moon ' });
  await pressAndWait(button);
}

beforeEach(async () => {
  await apiService.setToken(null);
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  toast.mockClear();
  storeRecords({ [STORAGE_KEYS.PROFILE]: PROFILE, [STORAGE_KEYS.PERIOD_LOGS]: [PERIOD] });
});

describe('the forms', () => {
  it.each([
    [{ Email: 'nobody' }, 'Please enter your name.'],
    [{ 'Full Name': 'Asha', Email: 'nobody' }, 'Please enter a valid email.'],
    [{ 'Full Name': 'Asha', Email: 'a@', Password: '12345' }, 'Password must be at least 6 characters.'],
  ])('refuse to register %j until she types again', async (fields, refusal) => {
    const server = serve();
    await showCard();
    await press('Create Account', 'tab');
    fill(fields);
    await press('Create Account & Send OTP');
    expect([shows(refusal), server.sent()]).toEqual([true, []]);
    fill({ Password: 'x' });
    expect(shows(refusal)).toBe(false);
  });

  it('take a polite refusal for a refusal', async () => {
    serve({ [LOGIN]: { body: { success: false } } });
    await showCard();
    await logIn();
    expect([shows('Invalid credentials.'), lastToast()]).toEqual([true, undefined]);
  });

  it.each<[string, Record<string, FakeReply | Error>, string, string]>([
    ['all goes well', {}, 'Signed in & synced!', 'Synced'],
    ['the upload fails', { [PUSH]: OFFLINE }, 'Signed in!', 'Not synced yet'],
    ['the download fails', { [PULL]: OFFLINE }, 'Signed in!', 'Backup not restored'],
  ])('tell the truth after a sign-in when %s', async (_, routes, welcome, badge) => {
    const server = serve(routes);
    await showCard();
    await logIn();
    expect(server.bodiesOf(LOGIN)).toEqual([{ email: ASHA.email, password: ' moon ' }]);
    expect([lastToast(), shows(badge), shows('Replace the backup')]).toEqual([welcome, true, false]);
    expect(await StorageService.getProfile()).toMatchObject({ name: 'Asha', nickname: 'Ashu' });
  });

  it.each([
    ['Cancel', { withheld: 'private' }],
    ['Continue', { payload: { pregnancyMode: true } }],
  ])('ask before a partner learns of a pregnancy from before the sign-in: %s', async (answer, outgoing) => {
    const links = { outgoing: [{ id: 1, status: 'accepted' }], incoming: [] };
    serve({ 'GET /partner-sharing': { body: { data: links } } });
    await StorageService.saveProfile({ ...PROFILE, appMode: 'mother' });
    await showCard();
    await logIn();
    expect(shows('Your partner will see this')).toBe(true);
    expect(await PartnerService.buildOutgoingCycle()).toEqual({ withheld: 'restoreOwed' });
    await pressAndWait(answer);
    expect(await PartnerService.buildOutgoingCycle()).toMatchObject(outgoing);
  });

  it('leave the name that the backup holds too when the download fails', async () => {
    serve({ [PULL]: OFFLINE });
    storeRecords({ [STORAGE_KEYS.LAST_SYNC_AT]: '2026-05-01T00:00:00.000Z' });
    await showCard();
    await logIn();
    expect([lastToast(), (await StorageService.getProfile())?.name]).toEqual(['Signed in!', 'Me']);
  });

  it('send the password with the code, also after a resend, and nothing while a call runs', async () => {
    const resend = lateAnswer();
    const server = serve({
      'POST /auth/register': ACCEPTED,
      'POST /auth/resend-otp': resend.route,
      'POST /auth/verify-otp': SIGNED_IN,
    });
    await showCard();
    await press('Create Account', 'tab');
    fill({ 'Full Name': 'Asha', Email: ASHA.email, Password: ' moon ' });
    await press('Create Account & Send OTP');
    fill({ '6-Digit OTP Code': '123 456' });
    for (const name of ['Resend Code', 'Resend Code', 'Verify & Sync']) await press(name);
    expect(server.sent()).toEqual(['POST /auth/register', 'POST /auth/resend-otp']);

    resend.answer(ACCEPTED);
    await wait();
    await pressAndWait('Verify & Sync');
    expect(server.bodiesOf('POST /auth/verify-otp')).toEqual([
      { email: ASHA.email, otp: '123456', password: ' moon ' },
    ]);
  });

  it('still ask for the code after Android has ended the app, but not for one that never left', async () => {
    for (const [answer, isAsked] of [
      [OFFLINE, false],
      [ACCEPTED, true],
    ] as const) {
      serve({ 'POST /auth/register': answer });
      await apiService.register('Asha', ASHA.email, ' moon ').catch(() => {});
      await showCard();
      expect(shows(`6-digit code sent to ${ASHA.email}`)).toBe(isAsked);
      screen.unmount();
    }
  });

  it('then give the account its password too, though she needs another code after a slow letter', async () => {
    const server = serve({ 'POST /auth/register': ACCEPTED, 'POST /auth/resend-otp': ACCEPTED });
    await apiService.register('Asha', ASHA.email, ' moon ');
    await showCard();
    jest.setSystemTime(Date.now() + 11 * MINUTE_MS);
    await apiService.forgetLapsedRegistration();
    await press('Resend Code');
    fill({ '6-Digit OTP Code': '123456' });
    await press('Verify & Sync');
    expect(server.bodiesOf('POST /auth/verify-otp')).toMatchObject([{ password: ' moon ' }]);
  });

  it('welcome her to a new account while her one backup still goes up', async () => {
    const upload = lateAnswer();
    const server = serve({
      'POST /auth/register': ACCEPTED,
      'POST /auth/verify-otp': { body: { ...SIGNED_IN.body, is_new_account: true } },
      [PUSH]: upload.route,
    });
    await showCard();
    await press('Create Account', 'tab');
    fill({ 'Full Name': 'Asha', Email: ASHA.email, Password: ' moon ' });
    await press('Create Account & Send OTP');
    fill({ '6-Digit OTP Code': '123456' });
    await pressAndWait('Verify & Sync');
    expect([lastToast(), shows('Syncing…')]).toEqual(['Account verified & linked to your profile!', true]);
    upload.answer(ACCEPTED);
    await wait(5000);
    expect([shows('Synced'), server.bodiesOf(PUSH).length, server.bodiesOf(PULL).length]).toEqual([true, 1, 0]);
  });

  it('set a new password, with a way back', async () => {
    const server = serve({ 'POST /auth/forgot-password': ACCEPTED, 'POST /auth/reset-password': SIGNED_IN });
    await showCard();
    fill({ Email: ASHA.email });
    for (const name of ['Forgot password?', 'Send Reset Code', 'Back to Log In']) await press(name);
    for (const name of ['Forgot password?', 'Send Reset Code']) await press(name);
    fill({ '6-Digit Code': '123456', 'New Password': 'new moon' });
    await pressAndWait('Reset & Sign In');
    expect(server.bodiesOf('POST /auth/reset-password')).toMatchObject([{ otp: '123456', password: 'new moon' }]);
    expect(lastToast()).toBe('Password updated & signed in!');
  });

  it.each([
    ['as their owner', () => StorageService.saveAccountOwnerEmail('meera@example.org')],
    [
      'as a user who never synced and lost her token',
      () => StorageService.saveCloudUser({ ...ASHA, email: 'meera@example.org' }),
    ],
  ])('ask before the records of another account are erased, known %s', async (_, store) => {
    const server = serve();
    await store();
    await showCard();
    await logIn();
    expect(shows(/belong to meera@example.org/)).toBe(true);
    await press('Cancel');
    expect(server.sent()).toEqual([]);

    await logIn();
    await pressAndWait('Continue');
    expect(await StorageService.getPeriodLogs()).toEqual([]);
  });
});

it('the cloud sync screen has no reset, leaves the profile alone, and uploads even when nothing has changed', async () => {
  const server = serve();
  await renderInApp(<CloudSyncScreen onBack={() => {}} />);
  expect(shows('Full Name')).toBe(true);
  await press('Log In', 'tab');
  expect(shows('Forgot password?')).toBe(false);
  await logIn('Log In');
  expect((await StorageService.getProfile())?.name).toBe('Me');
  await pressAndWait('Sync All Data');
  expect(server.bodiesOf(PUSH)).toHaveLength(2);
});

describe('signed in', () => {
  beforeEach(signInAsAsha);

  it('a restore first says what it costs, and then replaces', async () => {
    serve({
      [PULL]: await vaultHolding({ profile: PROFILE, periodLogs: [], appLock: { enabled: true, pinHash: 'x' } }),
    });
    await showCard();
    await pressAndWait('Restore Vault');
    expect([shows(/lost: 1 period\./), shows(/^Your PIN will be/), shows(/diary password/)]).toEqual([
      true,
      true,
      false,
    ]);
    await pressAndWait('Restore');
    expect([lastToast(), await StorageService.getPeriodLogs()]).toEqual(['Cloud vault restored!', []]);
  });

  it.each([
    ['has only learned a new length', {}, undefined],
    ['has a new nickname', { nickname: 'Moon' }, 'Your profile will be the one in the backup.'],
    ['has begun a pregnancy', { appMode: 'mother' }, /and Pregnancy Mode will be off\.$/],
  ])('a restore says what becomes of a profile that %s', async (_change, fields, warning) => {
    serve({ [PULL]: await vaultHolding({ profile: { ...PROFILE, avgCycleLength: 33 } }) });
    storeRecords({
      [STORAGE_KEYS.PROFILE]: { ...PROFILE, ...fields },
      [STORAGE_KEYS.PERIOD_LOGS]: samplePeriods(addDays(todayKey(), -10), 7),
    });
    await showCard();
    await pressAndWait('Restore Vault');
    expect(shows(warning ?? /^Your profile will be/)).toBe(warning !== undefined);
  });

  it('a restore that brings a pregnancy back first tells her that her partner will see it', async () => {
    serve({
      [PULL]: await vaultHolding({ profile: { ...PROFILE, appMode: 'mother' } }),
      'GET /partner-sharing': { body: { data: { outgoing: [{ id: 1, status: 'accepted' }], incoming: [] } } },
    });
    await showCard();
    for (const [answer, mode] of [
      ['Cancel', 'period'],
      ['Continue', 'mother'],
    ] as const) {
      for (const name of ['Restore Vault', 'Restore', answer]) await pressAndWait(name);
      expect((await StorageService.getProfile())?.appMode).toBe(mode);
    }
  });

  it('a restore that is owed merges', async () => {
    serve({ [PULL]: await vaultHolding({ periodLogs: [{ ...PERIOD, id: 'p0', startDate: '2026-04-01' }] }) });
    await holdUploads();
    await showCard();
    expect(shows(/^Nothing is uploaded/)).toBe(true);
    await pressAndWait('Restore Vault');
    expect([shows('Synced'), (await StorageService.getPeriodLogs()).length]).toEqual([true, 2]);
  });

  it('only a vault that came and did not open may be replaced, and only after a question', async () => {
    const spoiled = { body: { vault: await sealedVault({}, 'another key'), vault_secret: 'her-secret' } };
    const server = serve({ [PUSH]: { status: 412 }, [PULL]: spoiled });
    await showCard();
    await pressAndWait('Sync Now');
    expect(shows('Replace the backup')).toBe(true);
    server.routes[PULL] = { status: 500 };
    await pressAndWait('Sync Now');
    expect(shows('Replace the backup')).toBe(false);

    server.routes[PULL] = spoiled;
    await pressAndWait('Sync Now');
    server.routes[PUSH] = ACCEPTED;
    await press('Replace the backup');
    expect(shows(/lost for good/)).toBe(true);
    await pressAndWait('Replace');
    expect(server.requests.filter(({ headers }) => headers['If-Match'] === '*')).toHaveLength(1);
    expect([shows('Synced'), shows('Replace the backup')]).toEqual([true, false]);
  });
});
