// Three phones log, correct and sync in a random order. SYNC_SOAK=1 tries forty more seeds.

import { type LiveServer, startLiveServer } from '@test/liveServer';
import { meddleWithNext, type Phone, realFetch } from '@test/phones';
import { seededRandom } from '@test/seededRandom';
import {
  beforeReplyTo,
  lostConnection,
  PULL_PATH,
  PUSH_PATH,
  phonesOf,
  recordsOn,
  sync,
  withFailingWrites,
} from '@test/syncedPhones';
import { addDays } from '@/base/dates';

const STEPS = 120;
const SEEDS = Array.from({ length: process.env.SYNC_SOAK ? 42 : 2 }, (_, index) => 7919 * (index + 1));
const DAYS = ['2024-01-01', '2024-01-02', '2024-01-03', '2024-01-04'];

let server: LiveServer;
const { backedUpPhone, restoredPhone } = phonesOf(() => server);

beforeAll(async () => {
  server = await startLiveServer();
}, 90_000);

afterAll(() => server.stop());

/** Every record of the phone under a name that corrections don't change. A period may stand twice. */
async function namedRecordsOn(phone: Phone) {
  const { periodLogs, notes, dailyLogs, profile } = await recordsOn(phone);
  const named: Record<string, unknown[]> = { nickname: [profile?.nickname] };
  const add = (name = '', record: unknown) => Object.assign(named, { [name]: [...(named[name] ?? []), record] });
  for (const period of periodLogs) add(period.notes, period);
  for (const note of notes) add(note.title, note);
  for (const day of Object.values(dailyLogs)) {
    add(day.date, day);
    for (const symptom of day.physicalSymptoms ?? []) add(symptom, true);
  }
  return named;
}

/** She, with her memory of what she has entered. Each entry bears a number of its own, so no two are alike. */
function createUser(pick: <T>(choices: T[]) => T | undefined) {
  const kept = new Set<string>();
  const latest = new Map<string, unknown>();
  /** Changed on a phone that didn't have its latest form: the merge has to choose. */
  const contested = new Set<string>();
  let count = 0;

  async function touch(phone: Phone, name: string, change: () => Promise<unknown>) {
    const seen = (await namedRecordsOn(phone))[name];
    if (latest.has(name) && JSON.stringify(seen) !== JSON.stringify(latest.get(name))) contested.add(name);
    await change();
    latest.set(name, (await namedRecordsOn(phone))[name]);
  }

  function keep(kind: string) {
    kept.add(`${kind} ${count}`);
    return `${kind} ${count}`;
  }

  async function enter(phone: Phone) {
    const store = phone.StorageService;
    const { periodLogs, notes } = await recordsOn(phone);
    const period = pick(periodLogs.filter(({ notes: name }) => name));
    const note = pick(notes);
    const date = pick(DAYS) ?? '';
    const startDate = addDays('2020-01-01', ++count);

    const changeSymptoms = (change: (symptoms: string[]) => string[]) =>
      touch(phone, date, () =>
        store.updateDailyLog(date, (day) => ({
          ...day,
          physicalSymptoms: change(day.physicalSymptoms ?? []),
          weightKg: count,
        })),
      );
    function remove(name: string, change: () => Promise<unknown>) {
      kept.delete(name);
      return touch(phone, name, change);
    }

    await pick<() => unknown>([
      (name = keep('period')) =>
        touch(phone, name, () => store.addOrUpdatePeriodLog({ id: name, startDate, notes: name })),
      () => period && touch(phone, period.notes ?? '', () => store.addOrUpdatePeriodLog({ ...period, startDate })),
      () => period && remove(period.notes ?? '', () => store.deletePeriodLog(period.id)),
      (name = keep('note')) => touch(phone, name, () => store.saveEncryptedNote(name, name, 'secret')),
      () => note && touch(phone, note.title, () => store.updateEncryptedNote(note.id, note.title, startDate, 'secret')),
      () => note && remove(note.title, () => store.deleteEncryptedNote(note.id)),
      () => changeSymptoms((symptoms) => [...symptoms, keep('symptom')]),
      () =>
        changeSymptoms(([oldest = '', ...rest]) => {
          kept.delete(oldest);
          return rest;
        }),
      () => touch(phone, 'nickname', () => store.updateProfile((profile) => ({ ...profile, nickname: startDate }))),
    ])?.();
  }

  return { enter, kept, uncontested: () => [...latest].filter(([name]) => !contested.has(name)) };
}

describe.each([
  ['sound stores', false],
  ['failing writes', true],
])('with lost replies, restarts and %s', (_stores, doWritesFail) => {
  it.each(SEEDS)(
    'three phones end in agreement, and nothing is lost (seed %i)',
    async (seed) => {
      const random = seededRandom(seed + Number(doWritesFail));
      const pick = <T>(choices: T[]) => choices[random(choices.length || 1)];
      const user = createUser(pick);
      const { phone: first, email } = await backedUpPhone();
      const phones = [first, await restoredPhone(email), await restoredPhone(email)];

      const mishaps: ((phone: Phone) => unknown)[] = [
        () => {},
        () => meddleWithNext(PUSH_PATH, (send) => send().then(lostConnection)),
        () => meddleWithNext(pick([PUSH_PATH, PULL_PATH]) ?? '', lostConnection),
        () => beforeReplyTo(PULL_PATH, async () => meddleWithNext(PUSH_PATH, (send) => send().then(lostConnection))),
        (phone) => beforeReplyTo(pick([PUSH_PATH, PULL_PATH]) ?? '', () => user.enter(phone)),
      ];

      async function trySync(phone: Phone) {
        const { upload, restoreOnEmailLogin, isRestoreOwed } = phone.CloudSyncService;
        const start = random(4) === 0 || (await isRestoreOwed()) ? () => restoreOnEmailLogin() : () => upload(true);
        if (doWritesFail && random(2) === 0) {
          // One write fails, or all from there on, as when the app is killed.
          let writesLeft = random(14);
          const isKilled = random(2) === 0;
          await withFailingWrites<unknown>(phone, () => (isKilled ? writesLeft-- <= 0 : writesLeft-- === 0), start);
        } else {
          pick(mishaps)?.(phone);
          await start();
          globalThis.fetch = realFetch;
        }
      }

      for (let step = 0; step < STEPS; step++) {
        const index = random(phones.length);
        const phone = phones[index] ?? first;
        const roll = random(30);
        if (roll === 0) phones[index] = phone.restart();
        else await (roll < 12 ? trySync(phone) : user.enter(phone));
      }
      for (const phone of phones) await phone.CloudSyncService.restoreOnEmailLogin();
      await sync(...phones);

      const [records, ...others] = await Promise.all(phones.map(recordsOn));
      expect(others).toEqual([records, records]);
      const named = await namedRecordsOn(first);
      expect([...user.kept].filter((name) => !named[name])).toEqual([]);
      if (!doWritesFail) expect(user.uncontested().map(([name]) => [name, named[name]])).toEqual(user.uncontested());
    },
    180_000,
  );
});
