import { findAndroidFaults, installAndroidStyles } from '@test/androidStyles';
import { fakeServer } from '@test/fakeServer';
import { renderInApp, wait } from '@test/render';
import { SAMPLE_PROFILE, sampleDays, samplePeriods } from '@test/sampleData';
import { storeRecords } from '@test/storeFaults';
import { screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Text, View } from 'react-native';
import Svg from 'react-native-svg';
import { SCREEN_ROUTES } from '@/base/routeNames';
import { GAME_IDS } from '@/games/gameRegistry';
import { LOG_SHEET } from '@/logging/lazyLogSheet';
import { PetCompanionProvider } from '@/pet/PetCompanionProvider';
import { STORAGE_KEYS } from '@/storage/keys';
import { UIKitThemeBridge } from './App';
import { type Navigation, navigate, openGame, START } from './navigation';
import { APP_LOCK, ONBOARDING, SHELL_OVERLAYS, screenFor } from './routes';
import { Shell } from './Shell';

const doNothing = () => {};

const shellAt = (navigation: Navigation) => (
  <Shell navigation={navigation} move={doNothing} profile={SAMPLE_PROFILE} isCovered={false} onLogout={doNothing} />
);

async function faultsIn(element: ReactElement) {
  // NativeWind only logs it when a class that comes late, such as a shadow, mounts a view anew.
  const log = jest.spyOn(console, 'log').mockImplementation(doNothing);
  await renderInApp(
    <UIKitThemeBridge>
      <PetCompanionProvider>{element}</PetCompanionProvider>
    </UIKitThemeBridge>,
  );
  await wait(600);
  return [...findAndroidFaults(screen.UNSAFE_root), ...log.mock.calls.flat()];
}

beforeAll(async () => {
  installAndroidStyles();
  const screens = SCREEN_ROUTES.map((route) => screenFor(route, 'period'));
  await Promise.all([...screens, SHELL_OVERLAYS, LOG_SHEET, APP_LOCK, ONBOARDING].map((part) => part.preload()));
});

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2026, 5, 17, 10) });
  fakeServer();
  storeRecords({
    [STORAGE_KEYS.PROFILE]: SAMPLE_PROFILE,
    [STORAGE_KEYS.PERIOD_LOGS]: samplePeriods('2026-06-05', 5),
    [STORAGE_KEYS.DAILY_LOGS]: sampleDays('2026-06-17', 20),
  });
});
afterEach(() => jest.useRealTimers());

describe('with the styles of a phone', () => {
  it.each(SCREEN_ROUTES)('%s is sound', async (route) => {
    expect(await faultsIn(shellAt(navigate(START, route)))).toEqual([]);
  });

  it.each(GAME_IDS)('the game %s is sound', async (gameId) => {
    expect(await faultsIn(shellAt(openGame(START, gameId)))).toEqual([]);
  });

  it('the log sheet, the side menu and a dialog are sound', async () => {
    const navigation = { ...START, logSheetOpen: true, sidebarOpen: true, exitDialogOpen: true };
    expect(await faultsIn(shellAt(navigation))).toEqual([]);
  });

  it('the first run and the lock are sound', async () => {
    const [FirstRun, Lock] = [ONBOARDING.get(), APP_LOCK.get()];
    if (!FirstRun || !Lock) throw new Error('Not loaded');
    const both = (
      <>
        <FirstRun onComplete={doNothing} />
        <Lock onUnlocked={doNothing} />
      </>
    );
    expect(await faultsIn(both)).toEqual([]);
  });

  it('what only a browser forgives is found', async () => {
    const careless = (
      <View className="px-4" style={{ paddingHorizontal: 2 }}>
        {0}
        <Text style={{ color: 'var(--primary)' }} />
        <Svg className="h-4" />
        <View className="h-7">
          <Text adjustsFontSizeToFit>Jul 4</Text>
        </View>
      </View>
    );
    expect(await faultsIn(careless)).toEqual([
      '"0" stands outside a Text',
      'paddingHorizontal 2 loses to paddingLeft 16',
      'color is var(--primary)',
      '"h-4" doesn\'t reach a RNSVGSvgViewAndroid',
      'the fitted "Jul 4" stands in a box 28 high',
    ]);
  });
});
