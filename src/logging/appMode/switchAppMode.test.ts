import { fakeServer } from '@test/fakeServer';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { failNextWrite, storeRecords } from '@test/storeFaults';
import { addDays, parseDateKey } from '@/base/dates';
import { PartnerService } from '@/partner/partnerService';
import { STORAGE_KEYS } from '@/storage/keys';
import { isBleeding, mayBeNoPeriod, withDueDate } from '@/storage/pregnancy';
import { StorageService } from '@/storage/storageService';
import type { AppMode, FlowLevel, UserProfile } from '@/storage/types';
import { switchAppMode } from './switchAppMode';

// Days are counted from the start of her second period, and each period has its day as its id.
const dayAt = (day: number) => addDays('2026-01-29', day);
const periodAt = (day: number, flow: FlowLevel = 'medium') => ({ id: String(day), startDate: dayAt(day), flow });
const goTo = (day: number) => jest.setSystemTime(parseDateKey(dayAt(day)).setHours(9));

const enter =
  (day: number, mode: AppMode = 'mother') =>
  async () => {
    goTo(day);
    await switchAppMode(mode, 'en');
  };
const leave = (day: number) => enter(day, 'period');
const log =
  (day: number, flow?: FlowLevel, days = 0) =>
  () =>
    StorageService.addOrUpdatePeriodLog({ ...periodAt(day, flow), endDate: days ? dayAt(day + days - 1) : undefined });
const logDay = (day: number, flow: FlowLevel) => () =>
  StorageService.updateDailyLog(dayAt(day), (stored) => ({ ...stored, flow }));
const bleed = (day: number) => () => StorageService.addOrUpdatePeriodLog({ ...periodAt(day), isNoPeriod: true });
const spotAsPeriod = (day: number) => () =>
  StorageService.addOrUpdatePeriodLog({ ...periodAt(day, 'spotting'), isNoPeriod: false });
const move = (day: number, to: number) => () =>
  StorageService.addOrUpdatePeriodLog({ ...periodAt(to), id: String(day) });
const setCycleLength = (avgCycleLength: number) => () =>
  StorageService.updateProfile((stored) => ({ ...stored, avgCycleLength }));
const setDueDate = (dueDay: number, day: number) => {
  const change = (stored: UserProfile) => withDueDate(stored, dayAt(dueDay), dayAt(day));
  return () => StorageService.updateProfile(change);
};
const restoreDueDate = (dueDay: number) => () =>
  StorageService.updateProfile((stored) => ({ ...stored, pregnancyDueDate: dayAt(dueDay) }));
const restoreBackup = async () => StorageService.importBackup(await StorageService.exportBackup());
const remove = (day: number) => () => StorageService.deletePeriodLog(String(day));
const storedBefore = (profile: Partial<UserProfile>, days: number[]) => async () =>
  storeRecords({
    [STORAGE_KEYS.PROFILE]: { ...SAMPLE_PROFILE, ...profile },
    [STORAGE_KEYS.PERIOD_LOGS]: days.map((day) => periodAt(day)),
  });
const storeDamaged = async () => storeRecords({ [STORAGE_KEYS.PERIOD_LOGS]: [null, periodAt(0)] });

async function live(steps: (() => Promise<unknown>)[]) {
  for (const step of steps) await step();
}

const markedDays = async () =>
  (await StorageService.getPeriodLogs()).filter((period) => period.beforePregnancy).map(({ id }) => Number(id));

beforeEach(() => {
  jest.useFakeTimers();
  goTo(0);
  fakeServer();
  return storedBefore({}, [-28, 0])();
});
afterEach(() => jest.useRealTimers());

it.each([
  ['entering', [enter(40)], [0]],
  ['a birth', [enter(40), leave(290)], [0]],
  ['a birth, by way of the partner mode', [enter(40), enter(290, 'partner'), leave(291)], [0]],
  ['a loss and the next period', [enter(40), leave(60), log(96)], [0]],
  ['a loss with its bleeding, and the next period', [enter(40), bleed(58), leave(60), log(96)], [0, 58]],
  [
    'a loss that bleeds once she has left, and another pregnancy',
    [enter(40), leave(60), bleed(62), enter(100)],
    [0, 62],
  ],
  ['a mistake that she notices before she is late', [enter(10), leave(14)], []],
  ['such a mistake, and a spotting logged meanwhile', [enter(10), log(9, 'spotting'), leave(14)], []],
  ['a slip while she is late', [enter(40), leave(40)], []],
  ['a slip across midnight while she is late', [enter(40), leave(41)], []],
  [
    'a spotting that she took for her period, and a loss after all',
    [enter(40), leave(60), spotAsPeriod(60), enter(64), leave(80)],
    [0, 60],
  ],
  [
    'a first sign that she took for her period on the day of the test',
    [spotAsPeriod(28), enter(28), leave(50)],
    [0, 28],
  ],
  ['a slip on the day of her next period', [enter(29), log(29), leave(29)], []],
  ['a slip in which she logs an earlier spotting', [enter(29), log(27, 'spotting'), leave(30)], []],
  [
    'a slip on the day of her first period after a birth',
    [enter(40), leave(290), log(330), enter(330), leave(330)],
    [0],
  ],
  ['a slip after a birth', [enter(40), leave(290), enter(300), leave(300)], [0]],
  ['a slip out of the mode, and a loss on that day', [enter(40), leave(60), enter(60), leave(60)], [0]],
  ['spotting in the mode', [enter(40), log(70, 'spotting'), log(100, 'spotting')], [0, 70, 100]],
  ['spotting just before a loss', [enter(40), log(70, 'spotting'), leave(72)], [0, 70]],
  ['a bleeding long before the birth', [enter(40), log(100), leave(290)], [0, 100]],
  ['a period that she logs before she leaves', [enter(40), log(330), leave(332)], [0]],
  ['one with spotting after it', [enter(40), log(330), log(346, 'spotting'), leave(350)], [0]],
  ['one with spotting after it that she adds later', [enter(40), log(330), leave(350), log(346, 'spotting')], [0]],
  [
    'one that she first called spotting, like the one after it',
    [enter(40), log(330, 'spotting'), log(346, 'spotting'), leave(350), log(330)],
    [0],
  ],
  ['an edit of the marked period', [enter(40), leave(290), move(0, 2)], [0]],
  ['such an edit once her cycles are longer', [enter(20), leave(32), setCycleLength(35), log(0, 'light')], [0]],
  [
    'a loss in the first weeks, and a backup once her cycles are longer',
    [enter(20), leave(32), setCycleLength(35), restoreBackup],
    [0],
  ],
  ['moving the marked period past the birth', [enter(40), leave(290), move(0, 330)], [-28]],
  ['deleting the marked period', [enter(40), leave(290), remove(0)], [-28]],
  [
    'no period before, and her last one logged after the birth',
    [remove(0), remove(-28), enter(40), leave(290), log(1)],
    [1],
  ],
  ['her true last period, logged only in the mode', [enter(70), log(28)], [28]],
  ['an older period logged later', [enter(40), leave(290), log(-56)], [0]],
  ['a loss on day 45 where she mostly has 51', [setCycleLength(51), enter(31), leave(45)], [0]],
  ['two periods in the mode, months after the birth', [enter(40), log(330), log(358), leave(430)], [0]],
  [
    'the same where nobody has told of a due date',
    [remove(0), remove(-28), enter(40), log(0), log(345), log(373), leave(430)],
    [0],
  ],
  ['such a period that began with spotting', [enter(40), log(330, 'spotting', 5), log(358), leave(430)], [0]],
  ['her last period, corrected by two days after a loss', [enter(20), leave(30), move(0, 2)], [0]],
  [
    'two pregnancies, and a forgotten period from before the first',
    [remove(0), enter(40), leave(60), log(102), enter(150), leave(390), log(0)],
    [0, 102],
  ],
  ['entering with a clock that is years behind', [enter(-2200), leave(60), log(96)], [0]],
  [
    'periods in the mode from before she conceived',
    [enter(10), log(28), log(56), setDueDate(336, 90), leave(330)],
    [56],
  ],
  [
    'a birth and a second child in one stay',
    [enter(40), log(330), log(358), setDueDate(638, 400), leave(640)],
    [0, 358],
  ],
  [
    'a due date with a wrong year, put right just before a loss',
    [enter(40), setDueDate(-85, 40), setDueDate(280, 59), leave(60)],
    [0],
  ],
  ['a birth with a restored due date of a wrong year', [enter(40), restoreDueDate(1375), leave(290), log(340)], [0]],
  ['a loss with one that has long passed', [enter(40), restoreDueDate(-85), leave(60)], [0]],
  ['a due date put right by a scan', [enter(40), setDueDate(308, 80), leave(300), log(340)], [0]],
  [
    'a pregnancy that was stored without marks',
    [storedBefore({ appMode: 'mother', pregnancyDueDate: dayAt(280) }, [-28, 0, 70]), leave(290)],
    [0, 70],
  ],
])('after %s the periods without a cycle are right', async (_, steps, days) => {
  await live(steps);
  expect(await markedDays()).toEqual(days);
});

it.each([
  ['her last period, ten weeks ago', [enter(70)], 280],
  ['the same, whatever she has spotted since', [log(28, 'spotting'), enter(45)], 280],
  ['the same where she has noted a spotting on its first day', [logDay(0, 'spotting'), enter(70)], 280],
  ['the same beside a damaged entry', [storeDamaged, enter(70)], 280],
  ['that of a period which began with spotting', [log(28, 'spotting'), logDay(29, 'heavy'), enter(63)], 308],
  ['the one she had corrected', [storedBefore({ pregnancyDueDate: dayAt(273) }, [0]), enter(70)], 273],
  ['the same after a week in another mode', [enter(40), leave(100), enter(107)], 280],
  ['the same after seven weeks in the partner mode', [enter(40), enter(150, 'partner'), enter(200)], 280],
  ['the same after a slip out while overdue', [enter(40), leave(285), enter(285)], 280],
  ['the same after a night out of the mode while overdue', [enter(40), leave(285), enter(286)], 280],
  ['a new one after a loss and a period', [enter(40), leave(60), log(96), enter(140)], 376],
])('the due date is %s', async (_, steps, day) => {
  await live(steps);
  expect((await StorageService.getProfile())?.pregnancyDueDate).toBe(dayAt(day));
});

it.each([
  ['with a last period too long ago', [enter(300)]],
  ['on the first day of a period', [enter(0)]],
  ['after a loss without a period', [enter(40), leave(60), enter(140)]],
  [
    'the same, where her last period had begun with a spotting,',
    [log(0, 'spotting'), enter(40), setDueDate(280, 41), leave(60), enter(140)],
  ],
  ['after a birth, whatever she bled', [enter(40), log(200, 'spotting'), leave(290), enter(400)]],
  ['from a first sign that she took for her period', [enter(40), leave(60), spotAsPeriod(83), enter(100)]],
])('makes up no due date %s', async (_, steps) => {
  await live(steps);
  expect((await StorageService.getProfile())?.pregnancyDueDate).toBeUndefined();
});

it.each([
  ['one within a pregnancy, also during the next one,', [log(70), leave(290), log(400), enter(440)], ['70']],
  ['a spotting before the test, logged after it,', [log(38, 'spotting'), leave(290)], ['38']],
  ['one before she left the mode by a slip', [log(90), leave(100), enter(101), leave(290)], ['90']],
  ['no first period after it', [log(330), leave(332), enter(370)], []],
])('calls %s a bleeding', async (_, steps, ids) => {
  await live([enter(40), ...steps]);
  expect((await StorageService.getPeriodLogs()).filter(isBleeding).map(({ id }) => id)).toEqual(ids);
});

// The first bleeding may last for six weeks. The due date is day 280, and a child comes up to three weeks after it.
it.each([
  ['on the day after a loss', [leave(60)], 61, true],
  ['after a loss, where her last period began with a spotting,', [log(0, 'spotting'), leave(60)], 61, true],
  [
    'after a loss whose first sign she took for her period',
    [leave(60), spotAsPeriod(83), enter(95), leave(100)],
    101,
    true,
  ],
  ['six weeks after a loss', [leave(60)], 102, true],
  ['seven weeks after a loss', [leave(60)], 109, false],
  ['after a birth, still in the mode,', [], 309, true],
  ['six weeks after a late birth, still in the mode,', [], 342, true],
  ['months after a birth, still in the mode,', [], 400, false],
  ['months after a birth, on the day after she has left the mode,', [leave(400)], 401, false],
  ['once she has had a period', [log(330)], 340, false],
])('is asked %s whether a bleeding is a period', async (_, steps, day, isAsked) => {
  await live([enter(40), ...steps]);
  const [periods, profile] = await Promise.all([StorageService.getPeriodLogs(), StorageService.getProfile()]);
  expect(mayBeNoPeriod(dayAt(day), periods, profile)).toBe(isAsked);
});

it('stays in the mode when leaving it is not stored', async () => {
  await enter(10)();
  failNextWrite();
  await expect(leave(14)()).rejects.toThrow();
  expect(await StorageService.getProfile()).toMatchObject({ appMode: 'mother' });
});

it('tells her partner that it has ended, also from a phone that has never told him anything', async () => {
  await live([enter(40), leave(60)]);
  expect((await PartnerService.buildOutgoingCycle()).payload).toMatchObject({ pregnancyMode: false, isLate: false });
});

describe('a backup file', () => {
  it.each([
    ['in the mode', [enter(40)]],
    ['after the birth', [enter(40), leave(290)]],
  ])('from before the pregnancy, restored %s, makes no late period of it', async (_, steps) => {
    const file = await StorageService.exportBackup();
    await live(steps);
    goTo(300);
    await StorageService.importBackup(file);
    expect(await markedDays()).toEqual([0]);
  });

  it('from between two pregnancies makes no late period of the second', async () => {
    await live([enter(40), leave(60), log(96)]);
    const file = await StorageService.exportBackup();
    await live([enter(140), leave(380)]);
    await StorageService.importBackup(file);
    expect(await markedDays()).toEqual([0, 96]);
  });

  it('starts the mode only with her consent, and brings the marks', async () => {
    await enter(40)();
    const file = await StorageService.exportBackup();
    await leave(40)();

    expect(await StorageService.importEncryptedBackup(file, '', async () => false)).toBe('cancelled');
    expect(await StorageService.getProfile()).toMatchObject({ appMode: 'period' });
    expect(await StorageService.importEncryptedBackup(file, '', async () => true)).toBe('ok');
    expect(await markedDays()).toEqual([0]);

    await StorageService.updateProfile((profile) => ({ ...profile, isPregnancyPrivate: true }));
    expect(await StorageService.importEncryptedBackup(file, '', async () => false)).toBe('cancelled');
    const privateFile = await StorageService.exportBackup();
    expect(await StorageService.importEncryptedBackup(privateFile, '', async () => true)).toBe('ok');
    expect((await StorageService.getProfile())?.isPregnancyPrivate).toBeUndefined();
  });
});
