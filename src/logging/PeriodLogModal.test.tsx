import { fakeSystem, moveAppTo, pressBackKey } from '@test/device/system';
import { pressBackdrop } from '@test/forms';
import { doubleTap, renderInApp, settle, tapEach, wait } from '@test/render';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { failNextWrite, STORE_FAILURE, storeRecords } from '@test/storeFaults';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { STORAGE_KEYS } from '@/storage/keys';
import { isBleeding } from '@/storage/pregnancy';
import { StorageService } from '@/storage/storageService';
import type { DailyLog, PeriodLog } from '@/storage/types';
import { withWater } from '@/storage/water';
import { PeriodLogModal, type PeriodLogModalProps } from './PeriodLogModal';

const TODAY = '2026-06-17';
const YESTERDAY = '2026-06-16';
const MAY: PeriodLog = { id: '1', startDate: '2026-05-20', endDate: '2026-05-24', flow: 'heavy', notes: 'A hard one' };

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 17, 9) }));
afterEach(() => jest.useRealTimers());

async function open(props: Partial<PeriodLogModalProps> = {}, periods: PeriodLog[] = [], days: DailyLog[] = []) {
  storeRecords({
    [STORAGE_KEYS.PERIOD_LOGS]: periods,
    [STORAGE_KEYS.DAILY_LOGS]: Object.fromEntries(days.map((day) => [day.date, day])),
  });
  const calls: string[] = [];
  const owner = { onSaved: () => calls.push('saved'), onClose: () => calls.push('closed') };
  const sheet = (changed = {}) => <PeriodLogModal visible {...owner} {...props} {...changed} />;
  await renderInApp(sheet());
  async function show(changed: Partial<PeriodLogModalProps>) {
    screen.rerender(sheet(changed));
    await settle();
  }
  return { calls, show };
}

const type = (field: string, text: string) => fireEvent.changeText(screen.getByLabelText(field), text);
const storedDays = () => StorageService.getDailyLogs();

describe('saving', () => {
  it('logs a period that began today with one tap, and starts no empty day for it', async () => {
    const { calls } = await open();
    await tapEach('Save');
    expect(await StorageService.getPeriodLogs()).toEqual([
      { id: String(Date.now()), startDate: TODAY, flow: 'medium' },
    ]);
    expect(await storedDays()).toEqual({});
    expect(calls).toEqual(['saved', 'closed']);
    expect(fakeSystem.haptics).toEqual(['success']);
  });

  it('puts the flow, the notes and the extras into the first day, and keeps the rest of its record', async () => {
    const rest = { date: YESTERDAY, mentalMoods: ['Calm'], cervicalMucus: 'dry' as const, temperatureC: 36.6 };
    await open({}, [], [{ ...rest, waterGlasses: 3, weightKg: 60, sleepHours: 8, physicalSymptoms: ['थकान'] }]);
    await tapEach('Yesterday', 'Ended Today', 'Very Heavy', 'Water, Symptoms & More', 'Cramps');
    expect(screen.getByText('Log for Tue, 16 Jun')).toBeOnTheScreen();
    type('Notes', ' tired ');
    type('Weight (kg)', '58.5 kg');
    type('Sleep (hrs)', '');
    await tapEach('Save');

    const logged = { flow: 'very_heavy', notes: 'tired' };
    expect(await StorageService.getPeriodLogs()).toMatchObject([{ startDate: YESTERDAY, endDate: TODAY, ...logged }]);
    expect(await storedDays()).toEqual({
      [YESTERDAY]: {
        ...rest,
        ...logged,
        physicalSymptoms: ['थकान', 'Cramps'],
        waterMl: 750,
        waterGlasses: 3,
        weightKg: 58.5,
      },
    });
  });

  it('counts the water once when two taps arrive within a frame', async () => {
    const { calls } = await open({ initialIncludePeriod: false });
    await tapEach('Add 250 ml');
    act(() => {
      fireEvent.press(screen.getByText('Save'));
      fireEvent.press(screen.getByText('Save'));
    });
    await settle();
    expect([(await storedDays())[TODAY]?.waterMl, calls]).toEqual([250, ['saved', 'closed']]);
  });

  it('stays open with what she enters while it is saving, and stores that once', async () => {
    const { calls } = await open({ initialIncludePeriod: false });
    await tapEach('Headache', 'Add 250 ml');
    type('Notes', 'Slept');
    fireEvent.press(screen.getByText('Save'));
    type('Notes', 'Slept badly');
    await tapEach('Add 500 ml');
    expect([calls, (await storedDays())[TODAY]?.notes]).toEqual([['saved'], 'Slept']);
    expect(screen.getByLabelText('Notes')).toHaveDisplayValue('Slept badly');

    await tapEach('Save');
    expect(calls).toEqual(['saved', 'saved', 'closed']);
    const logged = { notes: 'Slept badly', waterMl: 750, physicalSymptoms: ['Headache'] };
    expect((await storedDays())[TODAY]).toMatchObject(logged);
  });

  it('closes no sheet but its own', async () => {
    const { calls, show } = await open();
    fireEvent.press(screen.getByText('Save'));
    screen.rerender(<PeriodLogModal visible={false} onSaved={jest.fn()} onClose={jest.fn()} />);
    await show({ initialIncludePeriod: false });
    expect(calls).not.toContain('closed');
  });

  it('tells of a refused value, and leaves the stored one', async () => {
    const { calls } = await open({}, [], [{ date: TODAY, sleepHours: 8 }]);
    await tapEach('Water, Symptoms & More');
    type('Sleep (hrs)', '75');
    await tapEach('Save');
    expect(screen.getByText(/at most 24 hours/)).toBeOnTheScreen();
    expect([calls, (await storedDays())[TODAY]?.sleepHours]).toEqual([[], 8]);
  });

  it('takes a note on a period whose dates it would refuse', async () => {
    const long = { ...MAY, endDate: TODAY };
    await open({ logToEdit: long }, [long]);
    type('Notes', 'B');
    await tapEach('Save');
    expect(await StorageService.getPeriodLogs()).toEqual([{ ...long, notes: 'B' }]);
  });

  it.each([
    ['heavy', 'Heavy'],
    ['disaster', 'Very Heavy'],
  ] as const)("starts a period with the day's flow %s", async (flow, name) => {
    await open({}, [], [{ date: TODAY, flow }]);
    expect(screen.getByRole('button', { name, selected: true })).toBeOnTheScreen();
    await tapEach('Save');
    expect([(await StorageService.getPeriodLogs())[0]?.flow, (await storedDays())[TODAY]?.flow]).toEqual([flow, flow]);
  });

  it.each<[string, Partial<PeriodLog>, string, object[]]>([
    ['Today', { startDate: '2026-06-12' }, 'Same period, until 17 June', [{ id: '2', endDate: TODAY }]],
    ['Today', { startDate: '2026-06-12' }, 'New period', [{ id: '2' }, { startDate: TODAY, flow: 'light' }]],
    ['Today', { startDate: '2026-06-15' }, 'Same period', [expect.not.objectContaining({ endDate: TODAY })]],
    ['Today', { startDate: '2026-06-12', endDate: YESTERDAY }, 'Same period, until 17 June', [{ endDate: TODAY }]],
    ['Yesterday', { startDate: TODAY }, 'Same period, from 16 June', [{ id: '2', startDate: YESTERDAY }]],
  ])('asks before a start on "%s" beside the period %j: "%s"', async (day, dates, answer, periods) => {
    const { calls } = await open({}, [{ id: '2', startDate: '', flow: 'heavy', ...dates }]);
    await tapEach(day, 'Light', 'Save');
    expect(await StorageService.getPeriodLogs()).toMatchObject([dates]);
    await tapEach(answer);
    const stored = await StorageService.getPeriodLogs();
    expect(stored).toMatchObject(periods);
    expect([stored.length, calls]).toEqual([periods.length, ['saved', 'closed']]);
  });

  it.each([
    ['Heavy', 'No, other bleeding', '2026-06-14', { isNoPeriod: true, inPregnancy: true }],
    ['Heavy', 'Yes, my period', '2026-06-14', { endDate: TODAY }],
    // She has left the mode only when her period came.
    ['Spotting', 'Yes, my period', TODAY, { endDate: TODAY }],
  ])('asks after a loss whether it is her period: %s, "%s"', async (flow, answer, until, stored) => {
    await open({}, [{ ...MAY, startDate: '2026-04-01', endDate: '2026-04-05' }]);
    const pregnancies = [{ from: '2026-05-10', until }];
    await StorageService.saveProfile({ ...SAMPLE_PROFILE, pregnancies });
    await tapEach('Yesterday', 'Ended Today', flow, 'Save');
    expect(await StorageService.getPeriodLogs()).toHaveLength(1);
    await tapEach(answer);
    const [, logged] = await StorageService.getPeriodLogs();
    expect(logged).toMatchObject({ startDate: YESTERDAY, flow: flow.toLowerCase(), ...stored });
    expect(isBleeding(logged as PeriodLog)).toBe('isNoPeriod' in stored);
  });

  it('takes a spotting for her period by her yes beside other bleeding too', async () => {
    await open({ initialIncludePeriod: true }, [{ id: '2', startDate: '2026-06-05', isNoPeriod: true }]);
    await StorageService.saveProfile({ ...SAMPLE_PROFILE, pregnancies: [{ from: '2026-05-10', until: TODAY }] });
    await tapEach('Spotting', 'Save', 'Yes, my period');
    expect((await StorageService.getPeriodLogs()).map(isBleeding)).toEqual([true, false]);
  });

  it('reads a comma as the decimal point', async () => {
    await open({ initialIncludePeriod: false });
    await tapEach('Body & Sleep');
    type('Weight (kg)', '62,5');
    await tapEach('Save');
    expect((await storedDays())[TODAY]?.weightKg).toBe(62.5);
  });

  it('stores the period once when its day fails and she tries again', async () => {
    const { calls } = await open({ initialIncludePeriod: true });
    type('Notes', 'kept');
    jest.spyOn(StorageService, 'updateDailyLog').mockRejectedValueOnce(new Error());
    await tapEach('Save');
    expect(screen.getByText('Failed to save record')).toBeOnTheScreen();
    expect(calls).toEqual([]);

    jest.setSystemTime(Date.now() + 5000);
    type('Notes', 'kept once');
    await tapEach('Save');
    expect(await StorageService.getPeriodLogs()).toHaveLength(1);
    expect((await storedDays())[TODAY]?.notes).toBe('kept once');
    expect(calls).toEqual(['saved', 'closed']);
  });

  it('stores a new period at once with the flow and the note that she gave it', async () => {
    await open({ initialIncludePeriod: true });
    await tapEach('Heavy');
    type('Notes', 'Pain');
    const { updatePeriodLogs } = StorageService;
    // As when the app is killed after the first write.
    jest.spyOn(StorageService, 'updatePeriodLogs').mockImplementationOnce(updatePeriodLogs).mockRejectedValueOnce('');
    await tapEach('Save');
    expect(await StorageService.getPeriodLogs()).toMatchObject([{ startDate: TODAY, flow: 'heavy', notes: 'Pain' }]);
  });

  it('refuses days that a period took while the sheet was open, in her language', async () => {
    storeRecords({ [STORAGE_KEYS.PROFILE]: { ...SAMPLE_PROFILE, language: 'hi' } });
    const { calls } = await open();
    await act(() => StorageService.addOrUpdatePeriodLog({ id: '2', startDate: YESTERDAY, endDate: TODAY }));
    await tapEach('सहेजें');
    expect(screen.getByText(/पहले से दर्ज पीरियड \(2026-06-16 से 2026-06-17\)/)).toBeOnTheScreen();
    expect(await StorageService.getPeriodLogs()).toHaveLength(1);
    expect([calls, fakeSystem.haptics]).toEqual([[], ['warning']]);
  });

  it('writes a daily log to its own day without a period, and leaves that day its flow', async () => {
    await open({}, [], [{ date: YESTERDAY, flow: 'light' }]);
    await tapEach('Yesterday', 'Heavy', 'Period', 'Add 500 ml', 'Save');
    expect(await StorageService.getPeriodLogs()).toEqual([]);
    expect((await storedDays())[YESTERDAY]).toMatchObject({ flow: 'light', waterMl: 500, waterGlasses: 2 });
  });
});

describe('"Log", which may mean a period or a day', () => {
  const note = () => type('Notes', 'Slept badly');

  it.each([
    ['the day alone', () => tapEach('Yesterday'), YESTERDAY],
    ['a symptom taken back', () => tapEach('Water, Symptoms & More', 'Headache', 'Headache'), TODAY],
    ['a note and a flow', () => tapEach('Medium').then(note), TODAY],
    ['a note and an end', () => tapEach('Ended Today').then(note), TODAY],
    ['a note and the switch, off and on', () => tapEach('Period', 'Period').then(note), TODAY],
  ])('starts a period at once for %s', async (_, enter, startDate) => {
    const { calls } = await open();
    await enter();
    await tapEach('Save');
    expect(await StorageService.getPeriodLogs()).toMatchObject([{ startDate, flow: 'medium' }]);
    expect(calls).toEqual(['saved', 'closed']);
  });

  it.each<[string, string, () => Promise<unknown>, DailyLog]>([
    [
      'a symptom',
      'today',
      () => tapEach('Water, Symptoms & More', 'Headache'),
      { date: TODAY, physicalSymptoms: ['Headache'] },
    ],
    ['water', 'today', () => tapEach('Water, Symptoms & More', 'Add 250 ml'), { date: TODAY, waterMl: 250 }],
    ['spotting', 'today', () => tapEach('Spotting'), { date: TODAY, flow: 'spotting' }],
    ['a note', 'on 16 June', () => tapEach('Yesterday').then(note), { date: YESTERDAY, notes: 'Slept badly' }],
  ])('asks for %s whether a period started %s', async (_, when, enter, day) => {
    const { calls } = await open();
    await enter();
    await tapEach('Save');
    expect(screen.getByText(`Did your period start ${when}?`)).toBeOnTheScreen();
    act(pressBackKey);
    await settle();
    expect([calls, await storedDays(), await StorageService.getPeriodLogs()]).toEqual([[], {}, []]);

    await tapEach('Save', 'Only save the day');
    expect(await storedDays()).toEqual({ [day.date]: expect.objectContaining(day) });
    expect([await StorageService.getPeriodLogs(), calls]).toEqual([[], ['saved', 'closed']]);
  });

  it('starts a period by her yes, with what she has logged for its first day', async () => {
    await open();
    note();
    await tapEach('Save', 'Yes, it started');
    expect(await StorageService.getPeriodLogs()).toMatchObject([{ startDate: TODAY, notes: 'Slept badly' }]);
    expect((await storedDays())[TODAY]?.notes).toBe('Slept badly');
  });
});

describe('fields that she has not touched', () => {
  it('follow a changed date, while those that she edited stay', async () => {
    const today = { date: TODAY, waterMl: 1250, physicalSymptoms: ['Acne'], weightKg: 60 };
    await open({ initialIncludePeriod: true }, [], [today, { date: YESTERDAY, waterMl: 500, sleepHours: 6 }]);
    expect(screen.getByText('1.25L · 1 sym · Body')).toBeOnTheScreen();
    type('Notes', 'began at night');
    await tapEach('Yesterday');
    expect(screen.getByText('0.5L · Body')).toBeOnTheScreen();
    await tapEach('Save');

    const days = await storedDays();
    expect(days[TODAY]).toEqual(today);
    expect(days[YESTERDAY]).toMatchObject({
      waterMl: 500,
      sleepHours: 6,
      physicalSymptoms: [],
      notes: 'began at night',
    });
    expect(days[YESTERDAY]?.weightKg).toBeUndefined();
  });

  it("don't undo water that was added meanwhile", async () => {
    await open({ initialIncludePeriod: false }, [], [{ date: TODAY, waterMl: 250 }]);
    await tapEach('Headache');
    await act(() => StorageService.updateDailyLog(TODAY, (day) => withWater(day, 1000)));
    await tapEach('Save');
    expect((await storedDays())[TODAY]).toMatchObject({ waterMl: 1000, physicalSymptoms: ['Headache'] });
  });

  it('stay on the day that she turns to: her changes are added to it', async () => {
    const yesterday = {
      date: YESTERDAY,
      physicalSymptoms: ['Acne', 'Nausea'],
      waterMl: 2000,
      notes: 'Old',
      weightKg: 60,
    };
    const today = { date: TODAY, physicalSymptoms: ['Acne'], weightKg: 61 };
    await open({ initialIncludePeriod: true }, [], [yesterday, today]);
    type('Notes', 'New');
    await tapEach('Water, Symptoms & More', 'Cramps', 'Acne', 'Add 250 ml');
    type('Weight (kg)', '');
    await tapEach('Yesterday', 'Save');
    expect((await storedDays())[YESTERDAY]).toMatchObject({
      physicalSymptoms: ['Acne', 'Nausea', 'Cramps'],
      waterMl: 2250,
      weightKg: 60,
      notes: 'Old\nNew',
    });
  });

  it('keep what a sync has brought while the sheet was open', async () => {
    const running: PeriodLog = { id: '2', startDate: '2026-06-13' };
    const synced: PeriodLog = { ...running, id: '3', endDate: YESTERDAY, flow: 'light', notes: 'Theirs' };
    await open({ logToEdit: running }, [running]);
    type('Notes', 'Mine');
    await tapEach('Water, Symptoms & More', 'Cramps');
    await StorageService.savePeriodLogs([synced]);
    await StorageService.saveDailyLog({ date: running.startDate, physicalSymptoms: ['Acne'] });
    await tapEach('Save');
    expect(await StorageService.getPeriodLogs()).toEqual([{ ...synced, notes: 'Theirs\nMine' }]);
    expect((await storedDays())[running.startDate]?.physicalSymptoms).toEqual(['Acne', 'Cramps']);
  });

  it('leave a period deleted that a sync has taken away', async () => {
    await open({ logToEdit: MAY, initialDate: '2026-05-22' }, [MAY]);
    type('Notes', 'Third day');
    await StorageService.savePeriodLogs([]);
    await tapEach('Save');
    expect(await StorageService.getPeriodLogs()).toEqual([]);
    expect((await storedDays())['2026-05-22']?.notes).toBe('Third day');
  });
});

describe("a period's note", () => {
  it('is the one that its first day got later', async () => {
    await open({ logToEdit: MAY }, [MAY], [{ date: MAY.startDate, notes: 'Saw the doctor' }]);
    expect(screen.getByDisplayValue('Saw the doctor')).toBeOnTheScreen();
    await tapEach('Clear End', 'Save');
    expect(await StorageService.getPeriodLogs()).toMatchObject([{ id: '1' }]);
    expect((await storedDays())[MAY.startDate]?.notes).toBe('Saw the doctor');
  });

  it.each([
    ['Eve', undefined, undefined, 'Eve\nA hard one'],
    ['Eve', MAY.startDate, 'Rewritten', 'Eve\nRewritten'],
    ['Eve', '2026-05-22', 'Third day', 'Eve\nA hard one'],
    ['A hard one', MAY.startDate, 'A hard one\nBetter now', 'A hard one\nBetter now'], // it had started there before
    ['A hard one\nBetter now', undefined, undefined, 'A hard one\nBetter now'],
  ])('moves with the start: to "%s", opened on %s, with %j', async (eve, day, typed, notes) => {
    await open({ logToEdit: MAY, initialDate: day }, [MAY], [{ date: '2026-05-19', notes: eve }]);
    if (typed) type('Notes', typed);
    await tapEach('Start Date', '2026-05-19', 'Confirm', 'Save');
    expect(await StorageService.getPeriodLogs()).toEqual([{ ...MAY, startDate: '2026-05-19', notes }]);
    expect((await storedDays())['2026-05-19']?.notes).toBe(notes);
  });
});

describe('a note for the day on which a period was thought to begin', () => {
  const start = '2026-05-20';

  it.each([
    ['A hard one', undefined, undefined, 'A hard one'],
    ['A hard one', start, 'Rewritten', 'Rewritten'],
    [undefined, start, 'New', 'New'],
  ])('stays there alone: "%s", opened on %s, with %j', async (stored, day, typed, notes) => {
    const period = { ...MAY, notes: stored };
    await open({ logToEdit: period, initialDate: day }, [period], [{ date: start, flow: 'heavy', notes: stored }]);
    if (typed) type('Notes', typed);
    await tapEach('Start Date', '2026-05-19', 'Confirm', 'Save');
    expect(await StorageService.getPeriodLogs()).toEqual([{ ...MAY, startDate: '2026-05-19', notes: undefined }]);
    expect(await storedDays()).toEqual({ [start]: expect.objectContaining({ flow: 'heavy', notes }) });
  });
});

it('takes its flow along from a day on which it turns out not to have begun', async () => {
  const period: PeriodLog = { id: '2', startDate: YESTERDAY, flow: 'heavy' };
  const day = { date: YESTERDAY, notes: 'Pain' };
  await open({ logToEdit: period }, [{ ...period, notes: 'Pain' }], [day]);
  await tapEach('Start Date', TODAY, 'Confirm', 'Save');
  expect(await StorageService.getPeriodLogs()).toEqual([{ ...period, startDate: TODAY }]);
  expect(await storedDays()).toEqual({ [YESTERDAY]: day });
});

it('is no mere spotting once it begins on a day with a heavier flow', async () => {
  const period: PeriodLog = { id: '2', startDate: YESTERDAY, flow: 'spotting' };
  await open({ logToEdit: period }, [period], [{ date: TODAY, flow: 'heavy' }]);
  await tapEach('Start Date', TODAY, 'Confirm', 'Save');
  expect(await StorageService.getPeriodLogs()).toEqual([{ ...period, startDate: TODAY, flow: 'heavy' }]);
});

it('takes along, too, the flow that she chose while that day was shown', async () => {
  const period: PeriodLog = { id: '2', startDate: YESTERDAY, flow: 'heavy' };
  await open({ logToEdit: period, initialDate: YESTERDAY }, [period], [{ date: YESTERDAY, waterMl: 250 }]);
  await tapEach('Medium', 'Start Date', TODAY, 'Confirm', 'Save');
  expect(await StorageService.getPeriodLogs()).toMatchObject([{ startDate: TODAY, flow: 'medium' }]);
  expect((await storedDays())[YESTERDAY]?.flow).toBeUndefined();
});

describe("what she has logged for a period's first day", () => {
  const told = (days: DailyLog[]) => days.map(({ flow, notes }) => [flow, notes]);

  it.each<[string, string, Partial<DailyLog>]>([
    ['the day', 'Spotting', { flow: 'spotting', notes: 'Was it?' }],
    ['the period alone', 'Light', {}],
  ])('is the same after a move there and back, if %s holds it', async (_, flow, logged) => {
    const period: PeriodLog = { id: '2', startDate: YESTERDAY, flow: 'light', ...logged };
    const days = [
      { date: YESTERDAY, waterMl: 250, ...logged },
      { date: TODAY, flow: 'heavy' as const },
    ];
    const { show } = await open({ logToEdit: period }, [period], days);
    await tapEach('Start Date', TODAY, 'Confirm');
    expect(screen.getByRole('button', { name: 'Heavy', selected: true })).toBeOnTheScreen();
    await tapEach('Save');
    const [logToEdit] = await StorageService.getPeriodLogs();
    expect([logToEdit?.startDate, logToEdit?.notes]).toEqual([TODAY, undefined]);

    await show({ visible: false });
    await show({ visible: true, logToEdit });
    await tapEach('Start Date', YESTERDAY, 'Confirm');
    expect(screen.getByRole('button', { name: flow, selected: true })).toBeOnTheScreen();
    await tapEach('Save');
    expect(told(Object.values(await storedDays()))).toEqual(told(days));
  });

  it.each([
    ['Heavy', { flow: 'heavy' }],
    ['Headache', { physicalSymptoms: ['Headache'] }],
  ])('is all that stays of it once that is deleted: "%s"', async (name, logged) => {
    const { show } = await open({ initialIncludePeriod: true });
    await tapEach('Water, Symptoms & More', name, 'Save');
    const [logToEdit] = await StorageService.getPeriodLogs();
    await show({ visible: false });
    await show({ visible: true, logToEdit });
    await tapEach('Delete period from 17 June', 'Delete');
    const empty = { date: TODAY, physicalSymptoms: [], mentalMoods: [], waterMl: 0, waterGlasses: 0 };
    expect(await storedDays()).toEqual({ [TODAY]: { ...empty, ...logged } });
  });
});

describe('a period opened on a later day', () => {
  const THIRD = '2026-05-22';
  const days: DailyLog[] = [
    { date: MAY.startDate, waterMl: 250 },
    { date: THIRD, waterMl: 1000, flow: 'light', notes: 'Better' },
  ];

  it("shows and saves that day, and leaves the period's notes and the day's flow", async () => {
    await open({ logToEdit: MAY, initialDate: THIRD }, [MAY], days);
    expect(screen.getByText('Log for Fri, 22 May')).toBeOnTheScreen();
    expect(screen.getByLabelText('Notes')).toHaveDisplayValue('Better');
    type('Notes', 'Much better');
    await tapEach('Water, Symptoms & More', 'Add 250 ml', 'Save');

    expect(await StorageService.getPeriodLogs()).toEqual([MAY]);
    expect(await storedDays()).toEqual({
      [MAY.startDate]: days[0],
      [THIRD]: expect.objectContaining({ waterMl: 1250, flow: 'light', notes: 'Much better' }),
    });
  });

  it('gives a flow that she chooses to that day alone', async () => {
    await open({ logToEdit: MAY, initialDate: THIRD }, [MAY], days);
    await tapEach('Medium', 'Save');
    expect((await storedDays())[THIRD]?.flow).toBe('medium');
    expect(await StorageService.getPeriodLogs()).toEqual([MAY]);
  });

  it('gives no flow to that day when she ends the period before it', async () => {
    const running: PeriodLog = { id: '2', startDate: '2026-06-13', flow: 'heavy' };
    await open({ logToEdit: running, initialDate: TODAY }, [running], [{ date: TODAY, waterMl: 250 }]);
    await tapEach('End Date', YESTERDAY, 'Confirm', 'Save');
    expect(await StorageService.getPeriodLogs()).toEqual([{ ...running, endDate: YESTERDAY }]);
    expect((await storedDays())[TODAY]?.flow).toBeUndefined();
  });
});

describe('opening', () => {
  it('starts afresh, on the new day', async () => {
    const { show } = await open();
    type('Notes', 'never saved');
    await show({ visible: false });
    jest.setSystemTime(new Date(2026, 5, 18, 7));
    await show({ visible: true });
    await tapEach('Save');
    expect(await StorageService.getPeriodLogs()).toEqual([
      { id: expect.any(String), startDate: '2026-06-18', flow: 'medium' },
    ]);
  });

  it.each([
    ['closes untouched', '', ['closed']],
    ['stays with a note', 'Tired', []],
  ])('left open overnight, %s', async (_, note, expected) => {
    const { calls } = await open();
    type('Notes', note);
    act(() => moveAppTo('background'));
    jest.setSystemTime(new Date(2026, 5, 18, 7));
    act(() => moveAppTo('active'));
    expect(calls).toEqual(expected);
  });

  it('keeps what she typed when the owner reloads the same period, but not for another one', async () => {
    const { show } = await open({ logToEdit: MAY }, [MAY]);
    type('Notes', 'half a thought');
    await show({ logToEdit: { ...MAY } });
    expect(screen.getByDisplayValue('half a thought')).toBeOnTheScreen();
    await show({ logToEdit: { id: '2', startDate: '2026-04-22' } });
    expect(screen.getByLabelText('Notes')).toHaveDisplayValue('');
  });
});

it.each([
  ['a note', () => type('Notes', 'Half a thought')],
  ['a date', () => tapEach('Yesterday')],
])('asks before the backdrop or the X throws %s away, but not before "Cancel" does', async (_, enter) => {
  const { calls } = await open();
  await enter();
  pressBackdrop();
  await tapEach('Stay');
  await wait(600);
  await tapEach('Close', 'Stay');
  expect(calls).toEqual([]);
  await wait(600);
  await tapEach('Cancel');
  expect(calls).toEqual(['closed']);
});

it('holds the water between 0 and 4000 ml, and the notes to 500 characters', async () => {
  await open({ initialIncludePeriod: false });
  for (const [typed, step, shown] of [
    ['9999', '', '4000'],
    ['0250', '', '250'],
    ['1.5', '', '15'],
    ['100', 'Subtract 250 ml', ''],
    ['3800', 'Add 500 ml', '4000'],
  ] as const) {
    type('Enter ml', typed);
    if (step) await tapEach(step);
    expect(screen.getByLabelText('Enter ml')).toHaveDisplayValue(shown);
  }
  type('Notes', 'a'.repeat(500));
  type('Notes', 'a'.repeat(501));
  expect(screen.getByLabelText('Notes')).toHaveDisplayValue('a'.repeat(500));
});

it('deletes a period with its flow after asking, reports a failure, and keeps the days', async () => {
  const day = { date: MAY.startDate, waterMl: 500, notes: MAY.notes };
  const { calls } = await open({ logToEdit: MAY }, [MAY], [day]);
  await tapEach('Delete period from 20 May to 24 May');
  expect(screen.getByText(/whole period from 20 May to 24 May is deleted/)).toBeOnTheScreen();
  failNextWrite();
  await tapEach('Delete');
  expect(screen.getByText(STORE_FAILURE.message)).toBeOnTheScreen();
  expect(calls).toEqual([]);

  await tapEach('Delete');
  expect([await StorageService.getPeriodLogs(), await storedDays()]).toEqual([[], { [day.date]: day }]);
  expect(calls).toEqual(['saved', 'closed']);
});

it('keeps a note for the day before her when she deletes its period', async () => {
  const { calls } = await open({ logToEdit: MAY, initialDate: '2026-05-22' }, [MAY]);
  type('Notes', 'Third day');
  await tapEach('Delete period from 20 May to 24 May', 'Delete');
  expect([calls, await StorageService.getPeriodLogs()]).toEqual([['saved'], []]);
  await tapEach('Save');
  expect([await StorageService.getPeriodLogs(), (await storedDays())['2026-05-22']?.notes]).toEqual([[], 'Third day']);
});

describe('the date picker', () => {
  const freeDays = () =>
    screen.getAllByRole('button', { name: /^\d{4}-/, disabled: false }).map((day) => day.props.accessibilityLabel);

  it('offers an end from the start to the fourteenth day, apart from other periods', async () => {
    const edited = { id: '2', startDate: '2026-05-10', endDate: '2026-05-12' };
    await open({ logToEdit: edited }, [edited, { id: '3', startDate: '2026-05-13', endDate: '2026-05-22' }]);
    await tapEach('End Date');
    expect(freeDays()).toEqual(['2026-05-10', '2026-05-11', '2026-05-12', '2026-05-23']);
    await tapEach('Clear', 'Confirm');
    expect(screen.getByText('Ongoing')).toBeOnTheScreen();
  });

  it.each([
    ['Start Date', true, TODAY],
    ['Select Date', false, '2026-06-30'], // a daily log may lie ahead, but not in the next month's cells
  ])('"%s" offers the month up to its last free day', async (card, initialIncludePeriod, last) => {
    await open({ initialIncludePeriod });
    await tapEach(card);
    expect([freeDays()[0], freeDays().at(-1)]).toEqual(['2026-06-01', last]);
  });

  it('empties an end that the new start has passed, and then opens the end on today', async () => {
    await open({ logToEdit: MAY }, [MAY]);
    await tapEach('Start Date', '2026-05-26', 'Next month', 'Confirm');
    expect(screen.getByText('26 May 2026')).toBeOnTheScreen();
    await tapEach('Ongoing');
    expect(screen.getByRole('button', { name: TODAY, selected: true, disabled: true })).toBeOnTheScreen();
  });

  it('goes back to the form by a double tap on "Close" too', async () => {
    const { calls } = await open();
    await tapEach(/^Start Date/);
    await doubleTap('Close');
    expect(screen.getByLabelText('Save')).toBeOnTheScreen();
    expect(calls).toEqual([]);
  });

  it('ignores the backdrop, and goes back to the form by the back key without applying the day', async () => {
    const { calls } = await open();
    await tapEach('Start Date', '2026-06-10');
    pressBackdrop();
    expect(screen.getByText('Confirm')).toBeOnTheScreen();
    act(pressBackKey);
    expect(screen.getByText('17 Jun 2026')).toBeOnTheScreen();
    expect(calls).toEqual([]);
    act(pressBackKey);
    expect(calls).toEqual(['closed']);
  });
});
