import { deferred } from '@test/deferred';
import { AppProviders, settle } from '@test/render';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { storeRecords } from '@test/storeFaults';
import { act, renderHook } from '@testing-library/react-native';
import { LanguageProvider, useLanguage } from '@/i18n/LanguageProvider';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import type { UserProfile } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { isHindiTypographyActive, setAppTypographyLanguage } from '@/theme/typography';

const mount = () => renderHook(useLanguage, { wrapper: LanguageProvider }).result;

beforeEach(() => setAppTypographyLanguage('en'));

it('is English outside a provider', () => {
  const { result } = renderHook(useLanguage);
  result.current.setLanguage('hi');
  expect([result.current.t('back'), isHindiTypographyActive()]).toEqual(['Back', false]);
});

it('is ready once texts and typography follow the stored language, which it reads once', async () => {
  await StorageService.saveProfile({ ...SAMPLE_PROFILE, language: 'hi' });
  const language = mount();
  expect(language.current.isReady).toBe(false);

  await settle();
  const { isReady, t, pick } = language.current;
  expect([isReady, t('back'), pick('Yes', 'हाँ'), isHindiTypographyActive()]).toEqual([true, 'वापस', 'हाँ', true]);

  await act(() => StorageService.saveProfile({ ...SAMPLE_PROFILE, language: 'en' }));
  expect(language.current.isHi).toBe(true);
});

it('takes a stored language without texts for English, which every table has', async () => {
  storeRecords({ [STORAGE_KEYS.PROFILE]: { ...SAMPLE_PROFILE, language: 'ta' } });
  const language = mount();
  await settle();
  expect(language.current.language).toBe('en');
});

it('ignores the stored language when a choice came first', async () => {
  const slowRead = deferred<UserProfile>();
  jest.spyOn(StorageService, 'readProfile').mockReturnValueOnce(slowRead.promise);
  const language = mount();

  await act(async () => language.current.setLanguage('hi'));
  await act(async () => slowRead.resolve(SAMPLE_PROFILE));
  expect([language.current.language, isHindiTypographyActive()]).toEqual(['hi', true]);
});

it('stores a theme and a language that are chosen at the same moment', async () => {
  await StorageService.saveProfile(SAMPLE_PROFILE);
  const { result } = renderHook(() => ({ ...useTheme(), ...useLanguage() }), { wrapper: AppProviders });
  await settle();

  await act(async () => {
    result.current.setThemeMode('dark');
    result.current.setLanguage('hi');
  });
  expect(await StorageService.getProfile()).toMatchObject({ name: SAMPLE_PROFILE.name, theme: 'dark', language: 'hi' });
});
