// Random lives, told to the app late, out of order and corrected afterwards. However they are told, a cycle counts only
// from a period that no pregnancy has followed.

import { fakeServer } from '@test/fakeServer';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { seededRandom } from '@test/seededRandom';
import { storeRecords } from '@test/storeFaults';
import { addDays, parseDateKey } from '@/base/dates';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import type { AppMode, FlowLevel } from '@/storage/types';
import { switchAppMode } from './switchAppMode';

const LIVES = 150;

type Step = { day: number; act: () => Promise<unknown> };

const dayAt = (day: number) => addDays('2020-01-01', day);

/** What she does on which day, and whether a cycle counts from each of the periods that she logs. */
function lifeOf(seed: number) {
  const random = seededRandom(seed);
  const between = (least: number, most: number) => least + random(most - least + 1);
  const happens = (percent: number) => random(100) < percent;
  const steps: Step[] = [];
  const counts: boolean[] = [];
  const usual = between(24, 50);
  let last = 0;

  const at = (day: number, act: Step['act']) => steps.push({ day, act });
  const choose = (day: number, mode: AppMode) => at(day, () => switchAppMode(mode, 'en'));

  function bleed(day: number, isPeriod = true, flow: FlowLevel = isPeriod ? 'medium' : 'spotting') {
    const id = String(counts.push(isPeriod) - 1);
    const say = (start: number) => () => StorageService.addOrUpdatePeriodLog({ id, startDate: dayAt(start), flow });
    const told = happens(20) ? day + between(2, 300) : day;
    if (told === day || happens(50)) return at(told, say(day));
    at(told, say(day + between(-2, 2)));
    const isLoggedAnew = happens(50);
    return at(told + between(1, 90), async () => {
      if (isLoggedAnew) await StorageService.deletePeriodLog(id);
      await say(day)();
    });
  }

  function havePeriod(day: number) {
    last = day;
    bleed(day);
  }

  const haveNextPeriod = () => havePeriod(last + usual + between(-2, 2));

  function enterByMistake() {
    const isUndoneAtOnce = happens(50);
    const entered = last + between(1, isUndoneAtOnce ? 20 : 10);
    choose(entered, 'mother');
    choose(entered + (isUndoneAtOnce ? between(0, 1) : between(2, 10)), 'period');
  }

  function bePregnant() {
    counts[counts.length - 1] = false;
    const conceived = last + between(10, usual - 14);
    const noticed = Math.max(conceived + 16, last + Math.min(28, usual) + 3) + between(0, 60);
    const pregnancyDueDate = dayAt(conceived + 266);
    if (happens(30)) bleed(conceived + between(6, 12), false);
    choose(noticed, 'mother');
    at(noticed, () => StorageService.updateProfile((stored) => ({ ...stored, pregnancyDueDate })));

    const isBorn = happens(50);
    const end = isBorn ? conceived + 266 + between(-21, 14) : noticed + between(2, 80);
    for (let day = noticed + between(1, 60); day < end - 28; day += between(15, 90)) bleed(day, false, 'light');
    if (happens(30)) bleed(end - 1, false);
    havePeriod(end + (isBorn ? between(50, 200) : between(25, 45)));
    // Many a mother stays in the mode for months, and after a loss her next period may be what reminds her to leave it.
    const reminded = isBorn ? end + between(0, 300) : last + between(0, 20);
    const left = happens(50) ? end : reminded;
    choose(left, 'period');
    while (last < left) haveNextPeriod();
  }

  havePeriod(0);
  for (let chapters = between(2, 9); chapters > 0; chapters--) {
    if (happens(20)) enterByMistake();
    if (happens(35)) bePregnant();
    haveNextPeriod();
  }
  return { usual, counts, steps: steps.sort((a, b) => a.day - b.day) };
}

afterEach(() => jest.useRealTimers());

it('counts cycles only from the periods that no pregnancy has followed, in any life', async () => {
  jest.useFakeTimers();
  fakeServer();
  for (let seed = 1; seed <= LIVES; seed++) {
    const { usual, counts, steps } = lifeOf(seed);
    storeRecords({
      [STORAGE_KEYS.PROFILE]: { ...SAMPLE_PROFILE, avgCycleLength: usual },
      [STORAGE_KEYS.PERIOD_LOGS]: [],
    });
    for (const { day, act } of steps) {
      jest.setSystemTime(parseDateKey(dayAt(day)).setHours(9));
      await act();
    }
    const marked = new Map((await StorageService.getPeriodLogs()).map((one) => [one.id, one.beforePregnancy]));
    expect({ seed, counts: counts.map((_, id) => !marked.get(String(id))) }).toEqual({ seed, counts });
  }
});
