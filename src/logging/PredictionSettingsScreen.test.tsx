/*
 * Drives the rendered settings screen by its accessible names and checks both what it shows and
 * what StorageService holds afterwards. A test seeds the store through `open`, presses its way
 * along with `tap`, and reads or fills the open editor through `field` and `type`. The clock
 * stands at 17 June 2026, so that the logged periods always lie equally far back.
 */
import { renderInApp, settle } from '@test/render';
import { SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { failNextRead, failNextWrite, storeRecords } from '@test/storeFaults';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { WidgetSyncService } from '@/reminders/widgetSyncService';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import type { PeriodLog, UserProfile } from '@/storage/types';
import { PredictionSettingsScreen } from './PredictionSettingsScreen';

const PCOS = 'PCOS / Irregular Cycle Mode';

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 17, 9) }));
afterEach(() => jest.useRealTimers());

/**
 * Null leaves the profile key out of the records altogether, as spreading null adds nothing;
 * leaving the argument out gives the sample profile instead.
 */
function open(profile: UserProfile | null = SAMPLE_PROFILE, periods: PeriodLog[] = []) {
  storeRecords({ ...(profile && { [STORAGE_KEYS.PROFILE]: profile }), [STORAGE_KEYS.PERIOD_LOGS]: periods });
  return renderInApp(<PredictionSettingsScreen onBack={jest.fn()} />);
}

/**
 * It settles after each press, so a later name may belong to something that an earlier press has
 * brought up. Only the PCOS name is looked up as a switch.
 */
async function tap(...names: string[]) {
  for (const name of names) {
    fireEvent.press(screen.getByRole(name === PCOS ? 'switch' : 'button', { name }));
    await settle();
  }
}

/**
 * Found by its content, digits or nothing, so it needs exactly one such input on display.
 */
const field = () => screen.getByDisplayValue(/^\d*$/);
const type = (text: string) => fireEvent.changeText(field(), text);

it('refuses what lies outside 1 to 100 days, and steps within them', async () => {
  await open();
  await tap('Luteal phase');
  for (const typed of ['0', '101', '']) {
    type(typed);
    // From the second round on, this checks that typing has cleared the refusal left by the Save
    // before.
    expect(screen.queryByText(/^Enter a value/)).toBeNull();
    await tap('Save');
    expect(screen.getByText('Enter a value between 1 and 100 days.')).toBeOnTheScreen();
  }
  // The field is still empty here, and stepping must nevertheless arrive at a number.
  await tap('Increase');
  expect(field()).toHaveDisplayValue('15');
  // This counts as 1, the lower limit, so Decrease must not go below it; Increase is held at 100
  // in the same way further down.
  type('1x');
  await tap('Decrease');
  expect(field()).toHaveDisplayValue('1');
  type('100');
  await tap('Increase', 'Save');
  expect((await StorageService.getProfile())?.lutealPhaseLength).toBe(100);
});

it('stays open with a length that she changes while another is saved', async () => {
  await open();
  await tap('Cycle length', '35 days');
  // Pressed without settling, so that Increase arrives while 35 is still being stored. The editor
  // must then keep 36 while the store has 35.
  fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  await tap('Increase');
  expect([field().props.value, (await StorageService.getProfile())?.avgCycleLength]).toEqual(['36', 35]);
});

it('keeps a saved length, and tells the widget its blend with the one logged cycle', async () => {
  const syncWidget = jest.spyOn(WidgetSyncService, 'syncWidget');
  // The two starts lie 28 days apart and make one cycle. Blended with the saved 35 days that gives
  // 33, which goes to the widget but neither to the row nor to the stored profile.
  await open(SAMPLE_PROFILE, [
    { id: '1', startDate: '2026-05-09' },
    { id: '2', startDate: '2026-06-06' },
  ]);
  await tap('Cycle length', '35 days', 'Save');
  expect(screen.queryByText('33 days', { includeHiddenElements: true })).toBeNull();
  expect((await StorageService.getProfile())?.avgCycleLength).toBe(35);
  // Comparing the whole list of calls also proves that the widget was told just once.
  expect(syncWidget.mock.calls).toEqual([[expect.objectContaining({ calculatedAvgCycleLength: 33 }), false]]);
});

it('says so when her logged periods decide the length', async () => {
  await open(SAMPLE_PROFILE, samplePeriods('2026-06-06', 7));
  await tap('Cycle length', '35 days', 'Save');
  expect(screen.getByText('Your logged periods make it 28 days.')).toBeOnTheScreen();
  expect(screen.queryByText('Settings updated.')).toBeNull();
});

it('changes its one field of the stored profile, and starts one only when there is none', async () => {
  await open(null);
  await tap(PCOS);
  expect(await StorageService.getProfile()).toMatchObject({ name: 'Miravel User', pcosMode: true });

  // Stored without the screen's involvement, so its own copy lacks these fields. They survive the
  // next press only if the change is merged into the stored profile.
  await act(() => StorageService.saveProfile({ ...SAMPLE_PROFILE, pcosMode: true }));
  await tap(PCOS);
  expect(await StorageService.getProfile()).toMatchObject({ ...SAMPLE_PROFILE, pcosMode: false });
  expect(screen.getByText('Standard cycle mode restored')).toBeOnTheScreen();
});

it('shows what is stored, and says so, when a change fails', async () => {
  await open();
  // Set after opening, so the first load succeeds and the failure hits the change itself.
  failNextRead();
  await tap(PCOS);
  expect(screen.getByText('Failed to save')).toBeOnTheScreen();
  expect(screen.getByRole('switch')).not.toBeChecked();

  await tap('Period length', '7 days');
  failNextWrite();
  await tap('Save');
  expect(field()).toHaveDisplayValue('7');
  expect(screen.getAllByText('Failed to save', { includeHiddenElements: true })).toHaveLength(2);
  // Neither failed change may have left a trace in the store.
  expect(await StorageService.getProfile()).toMatchObject(SAMPLE_PROFILE);
});
