import { SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { addDays } from '@/base/dates';
import { StorageService } from '@/storage/storageService';
import type { DailyLog, PeriodLog } from '@/storage/types';
import { PartnerService } from './partnerService';
import { selfSyncHash } from './payload';

const TODAY = '2025-03-10';

beforeEach(() => jest.useFakeTimers({ now: new Date(2025, 2, 10, 23, 30) }));
afterEach(() => jest.useRealTimers());

const logToday = (log: Partial<DailyLog>) => StorageService.saveDailyLog({ date: TODAY, ...log });
const build = (language?: string) => PartnerService.buildCurrentCyclePayload(language);

it('leaves out what an empty phone lacks, except the pregnancy fields, which are null', async () => {
  const sent = JSON.parse(JSON.stringify(await build()));
  expect(sent).toMatchObject({ recentPeriodLogs: [], currentTrimester: null, gestationWeek: null, dueDate: null });
  for (const field of ['lastPeriodStartDate', 'lastPeriodEndDate', 'trackerName', 'moodToday', 'symptomsToday']) {
    expect(sent).not.toHaveProperty(field);
  }
});

it('shares a symptom once, and no supplement as one', async () => {
  await logToday({ physicalSymptoms: ['iron_supplement', 'थकान', 'Fatigue'] });
  expect((await build()).symptomsToday).toEqual(['थकान']);
});

it('shares only the dates of the last eight periods, and is fertile until the window’s last midnight', async () => {
  const periods = samplePeriods(addDays(TODAY, -14), 11).map((period) => ({ ...period, notes: 'private' }));
  await StorageService.updatePeriodLogs(() => periods);
  const payload = await build();
  expect(payload.recentPeriodLogs).toEqual(periods.slice(3).map(({ startDate, endDate }) => ({ startDate, endDate })));
  expect(payload).toMatchObject({ isFertile: true, fertilityWindow: { end: TODAY } });
});

it('shares no bleeding of a loss as a period', async () => {
  const [loss, next] = samplePeriods(addDays(TODAY, -14), 2);
  await StorageService.updatePeriodLogs(() => [{ ...loss, isNoPeriod: true } as PeriodLog, next as PeriodLog]);
  expect((await build()).recentPeriodLogs).toEqual([{ startDate: next?.startDate, endDate: next?.endDate }]);
});

it('hashes alike within a day and differently on the next', async () => {
  const hash = selfSyncHash(await build());
  jest.advanceTimersByTime(5000);
  expect(selfSyncHash(await build())).toBe(hash);
  jest.advanceTimersByTime(3_600_000);
  expect(selfSyncHash(await build())).not.toBe(hash);
  expect(selfSyncHash({ lastUpdated: 'now' })).toBe(String(123 * 31 + 125));
});

it.each([
  [addDays(TODAY, 300), 1, 1],
  [addDays(TODAY, 190), 13, 1],
  [addDays(TODAY, 189), 14, 2],
  [addDays(TODAY, 91), 28, 3],
  [addDays(TODAY, -20), 41, 3],
  ['2025-02-30', null, null],
])('a pregnancy due on %s is in week %s, trimester %s', async (dueDate, gestationWeek, currentTrimester) => {
  await StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: 'mother', pregnancyDueDate: dueDate });
  await logToday({ physicalSymptoms: ['Cramps'] });
  const partnerTip = expect.stringMatching(/milestone\.$/);
  expect(await build()).toMatchObject({ dueDate, gestationWeek, currentTrimester, partnerTip });
});

it.each([
  ['en', ['Migraine', 'Cramps'], /\) Cramps logged[^.]*\.$/, false],
  ['hi', ['Migraine'], /\) सिरदर्द दर्ज[^।]*।$/, false],
  ['en', ['Acne'], /\) Feeling emotionally[^.]*\.$/, true],
])('in %s with %j the tip ends in %s, also without symptoms: %s', async (language, physicalSymptoms, remark, stays) => {
  await StorageService.updatePeriodLogs(() => samplePeriods(TODAY, 3));
  const plainTip = (await build(language)).partnerTip;
  await logToday({ physicalSymptoms, mentalMoods: ['Calm', 'Anxious'] });
  const shared_payload = await build(language);
  const tipWith = (permissions: object) => PartnerService.extractPayload({ shared_payload, permissions })?.partnerTip;

  expect(tipWith({})).toMatch(remark);
  expect(tipWith({ share_symptoms: false })).toBe(stays ? tipWith({}) : plainTip);
});
