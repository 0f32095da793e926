import { StorageService } from '@/storage/storageService';
import type { PeriodLog } from '@/storage/types';
import { type PeriodMark, togglePeriodMark } from './periodMarks';

const MAY = { id: '1', startDate: '2026-05-08', endDate: '2026-05-12' };
const ONGOING = { id: '2', startDate: '2026-06-14' };
const AHEAD = { id: '3', startDate: '2026-06-20' };
const id = expect.any(String);

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 17, 9) }));
afterEach(() => jest.useRealTimers());

it.each<[PeriodMark, string, PeriodLog[], string, PeriodLog[]]>([
  ['start', '2026-04-10', [MAY], 'recorded', [{ id, startDate: '2026-04-10', flow: 'medium' }, MAY]],
  ['start', '2026-05-08', [MAY, ONGOING], 'cleared', [ONGOING]],
  ['start', '2026-06-18', [MAY], 'refused', [MAY]],
  ['start', '2026-06-20', [AHEAD], 'cleared', []],
  ['end', '2026-05-12', [MAY], 'cleared', [{ id: '1', startDate: '2026-05-08' }]],
  ['end', '2026-06-10', [MAY, ONGOING], 'recorded', [{ ...MAY, endDate: '2026-06-10' }, ONGOING]],
  ['end', '2026-06-18', [MAY, ONGOING], 'recorded', [MAY, { ...ONGOING, endDate: '2026-06-18' }]],
  ['end', '2026-06-10', [ONGOING], 'recorded', [{ id, startDate: '2026-06-10', endDate: '2026-06-10' }, ONGOING]],
  ['end', '2026-06-18', [], 'refused', []],
])('the %s mark on %s, among %j, is %s', async (mark, day, before, outcome, after) => {
  await StorageService.savePeriodLogs(before);
  expect(await togglePeriodMark(mark, day, null)).toBe(outcome);
  expect(await StorageService.getPeriodLogs()).toEqual(after);
});
