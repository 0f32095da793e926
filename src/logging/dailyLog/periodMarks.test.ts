import { SAMPLE_PROFILE } from '@test/sampleData';
import { isBleeding } from '@/storage/pregnancy';
import { StorageService } from '@/storage/storageService';
import type { PeriodLog } from '@/storage/types';
import { type PeriodMark, togglePeriodMark } from './periodMarks';

const MAY = { id: '1', startDate: '2026-05-08', endDate: '2026-05-12' };
const ONGOING = { id: '2', startDate: '2026-06-14' };
const AHEAD = { id: '3', startDate: '2026-06-20' };
const id = expect.any(String);
const AGREED = { id, flow: 'medium', isNoPeriod: false } as const;

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 17, 9) }));
afterEach(() => jest.useRealTimers());

it.each<[PeriodMark, string, PeriodLog[], string, PeriodLog[]]>([
  ['start', '2026-04-10', [MAY], 'recorded', [{ id, startDate: '2026-04-10', flow: 'medium' }, MAY]],
  ['start', '2026-05-31', [ONGOING], 'recorded', [{ id, startDate: '2026-05-31', flow: 'medium' }, ONGOING]],
  ['end', '2026-05-12', [MAY], 'cleared', [{ id: '1', startDate: '2026-05-08' }]],
  ['end', '2026-06-17', [MAY, ONGOING], 'recorded', [MAY, { ...ONGOING, endDate: '2026-06-17' }]],
])('the %s mark on %s, among %j, is %s', async (mark, day, before, done, after) => {
  await StorageService.savePeriodLogs(before);
  expect(await togglePeriodMark(mark, day, null)).toEqual({ done });
  expect(await StorageService.getPeriodLogs()).toEqual(after);
});

it.each<[PeriodMark, string, PeriodLog[], RegExp]>([
  ['start', '2026-06-18', [MAY], /future/],
  ['start', '2026-05-10', [MAY], /overlaps/],
  ['end', '2026-06-18', [ONGOING], /future/],
  ['end', '2026-06-28', [ONGOING], /future/],
  ['end', '2026-06-01', [ONGOING], /start of this period first/],
  ['end', '2026-05-22', [MAY], /start of this period first/],
  ['end', '2026-06-17', [{ id: '1', startDate: '2026-05-20' }], /start of this period first/],
])('the %s mark on %s, among %j, is refused: %s', async (mark, day, before, reason) => {
  await StorageService.savePeriodLogs(before);
  expect((await togglePeriodMark(mark, day, null)).refusal?.en).toMatch(reason);
  expect(await StorageService.getPeriodLogs()).toEqual(before);
});

it.each<[PeriodMark, string, PeriodLog, string, PeriodLog[]]>([
  ['start', '2026-05-08', MAY, 'delete', []],
  ['start', '2026-06-14', ONGOING, 'delete', []],
  ['start', '2026-06-20', AHEAD, 'delete', []], // stored before such a start was refused
  ['start', '2026-05-13', MAY, 'second', [MAY, { ...AGREED, startDate: '2026-05-13' }]],
  ['start', '2026-06-16', ONGOING, 'second', [ONGOING, { ...AGREED, startDate: '2026-06-16' }]],
  ['start', '2026-06-04', ONGOING, 'second', [{ ...AGREED, startDate: '2026-06-04' }, ONGOING]],
  ['end', '2026-05-14', MAY, 'moveEnd', [{ ...MAY, endDate: '2026-05-14' }]],
])('the %s mark on %s, beside %j, waits for her yes to "%s"', async (mark, day, period, kind, after) => {
  await StorageService.savePeriodLogs([period]);
  const { question } = await togglePeriodMark(mark, day, null);
  expect([question?.kind, await StorageService.getPeriodLogs()]).toEqual([kind, [period]]);
  await togglePeriodMark(mark, day, null, question);
  expect(await StorageService.getPeriodLogs()).toEqual(after);
});

it.each([
  ['on the day after a loss', '2026-06-15', 'bleeding', true],
  ['the same, to which she says yes,', '2026-06-15', 'bleeding', undefined],
  ['on a day before that pregnancy', '2026-05-31', undefined, true],
])('asks %s whether it is a period', async (_, day, kind, isNoPeriod) => {
  await StorageService.savePeriodLogs([{ id: '1', startDate: '2026-04-20' }]);
  await StorageService.saveProfile({ ...SAMPLE_PROFILE, pregnancies: [{ from: '2026-06-01', until: '2026-06-14' }] });
  const { question } = await togglePeriodMark('start', day, null);
  expect(question?.kind).toBe(kind);
  await togglePeriodMark('start', day, 'heavy', question, isNoPeriod);
  const stored = { flow: 'heavy', isNoPeriod: Boolean(isNoPeriod) };
  if (kind) expect(await StorageService.getPeriodLogs()).toMatchObject([{}, stored]);
});

it('takes a spotting for her period by her yes beside other bleeding too', async () => {
  await StorageService.savePeriodLogs([{ id: '1', startDate: '2026-06-05', isNoPeriod: true }]);
  await StorageService.saveProfile({ ...SAMPLE_PROFILE, pregnancies: [{ from: '2026-05-10', until: '2026-06-17' }] });
  const { question } = await togglePeriodMark('start', '2026-06-16', 'spotting');
  await togglePeriodMark('start', '2026-06-16', 'spotting', question);
  expect((await StorageService.getPeriodLogs()).map(isBleeding)).toEqual([true, false]);
});

it('starts no period by her yes to deleting one that has gone meanwhile', async () => {
  await togglePeriodMark('start', MAY.startDate, null, { kind: 'delete', period: MAY, day: MAY.startDate });
  expect(await StorageService.getPeriodLogs()).toEqual([]);
});
