import { deferred } from '@test/deferred';
import { fakeSystem, pressBackKey, receiveLink } from '@test/device/system';
import { fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { renderInApp, settle } from '@test/render';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { failNextWrite, STORE_FAILURE } from '@test/storeFaults';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { AccessibilityInfo, View } from 'react-native';
import { CloudSyncService, type EmailLoginRestoreResult } from '@/account/cloudSyncService';
import { apiService } from '@/api/apiService';
import { putOffRestore } from '@/api/vault/uploadHold';
import { DAY_MS, type DateKey, todayKey } from '@/base/dates';
import { RewardService } from '@/rewards/rewardService';
import { StorageService } from '@/storage/storageService';
import { finishSignIn } from '../entry/finishSignIn';
import { OnboardingScreen } from './OnboardingScreen';

const USER = { id: 7, name: 'Asha Verma', email: 'asha@example.com' };
const ACCEPTED = { body: { success: true } };
const SIGNED_IN = { body: { success: true, token: 'token', user: USER } };
const NO_BACKUP: EmailLoginRestoreResult = { status: 'no_backup', hasOnboardedProfile: false };

const onComplete = jest.fn();
const start = () => renderInApp(<OnboardingScreen onComplete={onComplete} />);
const type = (fieldId: string, text: string) => fireEvent.changeText(screen.getByTestId(fieldId), text);
const restore = () => jest.spyOn(CloudSyncService, 'restoreOnEmailLogin');

async function tap(name: string | RegExp, role: 'button' | 'tab' | 'radio' = 'button') {
  fireEvent.press(screen.getByRole(role, { name }));
  await settle();
}

async function signIn(password = 'secret1') {
  await start();
  type('login-email', USER.email);
  type('login-password', password);
  await tap('Sign In');
}

async function answerQuestions() {
  const view = await start();
  await tap('Continue without login');
  type('q-name', ' Asha ');
  await tap('Next');
  await pickLastPeriod(todayKey());
  await tap('Next');
  return view;
}

async function pickLastPeriod(day: DateKey) {
  await tap('Last Period Start Date, YYYY-MM-DD');
  await tap(day);
}

beforeEach(async () => {
  jest.useFakeTimers();
  onComplete.mockClear();
  await apiService.setToken(null);
});
afterEach(() => jest.useRealTimers());

describe('the questionnaire', () => {
  it('speaks its refusal of an empty name', async () => {
    await start();
    await tap('Continue without login');
    await tap('Next');
    expect(AccessibilityInfo.announceForAccessibility).toHaveBeenCalledWith('Error. Please enter your name');
    expect(screen.queryByText('About Your Cycle')).toBeNull();
  });

  it('goes back a page at the back key, with what she has typed, and leaves the app only from the first', async () => {
    await answerQuestions();
    for (const text of ['About Your Cycle', 'Tell us your name', 'Continue without login']) {
      act(pressBackKey);
      await settle();
      expect(screen.getByText(text)).toBeTruthy();
    }
    expect(fakeSystem.hasExited).toBe(false);
    act(pressBackKey);
    expect(fakeSystem.hasExited).toBe(true);
    await tap('Continue without login');
    expect(screen.getByTestId('q-name')).toHaveDisplayValue(' Asha ');
  });

  it('writes once for two quick taps, and to the end although the screen is gone', async () => {
    const view = await answerQuestions();
    const button = screen.getByRole('button', { name: 'Get Started' });
    act(() => {
      fireEvent.press(button);
      jest.advanceTimersByTime(5);
      fireEvent.press(button);
    });
    view.rerender(<View />);
    await settle();

    expect(onComplete).toHaveBeenCalledTimes(1);
    expect(await StorageService.getProfile()).toMatchObject({ name: 'Asha', onboarded: true });
    expect(await StorageService.getPeriodLogs()).toEqual([{ id: expect.any(String), startDate: todayKey() }]);
  });

  it('stores no period for one who tells of none, or takes it back', async () => {
    await answerQuestions();
    await tap('Back');
    await tap('Clear');
    await tap('Next');
    await tap('Get Started');
    expect(await StorageService.getProfile()).toMatchObject({ onboarded: true });
    expect(await StorageService.getPeriodLogs()).toEqual([]);
  });

  it('offers another try after each failed write, also once the screen is gone', async () => {
    const view = await answerQuestions();
    const addPeriod = jest.spyOn(StorageService, 'addOrUpdatePeriodLog').mockRejectedValueOnce(STORE_FAILURE);
    failNextWrite();
    await tap('Get Started');
    expect(await StorageService.getProfile()).toBeNull();

    await tap('Try again');
    view.rerender(<View />);
    expect(onComplete).not.toHaveBeenCalled();
    await act(() => StorageService.updateProfile((profile) => ({ ...profile, nickname: 'Ashu' })));
    act(() => jest.advanceTimersByTime(5));
    await tap('Try again');

    expect(await StorageService.getPeriodLogs()).toEqual([addPeriod.mock.calls[0]?.[0]]);
    expect(await StorageService.getProfile()).toMatchObject({ nickname: 'Ashu' });
    expect(onComplete).toHaveBeenCalledTimes(1);
  });

  it.each(['addOrUpdatePeriodLog', 'updateProfile'] as const)(
    'asks again after the app was killed at %s, and ends with one period',
    async (write) => {
      const killed = await answerQuestions();
      jest.spyOn(StorageService, write).mockReturnValueOnce(deferred<never>().promise);
      await tap('Get Started');
      killed.unmount();
      expect((await StorageService.getProfile())?.onboarded).toBe(false);

      jest.setSystemTime(Date.now() + DAY_MS);
      await answerQuestions();
      await tap('Get Started');
      expect(await StorageService.getProfile()).toMatchObject({ onboarded: true });
      expect(await StorageService.getPeriodLogs()).toMatchObject([{ startDate: todayKey() }]);
    },
  );

  it('drops the period of an attempt that broke off when she takes it back', async () => {
    await answerQuestions();
    jest.spyOn(StorageService, 'updateProfile').mockRejectedValueOnce(STORE_FAILURE);
    await tap('Get Started');
    expect(await StorageService.getPeriodLogs()).toHaveLength(1);

    await answerQuestions();
    await tap('Back');
    await tap('Clear');
    await tap('Next');
    await tap('Get Started');
    expect(await StorageService.getPeriodLogs()).toEqual([]);
  });
});

describe('signing in', () => {
  it.each([
    [' pass word ', ' pass word '],
    [' 123456 ', '123456'],
    [' 1234567 ', ' 1234567 '],
  ])('sends the password "%s" as "%s"', async (typed, sent) => {
    const { requests } = fakeServer({ 'POST /auth/login': { status: 422 } });
    await signIn(typed);
    expect(requests[0]?.body).toEqual({ email: USER.email, password: sent });
  });

  it.each([
    ['a lost connection', OFFLINE, 'Connection Error'],
    ['a refusal that speaks of hosts', { status: 422, body: { message: 'Mail host not connected.' } }, 'Login Failed'],
    ['a refusal with HTTP 200', { body: { success: false } }, 'Login Failed'],
  ])('answers %s with its popup', async (_case, answer, title) => {
    fakeServer({ 'POST /auth/login': answer });
    await signIn();
    expect(screen.getByText(title)).toBeTruthy();
    expect(await StorageService.getProfile()).toBeNull();
  });

  it('stays busy through the restore, and greets in the language of the backup', async () => {
    const { sent } = fakeServer({ 'POST /auth/login': SIGNED_IN });
    const restored = deferred<EmailLoginRestoreResult>();
    restore().mockReturnValue(restored.promise);
    await signIn();
    fireEvent(screen.getByTestId('login-password'), 'submitEditing');
    await settle();
    expect(sent()).toEqual(['POST /auth/login']);
    expect(screen.getByRole('button', { name: 'Sign In' })).toBeBusy();
    expect(screen.getByRole('button', { name: 'Continue without login' })).toBeDisabled();

    const backup = {
      ...SAMPLE_PROFILE,
      appMode: 'mother',
      isPregnancyMode: true,
      theme: 'dark',
      language: 'hi',
    } as const;
    await act(() => StorageService.saveProfile(backup));
    restored.resolve({ status: 'restored', hasOnboardedProfile: true });
    await settle();
    expect(screen.getByText('डेटा रीस्टोर हो गया!')).toBeTruthy();
    await tap('ठीक है');
    expect(onComplete).toHaveBeenCalled();
    expect(await StorageService.getProfile()).toMatchObject(backup);
  });

  it('keeps the language that she has chosen in this run, whatever the backup holds', async () => {
    fakeServer({ 'POST /auth/login': SIGNED_IN });
    restore().mockImplementation(async () => {
      await StorageService.saveProfile({ ...SAMPLE_PROFILE, language: 'en' });
      return { status: 'restored', hasOnboardedProfile: true };
    });
    await start();
    await tap('Select Language');
    await tap('Hindi', 'radio');
    type('login-email', USER.email);
    type('login-password', 'secret1');
    await tap('लॉगिन करें');
    expect(screen.getByText('डेटा रीस्टोर हो गया!')).toBeTruthy();
    expect(await StorageService.getProfile()).toMatchObject({ language: 'hi' });
  });

  it.each([
    ['all of', { status: 'restored' }],
    ['all her records of', { status: 'error', reason: 'phone' }],
  ] as const)(
    'tells of the PIN that comes with %s the backup, since whoever has forgotten it would be shut out',
    async (_, outcome) => {
      fakeServer({ 'POST /auth/login': SIGNED_IN });
      restore().mockImplementation(async () => {
        await StorageService.saveProfile(SAMPLE_PROFILE);
        await StorageService.saveAppLock({ ...(await StorageService.getAppLock()), enabled: true, pinHash: 'hash' });
        return { ...outcome, hasOnboardedProfile: true };
      });
      await signIn();
      expect(screen.getByText(/have been restored\. The app now asks for the PIN from your backup\./)).toBeTruthy();
    },
  );

  it('says so when the phone is too full for more than the profile, and tries again', async () => {
    fakeServer({ 'POST /auth/login': SIGNED_IN });
    restore()
      .mockResolvedValueOnce({ status: 'error', reason: 'phone', hasOnboardedProfile: true })
      .mockResolvedValueOnce({ status: 'restored', hasOnboardedProfile: true });
    await signIn();
    expect(screen.getByText(/Check that it has some free space/)).toBeTruthy();
    await tap('Try again');
    expect(screen.getByText('Encrypted Backup Restored')).toBeTruthy();
  });

  it.each([
    ['offline', /Check your internet connection/],
    ['unreadable-vault', /can't be opened. You can go on without it/],
    ['server', /try again later/],
  ] as const)('after two failures for the reason "%s" says %s', async (reason, hint) => {
    fakeServer({ 'POST /auth/login': SIGNED_IN });
    restore().mockResolvedValue({ status: 'error', hasOnboardedProfile: false, reason });
    await signIn();
    await tap('Try again');
    expect(screen.getByText(hint)).toBeTruthy();
  });

  it('lets her go on without a backup that failed to come, with uploads on hold, also at the next start', async () => {
    const { sent } = fakeServer({ 'POST /auth/login': SIGNED_IN, 'GET /sync/vault/pull': OFFLINE });
    const pulls = () => sent().filter((route) => route === 'GET /sync/vault/pull');
    await signIn();
    await tap('Try again');
    expect(pulls()).toHaveLength(2);
    expect(await StorageService.getProfile()).toBeNull();

    await tap('Go on without my backup');
    expect(screen.getByText('Welcome to ZididevOved, Asha Verma!')).toBeTruthy();
    // A start knows no more of it than the store does.
    putOffRestore();
    await finishSignIn();
    expect([pulls().length, await CloudSyncService.isRestoreOwed()]).toEqual([2, true]);
  });

  it('signs nobody in by an answer that comes after she has stopped waiting, though she looks back', async () => {
    const login = lateAnswer();
    fakeServer({ 'POST /auth/login': login.route });
    await signIn();
    await tap('Continue without login');
    await tap('Back');
    login.answer(SIGNED_IN);
    await settle();
    expect(screen.getByRole('button', { name: 'Sign In' })).not.toBeBusy();
    expect(screen.queryByText('Login Failed')).toBeNull();
    expect([await apiService.getToken(), await StorageService.getProfile()]).toEqual([null, null]);
  });

  it('signs her out when she has come back to the first run with a session, and goes on without login', async () => {
    fakeServer();
    await apiService.setToken('token');
    await StorageService.saveCloudUser(USER);
    await start();
    await tap('Continue without login');
    expect([await apiService.getToken(), await StorageService.getCloudUser()]).toEqual([null, null]);
  });
});

describe('a new account', () => {
  async function register(name: string, email: string, password: string) {
    await start();
    await tap('Create Account', 'tab');
    type('register-name', name);
    type('register-email', email);
    type('register-password', password);
  }

  it.each([
    [' ', 'asha', '', 'Name Required'],
    ['Asha', 'asha', '', 'Invalid Email'],
    ['Asha', USER.email, '12345', 'Short Password'],
  ])('refuses "%s", "%s", "%s" with %s', async (name, email, password, title) => {
    const { sent } = fakeServer();
    await register(name, email, password);
    await tap('Send Verification Code');
    expect(screen.getByText(title)).toBeTruthy();
    expect(sent()).toEqual([]);
  });

  it('gets what she has entered in the questionnaire before she went back', async () => {
    fakeServer({ 'POST /auth/login': SIGNED_IN });
    restore().mockResolvedValue(NO_BACKUP);
    await start();
    await tap('Continue without login');
    type('q-name', 'Asha');
    type('q-nickname', 'Ashu');
    await tap('Next');
    type('q-cycle-len', '33');
    await pickLastPeriod(todayKey());
    await tap('Back');
    await tap('Back');
    type('login-email', USER.email);
    type('login-password', 'secret1');
    await tap('Sign In');
    const profile = await StorageService.getProfile();
    expect(profile).toMatchObject({ name: USER.name, nickname: 'Ashu', avgCycleLength: 33, birthDate: '' });
    expect(await StorageService.getPeriodLogs()).toMatchObject([{ startDate: todayKey() }]);
  });

  it('takes the referral code of the latest link, and keeps it pending when it cannot be applied', async () => {
    const { sent, requests } = fakeServer({
      'POST /auth/register': ACCEPTED,
      'POST /auth/verify-otp': { body: { ...SIGNED_IN.body, is_new_account: true } },
      'POST /referrals/apply-code': OFFLINE,
    });
    restore().mockResolvedValue(NO_BACKUP);
    await RewardService.savePendingReferralCode('EARLIER1');
    await register('Asha', USER.email, 'secret1');
    act(() => receiveLink('miravel://calendar'));
    expect(screen.getByTestId('register-referral')).toHaveDisplayValue('EARLIER1');
    act(() => receiveLink('https://miravel.example/refer/later234'));

    await tap('Send Verification Code');
    await tap('OK');
    expect(sent()).toEqual(['POST /auth/register']);
    type('otp', '123456');
    await tap('Verify & Continue');
    expect(requests[1]?.body).toMatchObject({ otp: '123456', password: 'secret1' });
    expect(sent()).toContain('POST /referrals/apply-code');
    expect(await RewardService.getPendingReferralCode()).toBe('LATER234');
    expect(screen.getByText('Welcome!')).toBeTruthy();
  });
});

it.each([{ body: { success: true } }, { status: 422 }])(
  'ends once, as she has chosen last, when an invitation is answered late by %j',
  async (answer) => {
    const accepting = lateAnswer();
    const incoming = [{ id: 1, status: 'pending', tracker_name: 'Asha', invite_code: 'ABCD2345' }];
    fakeServer({
      'POST /auth/login': SIGNED_IN,
      'GET /partner-sharing': { body: { success: true, data: { incoming, outgoing: [] } } },
      'POST /partner-sharing/accept': accepting.route,
    });
    restore().mockResolvedValue(NO_BACKUP);
    await signIn();
    await tap('Open Partner Companion Mode');
    expect(screen.getByText('Asha')).toBeTruthy();
    await tap('Accept');
    await accepting.asked;
    await tap('Link Later — Open Partner Home');
    await tap('OK');
    accepting.answer(answer);
    await settle();
    expect(await StorageService.getProfile()).toMatchObject({ appMode: 'partner', onboarded: true });
    expect(screen.queryByText(/Connected with your partner|Could Not Connect/)).toBeNull();
  },
);

describe('a change of mind in the header', () => {
  const choose = async (mode: string) => {
    await tap('Select App Experience');
    await tap(new RegExp(`^${mode}`), 'radio');
  };

  it.each([
    ['Period Tracking', 'Continue Personal Period Tracking', 'period'],
    ['Mother & Pregnancy', 'Continue in Pregnancy Mode', 'mother'],
  ])('after a sign-in as a partner leads to %s', async (mode, button, appMode) => {
    const incoming = [{ id: 1, status: 'pending', tracker_name: 'Asha', invite_code: 'ABCD2345' }];
    fakeServer({
      'POST /auth/login': SIGNED_IN,
      'GET /partner-sharing': { body: { success: true, data: { incoming, outgoing: [] } } },
    });
    restore().mockResolvedValue(NO_BACKUP);
    await signIn();
    await tap('Open Partner Companion Mode');
    await choose(mode);
    expect(screen.queryByText(/Open Partner Home/)).toBeNull();
    await tap(button);
    expect(await StorageService.getProfile()).toMatchObject({ appMode, onboarded: true });
  });

  it('shows a partner among the questions the way to sign in', async () => {
    await start();
    await tap('Continue without login');
    await choose('Partner Mode');
    await tap('Sign In as Partner');
    expect(screen.getByTestId('login-invite')).toBeTruthy();
  });
});

it('asks before a sign-in erases the records of another account', async () => {
  const server = fakeServer({ 'POST /auth/login': SIGNED_IN });
  restore().mockResolvedValue(NO_BACKUP);
  await StorageService.saveAccountOwnerEmail('meera@example.org');
  await signIn();
  expect(screen.getByText(/belong to meera@example.org/)).toBeTruthy();
  expect(server.sent()).toEqual([]);
  await tap('Continue');
  expect(server.sent()).toContain('POST /auth/login');
});
