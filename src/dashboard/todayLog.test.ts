/*
 * Tests the log of today against the real storage service: what a tap stores, what is shown before
 * the store has answered, and whose change a notice announces. Each test opens a log that follows
 * the store, and the clock stands one minute before midnight so that a test can step into the next
 * day.
 */
import { failNextWrite } from '@test/storeFaults';
import { StorageService } from '@/storage/storageService';
import type { DailyLog } from '@/storage/types';
import { addGlass, stepSleep, toggleSupplement } from './quickLogs';
import { TodayLog } from './todayLog';

const TODAY = '2026-06-17';
const storedDay = async (date = TODAY) => (await StorageService.getDailyLogs())[date];
/**
 * Does nothing until a log is opened, so the clean-up can run even if opening fails.
 */
let stopFollowing = () => {};

async function openLog(day?: Partial<DailyLog>) {
  // Stored before the log exists, so that its first read finds the record.
  if (day) await StorageService.saveDailyLog({ date: TODAY, ...day });
  const log = new TodayLog();
  stopFollowing = log.followStore();
  // Lets the pending first read finish without moving the clock.
  await jest.advanceTimersByTimeAsync(0);
  return log;
}

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 17, 23, 59) }));
afterEach(() => {
  stopFollowing();
  jest.useRealTimers();
});

// A glass is 250 ml: three glasses make 750 and one more 1000. From 3900 the sum of 4150 is cut to
// 4000, but 4500 is left as it is, not lowered to the limit.
it.each([
  ['water counted in glasses', addGlass, { waterGlasses: 3 }, { waterMl: 1000, waterGlasses: 4 }],
  ['water near the limit', addGlass, { waterMl: 3900 }, { waterMl: 4000, waterGlasses: 16 }],
  ['water that a widget took past it', addGlass, { waterMl: 4500 }, { waterMl: 4500, waterGlasses: 18 }],
  ['half hours of sleep', stepSleep, { sleepHours: 7.5 }, { sleepHours: 8.5 }],
  ['ten hours of sleep', stepSleep, { sleepHours: 10 }, { sleepHours: 6 }],
  [
    'a supplement taken',
    toggleSupplement,
    { physicalSymptoms: ['iron_supplement', 'Acne'] },
    { physicalSymptoms: ['Acne'] },
  ],
])('a tap on a day with %s', async (_, change, before, after) => {
  await (await openLog(before)).change(change);
  expect(await storedDay()).toEqual({ date: TODAY, physicalSymptoms: [], mentalMoods: [], ...after });
});

it('shows quick taps at once, never steps back, and loses neither them nor a write from elsewhere', async () => {
  const log = await openLog({ waterMl: 500 });
  const amounts: unknown[] = [];
  log.subscribe(() => amounts.push(log.shown()?.waterMl));

  // The write from the sheet is queued first, and the taps are made before it is done.
  const saves = [
    StorageService.updateDailyLog(TODAY, (day) => ({ ...day, notes: 'From the sheet' })),
    ...[addGlass, stepSleep, toggleSupplement, addGlass].map((change) => log.change(change)),
  ];
  const tapped = { waterMl: 1000, sleepHours: 1, physicalSymptoms: ['iron_supplement'] };
  expect(log.shown()).toMatchObject(tapped);

  await Promise.all(saves);
  expect(await storedDay()).toMatchObject({ ...tapped, notes: 'From the sheet' });
  expect(log.shown()).toEqual(await storedDay());
  // Four notices for the four taps and one more at the end. A step back would show as a smaller
  // amount after a larger one.
  expect(amounts).toEqual([750, 750, 750, 1000, 1000]);
});

it("after midnight carries nothing of yesterday's record into today's", async () => {
  const yesterday = { waterMl: 1500, sleepHours: 8, physicalSymptoms: ['Cramps'] };
  const log = await openLog(yesterday);
  jest.setSystemTime(new Date(2026, 5, 18, 0, 1));

  const save = log.change(addGlass);
  // One glass, not yesterday's 1500 and another 250.
  expect(log.shown()?.waterMl).toBe(250);
  expect(await save).toEqual({
    date: '2026-06-18',
    waterMl: 250,
    waterGlasses: 1,
    physicalSymptoms: [],
    mentalMoods: [],
  });
  expect(await storedDay()).toMatchObject(yesterday);
});

it('owns the notice of its quiet save, and neither one queued before it nor one after a failure', async () => {
  const log = await openLog();
  const owned: boolean[] = [];
  const unsubscribe = StorageService.subscribe(() => owned.push(log.takeOwnNotice()));

  await Promise.all([StorageService.saveDailyLog({ date: '2026-06-01' }), log.change(addGlass, { isQuiet: true })]);
  failNextWrite();
  await log.change(addGlass, { isQuiet: true });
  StorageService.notifyDataMutation();

  unsubscribe();
  // The foreign save, the quiet one, then the notice sent by hand. The failed write brings no
  // notice and must not leave a claim on the next.
  expect(owned).toEqual([false, true, false]);
});
