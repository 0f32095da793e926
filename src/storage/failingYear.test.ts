import { fakeStores } from '@test/device/stores';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { seededRandom } from '@test/seededRandom';
import { STORE_FAILURE } from '@test/storeFaults';
import { addDays } from '@/base/dates';
import { keyValueStore } from '@/platform/keyValueStore';
import { StorageService } from './storageService';

// A year of overlapping actions. Each day is played once for every store call it makes, with that call failing,
// and what the store holds afterwards is compared with a model that knows only what the callers were told.

type State = { name?: string; periods: Record<string, string>; water: Record<string, number> };
type Step = (state: State) => State;
/** One step for each record written. A refused action may have made its first steps, but never all. */
type Action = { run: () => Promise<unknown>; steps: Step[] };

const EMPTY: State = { name: undefined, periods: {}, water: {} };

function replacement(date: string, run: (records: object) => Promise<boolean>): Action {
  const records = {
    profile: { ...SAMPLE_PROFILE, name: date },
    periodLogs: [{ id: '0', startDate: date }],
    dailyLogs: { [date]: { date, waterMl: 1 } },
  };
  return {
    run: () => run(records),
    steps: [
      (state) => ({ ...state, name: date }),
      (state) => ({ ...state, periods: { 0: date } }),
      (state) => ({ ...state, water: { [date]: 1 } }),
    ],
  };
}

function randomAction(date: string, random: (below: number) => number): Action {
  const [roll, id] = [random(30), String(random(4))];
  if (roll === 0) return { run: () => StorageService.clearAllData(), steps: [() => EMPTY] };
  if (roll === 1) return replacement(date, StorageService.restoreFullVaultBundle);
  if (roll === 2) {
    return replacement(date, (data) => StorageService.importBackup(JSON.stringify({ appName: 'ZididevOved', data })));
  }
  if (roll < 6) {
    return {
      run: () => StorageService.updateProfile((profile) => ({ ...profile, name: profile.name + id })),
      steps: [(state) => ({ ...state, name: state.name && state.name + id })],
    };
  }
  if (roll < 10) {
    return {
      run: () => StorageService.deletePeriodLog(id),
      steps: [({ periods: { [id]: _deleted, ...periods }, ...state }) => ({ ...state, periods })],
    };
  }
  if (roll < 17) {
    return {
      run: () => StorageService.addOrUpdatePeriodLog({ id, startDate: date }),
      steps: [(state) => ({ ...state, periods: { ...state.periods, [id]: date } })],
    };
  }
  return {
    run: () => StorageService.updateDailyLog(date, (day) => ({ ...day, waterMl: (day.waterMl ?? 0) + 250 })),
    steps: [(state) => ({ ...state, water: { ...state.water, [date]: (state.water[date] ?? 0) + 250 } })],
  };
}

async function storedState(): Promise<State> {
  const [periods, days] = [await StorageService.getPeriodLogs(), await StorageService.getDailyLogs()];
  return {
    name: (await StorageService.getProfile())?.name,
    periods: Object.fromEntries(periods.map(({ id, startDate }) => [id, startDate])),
    water: Object.fromEntries(Object.values(days).map(({ date, waterMl }) => [date, waterMl ?? 0])),
  };
}

function possibleAfter(state: State, { steps }: Action, isConfirmed: boolean): State[] {
  const after = (count: number) => steps.slice(0, count).reduce((reached, step) => step(reached), state);
  return isConfirmed ? [after(steps.length)] : steps.map((_step, count) => after(count));
}

/** Plays the actions at once with the chosen calls failing, and gives the number of calls made. */
async function play(actions: Action[], fails: (call: number) => boolean): Promise<number> {
  let possible = [await storedState()];
  const working = { ...keyValueStore };
  let calls = 0;
  for (const [name, call] of Object.entries(working)) {
    const failing = (...args: unknown[]) =>
      fails(calls++) ? Promise.reject(STORE_FAILURE) : Reflect.apply(call, working, args);
    Object.assign(keyValueStore, { [name]: failing });
  }
  const results = await Promise.allSettled(actions.map(({ run }) => run()));
  Object.assign(keyValueStore, working);

  actions.forEach((action, index) => {
    const result = results[index];
    const isConfirmed = result?.status === 'fulfilled' && result.value !== false;
    possible = possible.flatMap((state) => possibleAfter(state, action, isConfirmed));
  });
  expect(possible).toContainEqual(await storedState());
  return calls;
}

it('holds what was confirmed and nothing that was refused, whichever store calls fail', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const random = seededRandom(2024);
  for (let day = 0; day < 365; day++) {
    const actions = Array.from({ length: 1 + random(4) }, () => randomAction(addDays('2024-01-01', day), random));
    const morning = [...fakeStores.values];
    const replay = (fails: (call: number) => boolean) => {
      fakeStores.values.clear();
      for (const [key, text] of morning) fakeStores.values.set(key, text);
      return play(actions, fails);
    };
    const calls = await replay(() => false);
    for (let failing = 0; failing < calls; failing++) await replay((call) => call === failing);
    await replay(() => random(3) === 0);
  }
});
