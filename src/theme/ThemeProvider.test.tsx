import { deferred } from '@test/deferred';
import { settle } from '@test/render';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { act, renderHook } from '@testing-library/react-native';
import { keyValueStore } from '@/platform/keyValueStore';
import { StorageService } from '@/storage/storageService';
import type { UserProfile } from '@/storage/types';
import { FESTIVAL_EVENTS, type FestivalEvent, FestivalService } from '@/theme/festivals';
import { ThemeProvider, useTheme } from '@/theme/ThemeProvider';

const mount = () => renderHook(useTheme, { wrapper: ThemeProvider }).result;

async function mountSettled() {
  const theme = mount();
  await settle();
  return theme;
}

beforeEach(async () => {
  jest.useFakeTimers({ now: new Date(2025, 5, 1) });
  await keyValueStore.multiRemove(await keyValueStore.getAllKeys());
});

it('starts without snow, and is ready once it shows the stored theme', async () => {
  await StorageService.saveProfile({ ...SAMPLE_PROFILE, theme: 'christmas' });
  const theme = mount();
  expect(theme.current).toMatchObject({ isReady: false, festivalAnimationType: 'none', isSnowActive: false });

  await settle();
  expect(theme.current).toMatchObject({
    isReady: true,
    isDark: true,
    festivalAnimationType: 'snow_skyshoot',
    isSnowActive: true,
  });
});

it('follows a theme that a restore brings, and keeps its record through other notices', async () => {
  const theme = await mountSettled();
  await act(() => StorageService.saveProfile({ ...SAMPLE_PROFILE, theme: 'purple' }));
  const record = theme.current.theme;
  expect(record.mode).toBe('purple');

  await act(() => StorageService.saveProfile({ ...SAMPLE_PROFILE, theme: 'purple', name: 'Meera' }));
  expect(theme.current.theme).toBe(record);
});

it('shows a choice but stores nothing before there is a profile', async () => {
  const theme = await mountSettled();
  await act(async () => theme.current.setThemeMode('dark'));

  expect(theme.current.themeMode).toBe('dark');
  expect(await StorageService.getProfile()).toBeNull();
});

it('ignores a read that began before the choice', async () => {
  const slowRead = deferred<UserProfile>();
  jest.spyOn(StorageService, 'getProfile').mockReturnValueOnce(slowRead.promise);
  const theme = mount();

  await act(async () => theme.current.setThemeMode('dark'));
  await act(async () => slowRead.resolve(SAMPLE_PROFILE));
  expect(theme.current).toMatchObject({ themeMode: 'dark', isReady: true });
});

it('ignores a notice that comes while the choice is being stored', async () => {
  await StorageService.saveProfile(SAMPLE_PROFILE);
  const theme = await mountSettled();
  jest.spyOn(StorageService, 'updateProfile').mockReturnValue(deferred<UserProfile>().promise);

  await act(async () => {
    theme.current.setThemeMode('dark');
    StorageService.notifyDataMutation();
  });
  expect(theme.current.themeMode).toBe('dark');
});

it('keeps a choice that could not be stored until the next notice', async () => {
  await StorageService.saveProfile(SAMPLE_PROFILE);
  const theme = await mountSettled();
  jest.spyOn(StorageService, 'updateProfile').mockRejectedValue(new Error('disk full'));

  await act(async () => theme.current.setThemeMode('dark'));
  expect(theme.current.themeMode).toBe('dark');
  await act(async () => StorageService.notifyDataMutation());
  expect(theme.current.themeMode).toBe('pink');
});

it('drops the festival that was looked up for an earlier theme', async () => {
  const slowLookup = deferred<FestivalEvent>();
  jest.spyOn(FestivalService, 'getActiveEvent').mockReturnValueOnce(slowLookup.promise);
  const theme = await mountSettled();

  await act(async () => theme.current.setThemeMode('dark'));
  await act(async () => slowLookup.resolve(FESTIVAL_EVENTS.holi));
  expect(theme.current.festivalAnimationType).toBe('none');
});

it('keeps the effects off when they were switched off during a lookup', async () => {
  await StorageService.saveProfile({ ...SAMPLE_PROFILE, theme: 'christmas' });
  const slowRead = deferred<boolean>();
  const read = jest.spyOn(FestivalService, 'areEffectsEnabled').mockReturnValue(slowRead.promise);
  const theme = await mountSettled();

  await act(async () => theme.current.setFestivalEffectsEnabled(false));
  await act(async () => slowRead.resolve(true));
  expect(theme.current).toMatchObject({ festivalEffectsEnabled: false, isSnowActive: false });
  read.mockRestore();
  expect(await FestivalService.areEffectsEnabled()).toBe(false);
});

it('refuses to work outside the provider', () => {
  expect(() => renderHook(useTheme)).toThrow('useTheme must be used within ThemeProvider');
});
