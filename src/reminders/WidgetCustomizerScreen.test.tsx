import { fakeStores } from '@test/device/stores';
import { fakeWidgets } from '@test/device/widgets';
import { renderInApp, tap, wait } from '@test/render';
import { SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { failNextWrite, failReadsOf, storeRecords } from '@test/storeFaults';
import { screen } from '@testing-library/react-native';
import { Circle } from 'react-native-svg';
import { widgetModule } from '@/platform/widgetModule';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import { DEFAULT_WIDGET_CONFIG } from '@/storage/widgetPreferences';
import { WidgetCustomizerScreen } from './WidgetCustomizerScreen';
import { WIDGET_STYLES } from './widgets/widgetLooks';

const { WIDGET_CONFIG } = STORAGE_KEYS;
const APPLIED = 'Applied to Home Screen!';

const open = () => renderInApp(<WidgetCustomizerScreen onBack={jest.fn()} />);
const storedConfig = () => JSON.parse(fakeStores.values.get(WIDGET_CONFIG) ?? 'null');

beforeEach(async () => {
  jest.useFakeTimers({ now: new Date('2025-04-16T12:00') });
  await StorageService.saveProfile(SAMPLE_PROFILE);
  await StorageService.updatePeriodLogs(() => samplePeriods('2025-03-18', 1));
});
afterEach(() => jest.useRealTimers());

it('previews her choices, and saves and sends them only at the button', async () => {
  await open();
  expect(screen.getByText('30 / 28 days (100%)')).toBeTruthy();
  expect(screen.getByText('Delayed (1 day)')).toBeTruthy();
  expect(screen.getByText('Regular day')).toBeTruthy();
  await tap('Fresh Mint', 'radio');
  await tap('Fertility Status Badge', 'switch');
  expect(screen.getByTestId('widget-preview')).toHaveStyle({ backgroundColor: '#ECFDF5' });
  expect([screen.queryByText(/^(Fertile|Regular day)$/), storedConfig(), fakeWidgets.values]).toEqual([null, null, {}]);

  await tap('Save & Apply');
  expect(storedConfig()).toEqual({ ...DEFAULT_WIDGET_CONFIG, theme: 'mint', showFertility: false });
  expect(fakeWidgets.values).toMatchObject({ widgetTheme: 'mint', cycleDay: 30 });
  expect(screen.getByText(APPLIED)).toBeTruthy();
  await wait(3000);
  expect(screen.queryByText(APPLIED)).toBeNull();
});

it.each<[string, () => unknown, string]>([
  ['the write fails', failNextWrite, "That couldn't be saved. Please try again."],
  [
    'the widgets fail',
    () => jest.spyOn(widgetModule, 'updateWidgetData').mockRejectedValue(new Error()),
    'Choices saved.',
  ],
  ['there are no widgets', () => Object.assign(fakeWidgets, { isPresent: false }), 'Choices saved.'],
])('claims nothing when %s', async (_case, arrange, toast) => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  await open();
  arrange();
  await tap('Save & Apply');
  expect(screen.getByText(toast)).toBeTruthy();
  expect([screen.queryByText(APPLIED), fakeWidgets.values]).toEqual([null, {}]);
});

it.each([true, false])('tells how to place a widget only if there are any: %s', async (isPresent) => {
  fakeWidgets.isPresent = isPresent;
  await open();
  expect(screen.queryByText(/Find "Miravel"/) !== null).toBe(isPresent);
  expect(screen.queryByText(/aren't part of this version/) === null).toBe(isPresent);
});

it('counts down as the home does', async () => {
  await StorageService.savePeriodLogs(samplePeriods('2025-04-05', 1));
  await open();
  expect(screen.getByText('Next period in 17 days')).toBeTruthy();
});

it.each<[string, () => unknown]>([
  ['Pregnancy', () => StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: 'mother' })],
  ['Ready to Track', () => StorageService.savePeriodLogs([])],
  ['Partner Mode', () => StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: 'partner' })],
])('previews "%s" in every style, and no cycle', async (label, arrange) => {
  await arrange();
  await open();
  for (const { title } of WIDGET_STYLES) {
    await tap(new RegExp(`^${title}`));
    expect(screen.getByTestId('widget-preview')).toHaveTextContent(new RegExp(label));
    expect(screen.getByTestId('widget-preview')).not.toHaveTextContent(/Day \d|\d days?|\d+DAY|Fertile|undefined/);
    expect(screen.UNSAFE_queryAllByType(Circle).some(({ props }) => props.strokeDasharray)).toBe(false);
  }
});

it('previews for a partner the cycle that he follows, not his own', async () => {
  await StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: 'partner' });
  const shared = { lastPeriodStartDate: '2025-04-01', nextPeriodDate: '2025-05-01', avgCycleLength: 30 };
  await StorageService.savePartnerCycleData({ shared_payload: shared });
  await open();
  expect(screen.getByText('16 / 30 days (53%)')).toBeTruthy();
  expect(screen.getByText('Next period in 15 days')).toBeTruthy();
});

it.each([
  ['an unknown theme', '{"theme":"ocean"}', 0, 'ocean'],
  ['a damaged config', '{"theme":', 1, 'rose'],
])('saves a whole config from %s', async (_case, text, marked, theme) => {
  fakeStores.values.set(WIDGET_CONFIG, text);
  await open();
  expect(screen.queryAllByRole('radio', { checked: true })).toHaveLength(marked);
  await tap('Save & Apply');
  expect(storedConfig()).toEqual({ ...DEFAULT_WIDGET_CONFIG, theme });
});

it('offers no defaults to save over a config that could not be read', async () => {
  storeRecords({ [WIDGET_CONFIG]: { ...DEFAULT_WIDGET_CONFIG, privacyMode: true } });
  const fault = failReadsOf(WIDGET_CONFIG);
  await open();
  expect(screen.queryByText('Save & Apply')).toBeNull();
  fault.mockRestore();
  await tap('Try again');
  expect(screen.getByRole('switch', { name: 'Widget Privacy Mode' })).toBeChecked();
});
