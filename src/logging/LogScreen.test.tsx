import { moveAppTo, pressBackKey } from '@test/device/system';
import { drag } from '@test/gestures';
import { doubleTap, renderInApp, settle, tapEach, wait } from '@test/render';
import { pregnancyAfter, SAMPLE_PROFILE } from '@test/sampleData';
import { failNextWrite, failReadsOf, storeRecords } from '@test/storeFaults';
import { expectTexts } from '@test/texts';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { keyValueStore } from '@/platform/keyValueStore';
import { vibration } from '@/platform/vibration';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import type { DailyLog, PeriodLog, UserProfile } from '@/storage/types';
import { Haptics } from '@/ui/motion/haptics';
import { LogScreen } from './LogScreen';

const TODAY = '2026-06-17';
const JUNE = { id: '1', startDate: '2026-06-06', endDate: '2026-06-10' };

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 17, 9) }));
afterEach(() => jest.useRealTimers());

type Opening = { day?: string; record?: Omit<DailyLog, 'date'>; periods?: PeriodLog[]; profile?: Partial<UserProfile> };

async function open({ day = TODAY, record, periods = [], profile }: Opening = {}) {
  storeRecords({
    [STORAGE_KEYS.PROFILE]: { ...SAMPLE_PROFILE, ...profile },
    [STORAGE_KEYS.PERIOD_LOGS]: periods,
    [STORAGE_KEYS.DAILY_LOGS]: record ? { [day]: { date: day, ...record } } : {},
  });
  const onBack = jest.fn();
  return { onBack, ...(await renderInApp(<LogScreen logDay={day} onBack={onBack} />)) };
}

function press(name: string) {
  const [control] = screen.getAllByLabelText(name);
  if (control) fireEvent.press(control);
}

async function tap(...names: string[]) {
  for (const name of names) {
    press(name);
    await settle();
  }
}

const type = (name: string, text: string) => fireEvent.changeText(screen.getByLabelText(name), text);
const storedDay = async (day = TODAY) => (await StorageService.getDailyLogs())[day];

describe('saving', () => {
  it('gives an untouched day its record, once, and then closes', async () => {
    const { onBack } = await open();
    const write = jest.spyOn(StorageService, 'updateDailyLog');
    press('Save Log');
    await tap('Save Log');
    expect(write).toHaveBeenCalledTimes(1);
    expect(await storedDay()).toEqual({
      date: TODAY,
      physicalSymptoms: [],
      mentalMoods: [],
      intercourse: { hasHad: false, femaleOrgasm: false, count: 0 },
      waterGlasses: 0,
      waterMl: 0,
    });
    await wait(449);
    expect(onBack).not.toHaveBeenCalled();
    await wait(1);
    expect(onBack).toHaveBeenCalledTimes(1);
  });

  it('stays open for what she enters after her tap', async () => {
    const { onBack } = await open();
    await tap('Symptoms', 'Cramps', 'Save Log', 'Acne');
    await wait(1000);
    expect(onBack).not.toHaveBeenCalled();
    await tap('Save Log');
    await wait(450);
    expect(onBack).toHaveBeenCalledTimes(1);
    expect((await storedDay())?.physicalSymptoms).toEqual(['Cramps', 'Acne']);
  });

  it('stores a note once that she completes while it is saving', async () => {
    await open();
    await tap('Notes');
    type('Enter notes', 'Slept');
    const write = StorageService.updateDailyLog;
    jest.spyOn(StorageService, 'updateDailyLog').mockImplementationOnce((...day) => {
      screen.getByLabelText('Enter notes').props.onChangeText('Slept badly');
      return write(...day);
    });
    await tap('Save Log');
    expect((await storedDay())?.notes).toBe('Slept');
    await wait(450);
    await tap('Save Log');
    expect((await storedDay())?.notes).toBe('Slept badly');
  });

  it("doesn't go back again when she has left already", async () => {
    const { onBack, unmount } = await open();
    await tap('Save Log');
    unmount();
    await wait(1000);
    expect(onBack).not.toHaveBeenCalled();
  });

  it('stores what every section holds', async () => {
    await open({ record: { flow: 'light', sleepHours: 8 } });
    await tap('Light', 'Symptoms', 'Cramps', 'Nausea', 'Acne', 'Cramps', 'Notes', 'Body and Sleep Metrics');
    await tap('Cervical Mucus', 'Egg White', 'Intimate Health', 'None', 'Condom', 'Orgasm', '0 Times');
    type('Enter notes', ' Long day ');
    type('Temp (°C)', '36,6');
    type('Sleep (hrs)', '');
    type('Enter ml', '5000');
    expectTexts('6 logged', '2 selected', 'Added', '36,6 °C', 'Logged', 'Goal');
    await tap('Save Log');
    expect(await storedDay()).toEqual({
      date: TODAY,
      physicalSymptoms: ['Nausea', 'Acne'],
      mentalMoods: [],
      cervicalMucus: 'egg_white',
      intercourse: { hasHad: true, option: 'condom', femaleOrgasm: true, count: 1 },
      temperatureC: 36.6,
      notes: 'Long day',
      waterMl: 4000,
      waterGlasses: 16,
    });
  });

  it('counts every one of her quick taps on "Times"', async () => {
    await open();
    await tap('Intimate Health');
    await doubleTap('0 Times', 'button', '1 Times');
    expect(screen.getByLabelText('2 Times')).toBeOnTheScreen();
  });

  it('keeps what has no chip, and what a widget added meanwhile', async () => {
    await open({ record: { flow: 'very_heavy', physicalSymptoms: ['थकान', 'Acne'], mentalMoods: ['calm'] } });
    await tap('Symptoms', 'Acne', 'Cramps');
    const added = { waterMl: 500, sleepHours: 7, physicalSymptoms: ['थकान', 'Acne', 'iron_supplement'] };
    await act(() => StorageService.updateDailyLog(TODAY, (day) => ({ ...day, ...added })));
    expectTexts('2 selected');
    await tap('Save Log');
    expect(await storedDay()).toMatchObject({
      ...added,
      flow: 'very_heavy',
      mentalMoods: ['calm'],
      physicalSymptoms: ['थकान', 'iron_supplement', 'Cramps'],
    });
  });

  it("loses nothing of a day that couldn't be read", async () => {
    const record = { notes: 'Tired', waterMl: 750, physicalSymptoms: ['Acne'] };
    const reads = failReadsOf(STORAGE_KEYS.DAILY_LOGS);
    await open({ record });
    expectTexts('Empty');
    reads.mockRestore();
    await tap('Symptoms', 'Cramps', 'Save Log');
    expect(await storedDay()).toMatchObject({ ...record, physicalSymptoms: ['Acne', 'Cramps'] });
  });

  it('stores what waits on every day, and nothing for a day that she only looked at', async () => {
    await open();
    await tap('Heavy', 'Notes');
    type('Enter notes', 'Long day');
    await tap('Tuesday, June 16', 'Light', 'Jump to Today');
    expect(screen.getByLabelText('Heavy')).toBeChecked();
    await tap('Monday, June 15', 'Save Log');
    expect(Object.values(await StorageService.getDailyLogs())).toMatchObject([
      { date: TODAY, flow: 'heavy', notes: 'Long day' },
      { date: '2026-06-16', flow: 'light' },
    ]);
  });

  it('turns back to a refused value and tells of it, and the stored one stays', async () => {
    await open({ record: { sleepHours: 8 } });
    await tap('Body and Sleep Metrics');
    type('Sleep (hrs)', '75');
    await tap('Tuesday, June 16', 'Save Log');
    expectTexts('Sleep must be more than 0 and at most 24 hours.', 'Wed, 17 Jun');
    expect((await storedDay())?.sleepHours).toBe(8);
  });

  it('knows a symptom in either language, and takes the supplement for none', async () => {
    await open({ record: { physicalSymptoms: ['पेट ऐंठन', 'iron_supplement', 'Cramps', 'थकान'] } });
    expectTexts('2 selected');
    await tap('Symptoms');
    expect(screen.getByLabelText('Fatigue')).toBeChecked();
    await tap('Cramps', 'Save Log');
    expect((await storedDay())?.physicalSymptoms).toEqual(['iron_supplement', 'थकान']);
  });

  it.each([
    ['spotting', 'Spotting', 'B', 'B'],
    ['very_heavy', 'Very heavy', '', undefined],
  ] as const)(
    "shows a period's flow %s and its note on its first day, and changes both records",
    async (flow, tile, typed, notes) => {
      const period = { id: '1', startDate: TODAY, flow, notes: 'A' };
      await open({ periods: [period] });
      expect(screen.getByLabelText(tile)).toBeChecked();
      await tap('Heavy', 'Notes');
      expect(screen.getByLabelText('Enter notes')).toHaveDisplayValue('A');
      type('Enter notes', typed);
      await tap('Save Log');
      expect(await StorageService.getPeriodLogs()).toEqual([{ ...period, flow: 'heavy', notes }]);
      expect([(await storedDay())?.flow, (await storedDay())?.notes]).toEqual(['heavy', notes]);
    },
  );

  it('stays, ready for another try, when the write fails', async () => {
    await open();
    failNextWrite();
    await tap('Very heavy', 'Save Log');
    expectTexts('Failed to save');
    await tap('Save Log');
    expect((await storedDay())?.flow).toBe('disaster');
  });
});

describe('leaving', () => {
  it.each([
    ['"Close"', () => press('Close')],
    ['the back key', () => act(pressBackKey)],
  ])('by %s names the days whose entries would go', async (_, leave) => {
    const { onBack } = await open();
    await tap('Heavy', 'Tuesday, June 16', 'Light', 'Monday, June 15');
    leave();
    expect(screen.getByText(/entries for 16 June, 17 June are not saved/)).toBeOnTheScreen();
    expect(onBack).not.toHaveBeenCalled();
    await tapEach('Discard');
    expect([onBack.mock.calls.length, await StorageService.getDailyLogs()]).toEqual([1, {}]);
  });

  it('asks nothing about what is stored already, or taken back', async () => {
    const { onBack } = await open();
    type('Enter ml', '300');
    await tap('Heavy', 'Period Start', 'Symptoms', 'Acne', 'Acne', 'Close');
    expect(onBack).toHaveBeenCalledTimes(1);
  });
});

describe('water', () => {
  it('is written at once and alone, counting from the stored amount', async () => {
    await open({ record: { waterGlasses: 3 } });
    expectTexts('750 ml · 3 glasses');
    await act(() => StorageService.updateDailyLog(TODAY, (day) => ({ ...day, waterMl: 1000 })));
    press('Heavy');
    press('Add 250 ml');
    await tap('Add 500 ml');
    expect(await storedDay()).toEqual({ date: TODAY, waterMl: 1750, waterGlasses: 7 });
    expectTexts('1750 ml · 7 glasses', '88%');
  });

  it('shows the stored amount again when the write fails', async () => {
    await open({ record: { waterMl: 250 } });
    failNextWrite();
    await tap('Add 500 ml');
    expectTexts('Failed to save', '250 ml · 1 glass');
  });

  it('goes to the day it was typed for, also when she turns to another', async () => {
    await open();
    type('Enter ml', '12a3');
    await tap('Heavy', 'Tuesday, June 16');
    expectTexts('Yesterday', 'Empty');
    fireEvent(screen.getByLabelText('Enter ml'), 'blur');
    await tap('Jump to Today');
    expectTexts('123 ml · 0 glasses', '2 logged');
    expect(await storedDay('2026-06-16')).toBeUndefined();
  });
});

describe('the marks of a period', () => {
  it('make one period of a double tap, with the chosen flow', async () => {
    await open();
    await tap('Heavy');
    await doubleTap('Period Start', 'checkbox');
    expect(await StorageService.getPeriodLogs()).toEqual([{ id: expect.any(String), startDate: TODAY, flow: 'heavy' }]);
    expect((await storedDay())?.flow).toBe('heavy');
    expectTexts('Period start recorded', 'Menstrual');
    expect(screen.getByLabelText('Period Start')).toBeChecked();
  });

  it('both count, however soon the end follows the start', async () => {
    await open();
    await tap('Period Start', 'Period End');
    expect(await StorageService.getPeriodLogs()).toMatchObject([{ startDate: TODAY, endDate: TODAY }]);
  });

  it('delete a period with an end only when she has agreed', async () => {
    const period = { ...JUNE, flow: 'heavy' as const };
    await open({ day: JUNE.startDate, periods: [period], record: { flow: 'heavy' } });
    await tap('Period Start');
    expectTexts('Delete this period?');
    await tapEach('Cancel');
    expect(await StorageService.getPeriodLogs()).toEqual([period]);
    await tap('Period Start');
    await tapEach('Delete');
    expect(await StorageService.getPeriodLogs()).toEqual([]);
    expect(screen.getByLabelText('Heavy')).toBeChecked();
  });

  it('say why they were not set', async () => {
    await open();
    failNextWrite();
    await tap('Period Start');
    expectTexts('Failed to save');
    await tap('Thursday, June 18', 'Period Start');
    expectTexts('Start date cannot be in the future for an actual period.');
    expect(await StorageService.getPeriodLogs()).toEqual([]);
  });
});

it.each([
  ['untouched goes on to the new day', [], '2026-06-18'],
  ['with a symptom not yet saved stays on its day', ['Symptoms', 'Cramps'], TODAY],
])('a page left open overnight %s', async (_, taps, day) => {
  await open();
  await tap(...taps);
  act(() => moveAppTo('background'));
  jest.setSystemTime(new Date(2026, 5, 18, 7));
  act(() => moveAppTo('active'));
  await tap('Add 250 ml');
  expect(Object.keys(await StorageService.getDailyLogs())).toEqual([day]);
});

it('names the days after ovulation luteal, and none in a pregnancy', async () => {
  await open({ day: '2026-06-21', periods: [JUNE] });
  expectTexts('Luteal Phase');
  await act(async () => {
    await StorageService.savePeriodLogs([{ id: '1', startDate: '2026-01-20' }]);
    await StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: 'mother' });
  });
  expectTexts('Daily Log');
});

it.each<[string, Opening]>([
  ['without a period', {}],
  [
    'after a pregnancy',
    { periods: [{ id: '1', startDate: '2026-03-01' }], profile: { pregnancies: [pregnancyAfter('2026-03-01')] } },
  ],
])('names no phase %s', async (_, opening) => {
  await open(opening);
  expectTexts('Daily Log');
  expect(screen.queryByText('Fertile')).toBeNull();
});

describe('a swipe on the month', () => {
  it.each([
    [25, 'Sat, 28 Feb', 'February 2026'],
    [-25, 'Tue, 31 Mar', 'March 2026'],
    [-26, 'Thu, 30 Apr', 'April 2026'],
    [-120, 'Sun, 31 May', 'May 2026'],
    [-2000, 'Fri, 31 Mar', 'March 2028'],
  ])('of %i points from 31 March selects %s', async (dx, day, month) => {
    await open({ day: '2026-03-31' });
    drag(screen.getByTestId('month-title'), { dx, dy: 0 });
    await settle();
    expectTexts(day, month);
  });

  it('reads the days no more, until the store has changed', async () => {
    await open();
    const read = jest.spyOn(keyValueStore, 'getItem');
    drag(screen.getByTestId('month-title'), { dx: 120, dy: 0 });
    await settle();
    expect(read).not.toHaveBeenCalledWith(STORAGE_KEYS.DAILY_LOGS);
    await act(() => StorageService.saveDailyLog({ date: TODAY, waterMl: 500 }));
    await tap('Jump to Today');
    expectTexts('500 ml · 2 glasses');
  });

  it('vibrates by its speed, unless haptics are off', async () => {
    await open();
    const vibrate = jest.spyOn(vibration, 'vibrate');
    drag(screen.getByTestId('month-title'), { dx: 120, dy: 0, durationMs: 40 });
    jest.spyOn(Haptics, 'isEnabled').mockReturnValue(false);
    drag(screen.getByTestId('month-title'), { dx: 120, dy: 0 });
    await settle();
    expect(vibrate.mock.calls).toEqual([[[0, 35, 20, 35]]]);
  });
});
