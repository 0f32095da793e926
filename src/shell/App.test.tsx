import { deferred } from '@test/deferred';
import { fakeSystem, moveAppTo, pressBackKey, receiveLink } from '@test/device/system';
import { fakeServer, OFFLINE } from '@test/fakeServer';
import { wait } from '@test/render';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { failReadsOf, STORE_FAILURE, storeRecords } from '@test/storeFaults';
import { PULL, signInAsAsha, vaultHolding } from '@test/vaultFixtures';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { apiService } from '@/api/apiService';
import { putOffRestore } from '@/api/vault/uploadHold';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { fonts } from '@/platform/fonts';
import { keyValueStore } from '@/platform/keyValueStore';
import { SERVICE_KEYS, STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import type { UserProfile } from '@/storage/types';
import { useLeaving } from '@/ui/lifecycle/useLeaving';
import { DiscardDialog } from '@/ui/overlays/DiscardDialog';
import { App } from './App';

const mockScreen = jest.fn<React.ReactNode, [ScreenNavigationProps]>();

jest.mock('./routes', () => {
  const { lazyPart } = require('@/ui/lifecycle/lazyPart');
  const { Text } = require('react-native');
  const anyScreen = lazyPart(async () => mockScreen);
  return {
    ...jest.requireActual('./routes'),
    ONBOARDING: lazyPart(async () => () => <Text>First run</Text>),
    screenFor: () => anyScreen,
  };
});

const { PROFILE, APP_LOCK } = STORAGE_KEYS;
const LOCK = { enabled: true, lockAfterSeconds: 0, failedAttempts: 0, pinHash: StorageService.hashValue('2468') };

function HalfFilledForm({ onBack }: ScreenNavigationProps) {
  const [, discarding] = useLeaving(() => true, onBack);
  return <DiscardDialog {...discarding} />;
}

/** What the store says after the app was closed during a sign-in's restore. */
const CUT_OFF = { [SERVICE_KEYS.VAULT_UPLOAD_HOLD]: 'restoring' };

const screenProps = () => mockScreen.mock.lastCall?.[0];

async function happen(event: () => unknown) {
  await act(async () => event());
  await wait(600);
}

async function start(records: Record<string, unknown> = { [PROFILE]: SAMPLE_PROFILE }) {
  storeRecords(records);
  render(<App />);
  await wait();
  await wait();
}

async function unlock() {
  for (const digit of '2468') fireEvent.press(screen.getByRole('button', { name: digit }));
  await wait(120);
}

async function leaveAndReturn() {
  await happen(() => moveAppTo('background'));
  await happen(() => moveAppTo('active'));
}

function shown() {
  if (screen.queryByText('Enter your security PIN to unlock')) return 'lock';
  if (screen.queryByText('First run')) return 'first run';
  if (screen.queryByText('Try again')) return 'retry';
  return screen.queryByTestId('splash') ? 'splash' : 'shell';
}

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2026, 5, 17) });
  jest.spyOn(fonts, 'load').mockResolvedValue();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  mockScreen.mockReset().mockReturnValue(null);
  putOffRestore();
  fakeServer();
});
afterEach(() => jest.useRealTimers());

describe('the start', () => {
  it.each([
    ['no profile', {}, 'first run'],
    [
      'an unfinished profile and a lock',
      { [PROFILE]: { ...SAMPLE_PROFILE, onboarded: false }, [APP_LOCK]: LOCK },
      'first run',
    ],
    ['a lock without PIN', { [PROFILE]: SAMPLE_PROFILE, [APP_LOCK]: { enabled: true } }, 'shell'],
  ])('with %s shows the right window', async (_, records, expected) => {
    await start(records);
    expect(shown()).toBe(expected);
  });

  it('waits no longer than 450 ms for the typeface', async () => {
    jest.spyOn(fonts, 'load').mockReturnValue(new Promise(() => {}));
    await start();
    await wait(449);
    expect(shown()).toBe('splash');
    await wait(1);
    await wait();
    expect(shown()).toBe('shell');
  });

  it.each([PROFILE, APP_LOCK])('opens nothing while %s cannot be read', async (key) => {
    const reads = failReadsOf(key);
    await start({ [PROFILE]: SAMPLE_PROFILE, [APP_LOCK]: LOCK });
    expect(shown()).toBe('retry');

    reads.mockRestore();
    await happen(() => fireEvent.press(screen.getByText('Try again')));
    expect(shown()).toBe('lock');
    expect(mockScreen).not.toHaveBeenCalled();
  });

  it('brings down the backup that a sign-in still owes as soon as there is a line, but not under a first run', async () => {
    const periods = [{ id: '1', startDate: '2026-06-01' }];
    const vault = await vaultHolding({ profile: SAMPLE_PROFILE, periodLogs: periods });
    for (const onboarded of [false, true]) {
      await signInAsAsha();
      const { routes } = fakeServer({ [PULL]: OFFLINE });
      await start({ ...CUT_OFF, [PROFILE]: { ...SAMPLE_PROFILE, onboarded } });
      routes[PULL] = vault;
      await leaveAndReturn();
      await wait(5000);
      expect(await StorageService.getPeriodLogs()).toEqual(onboarded ? periods : []);
      screen.unmount();
    }
  });

  it('brings it down only once she has unlocked the app, since it may hold a later PIN', async () => {
    const pinHash = StorageService.hashValue('1357');
    await signInAsAsha();
    fakeServer({ [PULL]: await vaultHolding({ appLock: { ...LOCK, pinHash, pinChangedAt: 1 } }) });
    await start({ ...CUT_OFF, [PROFILE]: SAMPLE_PROFILE, [APP_LOCK]: LOCK });
    await wait(5000);
    await unlock();
    expect(shown()).toBe('shell');
    await wait(5000);
    expect((await StorageService.getAppLock()).pinHash).toBe(pinHash);
    expect(screen.getByText('App Lock is on')).toBeOnTheScreen();
  });

  it('reports a screen that throws', async () => {
    jest.spyOn(console, 'error').mockImplementation(() => {});
    mockScreen.mockImplementation(() => {
      throw 'a plain value';
    });
    await start();
    expect(screen.getByText('App Exception Intercepted')).toBeOnTheScreen();
    expect(screen.getByText('a plain value')).toBeOnTheScreen();
  });
});

describe('the profile', () => {
  it('stays as it is held when a later read fails', async () => {
    await start();
    failReadsOf(PROFILE);
    await happen(StorageService.notifyListeners);
    expect(shown()).toBe('shell');
  });

  it('is taken from the latest read, whichever ends last', async () => {
    await start();
    const older = deferred<UserProfile | null>();
    jest.spyOn(StorageService, 'readProfile').mockReturnValueOnce(older.promise);
    await happen(StorageService.notifyListeners);
    await happen(StorageService.notifyListeners);
    await happen(() => older.resolve(null));
    expect(shown()).toBe('shell');
  });

  it.each([
    ['period', 'content://downloads/1'],
    ['partner', undefined],
  ] as const)('after a first run that ends in %s mode, the file on offer is %s', async (appMode, file) => {
    await start({});
    await happen(() => receiveLink('content://downloads/1'));
    await happen(() => StorageService.notifyListeners());
    await happen(() => StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode }));
    expect(screenProps()?.incomingBackupUri).toBe(file);
    expect(Boolean(screen.queryByTestId('screen-DataBackupPrivacy'))).toBe(Boolean(file));
  });

  it.each([
    ['goes back', () => screenProps()?.onBack()],
    ['goes on', () => screenProps()?.onNavigate('CloudSync')],
    ['has restored it', () => screenProps()?.onBackupRestored?.()],
  ])('drops an opened backup file when she %s', async (_, leave) => {
    await start();
    await happen(() => receiveLink('content://downloads/1'));
    await happen(leave);
    expect(screenProps()?.incomingBackupUri).toBeUndefined();
  });

  it('takes an opened backup file along when she signs out', async () => {
    await start();
    await happen(() => receiveLink('content://downloads/1'));
    expect(screenProps()?.incomingBackupUri).toBe('content://downloads/1');

    await happen(() => apiService.logout());
    expect(shown()).toBe('first run');
    await happen(() => StorageService.saveProfile(SAMPLE_PROFILE));
    expect(screenProps()?.incomingBackupUri).toBeUndefined();
  });
});

it('lets a link take her from unsaved entries only when she agrees', async () => {
  mockScreen.mockImplementation((props) => <HalfFilledForm {...props} />);
  const answer = (words: string) => happen(() => fireEvent.press(screen.getByText(words)));
  await start();

  await happen(() => receiveLink('miravel://log')); // opens above the form
  expect(screen.queryByText('Discard your changes?')).toBeNull();
  await happen(() => receiveLink('miravel://todo'));
  await answer('Stay');
  expect(screen.getByTestId('screen-Dashboard')).toBeOnTheScreen();
  await happen(() => receiveLink('miravel://todo'));
  await answer('Discard');
  expect(screen.getByTestId('screen-TodoList')).toBeOnTheScreen();
});

describe('the lock on a return', () => {
  beforeEach(async () => {
    await start({ [PROFILE]: SAMPLE_PROFILE, [APP_LOCK]: LOCK });
    await unlock();
  });

  it('hides an open menu from readers and the back key, and gives it back', async () => {
    await happen(() => screenProps()?.onOpenSidebar());
    await leaveAndReturn();
    expect(screen.queryByText('Asha Verma')).toBeNull();
    await happen(pressBackKey);
    expect(fakeSystem.hasExited).toBe(true);

    await unlock();
    expect(screen.getByText('Asha Verma')).toBeOnTheScreen();
  });

  it('stays shut when its record cannot be read', async () => {
    failReadsOf(APP_LOCK);
    await leaveAndReturn();
    expect(shown()).toBe('retry');
  });

  it('does not close again behind an unlock that came while its record was being read', async () => {
    await leaveAndReturn();
    const slowRead = deferred<typeof LOCK & { biometricEnabled: boolean }>();
    jest.spyOn(StorageService, 'readAppLock').mockReturnValueOnce(slowRead.promise);
    await leaveAndReturn();
    await unlock();
    await happen(() => slowRead.resolve({ ...LOCK, biometricEnabled: false }));
    expect(shown()).toBe('shell');
  });
});

describe('the cover while she is away', () => {
  const lock = { ...LOCK, biometricEnabled: false };

  it.each([
    ['no lock', async () => {}, 'shell'],
    ['a lock just set', () => StorageService.updateAppLock(() => lock), 'splash'],
    ['a lock just synced', () => StorageService.restoreFullVaultBundle({ appLock: lock }), 'splash'],
    [
      'a lock whose read has failed',
      () => {
        jest.spyOn(StorageService, 'readAppLock').mockRejectedValueOnce(STORE_FAILURE);
        return StorageService.saveAppLock(lock);
      },
      'splash',
    ],
    [
      'a lock just erased',
      async () => {
        await StorageService.saveAppLock(lock);
        await StorageService.clearAllData({ silent: true });
      },
      'shell',
    ],
  ])('with %s is decided without a read', async (_, change, expected) => {
    await start();
    await happen(change);
    const read = deferred<null>();
    const { getItem } = keyValueStore;
    jest.spyOn(keyValueStore, 'getItem').mockImplementation((key) => (key === APP_LOCK ? read.promise : getItem(key)));
    act(() => moveAppTo('background'));
    expect(shown()).toBe(expected);
    await happen(() => moveAppTo('active'));
    expect(shown()).toBe(expected);
    await happen(() => read.resolve(null));
  });

  it('costs no read when another record changes', async () => {
    await start();
    const readAppLock = jest.spyOn(StorageService, 'readAppLock');
    await happen(() => StorageService.saveProfile(SAMPLE_PROFILE));
    expect(readAppLock).not.toHaveBeenCalled();
  });

  it('comes for a lock that is synced after she has left', async () => {
    await start();
    await happen(() => moveAppTo('background'));
    await happen(() => StorageService.restoreFullVaultBundle({ appLock: lock }));
    expect(shown()).toBe('splash');
  });

  it('leaves the diary open, which only the lock takes down', async () => {
    await start({ [PROFILE]: SAMPLE_PROFILE, [APP_LOCK]: { ...LOCK, lockAfterSeconds: 60 } });
    await unlock();
    await happen(() => screenProps()?.onNavigate('SecretDiary'));
    await happen(() => moveAppTo('background'));
    expect(screen.UNSAFE_queryByType(mockScreen)).not.toBeNull();
    await wait(60_000);
    await happen(() => moveAppTo('active'));
    expect(screen.UNSAFE_queryByType(mockScreen)).toBeNull();
  });
});

it('leaves the app only through the exit dialog', async () => {
  await start();
  await happen(pressBackKey);
  expect(fakeSystem.hasExited).toBe(false);
  await happen(() => fireEvent.press(screen.getByRole('button', { name: /^Exit/ })));
  expect(fakeSystem.hasExited).toBe(true);
});

describe('the promotional popup', () => {
  const offer = (action_url?: string) =>
    jest.spyOn(apiService, 'getActivePopup').mockResolvedValue({ id: 7, is_active: true, title: 'News', action_url });

  it('closes although the dismissal cannot be stored, and opens no unsafe link', async () => {
    offer('javascript:alert(1)');
    await start();
    jest.spyOn(keyValueStore, 'setItem').mockRejectedValue(STORE_FAILURE);
    await happen(() => fireEvent.press(screen.getByText('Learn More')));
    expect(screen.queryByText('News')).toBeNull();
    expect(fakeSystem.openedLinks).toEqual([]);
  });

  it('asks again after each unlock, and stays away for the day on which it was dismissed', async () => {
    offer();
    await start({ [PROFILE]: SAMPLE_PROFILE, [APP_LOCK]: LOCK });
    await unlock();
    await happen(() => fireEvent.press(screen.getByText('Dismiss for today')));
    await leaveAndReturn();
    await unlock();
    expect(screen.queryByText('News')).toBeNull();

    jest.setSystemTime(Date.now() + 86_400_000);
    await leaveAndReturn();
    await unlock();
    expect(screen.getByText('News')).toBeOnTheScreen();
  });
});
