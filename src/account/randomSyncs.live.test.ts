// Three phones log, correct, change locks and mode, import files, sign out and sync in a random order, some of them
// with wrong clocks.
// SYNC_SOAK=1 tries forty more seeds.

import { setClockError } from '@test/clock';
import { type LiveServer, startLiveServer } from '@test/liveServer';
import { meddleWithNext, type Phone as PlainPhone, realFetch } from '@test/phones';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { seededRandom } from '@test/seededRandom';
import {
  beforeReplyTo,
  changeProfile,
  lostConnection,
  PULL_PATH,
  PUSH_PATH,
  phonesOf,
  recordsOn,
  sync,
  withFailingWrites,
} from '@test/syncedPhones';
import { addDays, DAY_MS, HOUR_MS } from '@/base/dates';
import type { DayEdits } from '@/logging/shared/dayForm';
import { emptyDailyLog } from '@/storage/dailyLogs';
import { dayWithPeriod } from '@/storage/firstDay';
import type { FlowLevel } from '@/storage/types';

const ROUNDS = 5;
const STEPS_PER_ROUND = 30;
const SEEDS = Array.from({ length: process.env.SYNC_SOAK ? 42 : 2 }, (_, index) => 7919 * (index + 1));
const DAYS = ['2024-01-01', '2024-01-02', '2024-01-03', '2024-01-04'];
const FIRST_RUN_PROFILE = { ...SAMPLE_PROFILE, pregnancyDueDate: '2023-01-01' };
const PROFILE_FACTS = ['nickname', 'mode'];
const FIRST_PERIOD = 'the first period';
/** Ended here and moved beyond that day there, a period would become two. */
const LATER_YEAR = '2030-01-01';
const CLOCK_ERRORS = [0, -3 * DAY_MS, 2 * HOUR_MS];

let server: LiveServer;
const loadSaveDay = (): typeof import('@/logging/shared/saveDay') => require('@/logging/shared/saveDay');
const { backedUpPhone, restoredPhone } = phonesOf(() => server, loadSaveDay);
type Phone = PlainPhone<ReturnType<typeof loadSaveDay>>;

beforeAll(async () => {
  server = await startLiveServer();
});

afterAll(() => server.stop());

/** All that she can see and change by itself: "<record>: <field>", under a record's name that no correction changes. */
async function factsOn(phone: Phone) {
  const { periodLogs, notes, dailyLogs, profile } = await recordsOn(phone);
  const facts: Record<string, unknown[]> = {
    nickname: [profile?.nickname],
    mode: [profile?.appMode, profile?.isPregnancyMode, profile?.pregnancyDueDate],
  };
  function add(record: string, fields: object) {
    for (const [field, value] of Object.entries({ isThere: true, ...fields })) {
      const name = `${record}: ${field}`;
      // A period may stand twice.
      if (value !== undefined) facts[name] = [...(facts[name] ?? []), value];
    }
  }
  for (const { notes, startDate, endDate } of periodLogs) {
    add(notes?.startsWith('period') ? notes : FIRST_PERIOD, { startDate, endDate });
  }
  for (const { id: _, title, ...note } of notes) add(title, note);
  for (const date of DAYS) {
    const firstOf = periodLogs.find(({ startDate }) => startDate === date);
    const { physicalSymptoms = [], ...day } = dayWithPeriod(dailyLogs[date] ?? emptyDailyLog(date), firstOf);
    add(date, { ...day, physicalSymptoms });
    for (const symptom of physicalSymptoms) add(symptom, {});
  }
  return facts;
}

/** She, with her memory of what she has entered. Each entry bears a number of its own, so no two are alike. */
function createUser(pick: <T>(choices: T[]) => T | undefined) {
  const kept = new Set<string>();
  const latest = new Map<string, unknown>();
  const lastPhones = new Map<string, Phone['values']>();
  /** Changed on a phone that didn't have its latest form: the merge has to choose. */
  const contested = new Set<string>();
  /** The last that she set or removed, on whichever phone. */
  const secrets: { pinHash?: string; passwordHash?: string; securityAnswerHash?: string } = {};
  let count = 0;

  const recordOf = (fact: string) => fact.split(':')[0] ?? '';

  async function touch(phone: Phone, change: () => Promise<unknown>) {
    const before = await factsOn(phone);
    await change();
    const after = await factsOn(phone);
    for (const fact of Object.keys({ ...Object.fromEntries(latest), ...before, ...after })) {
      const [seen, entered] = [before[fact], after[fact]].map((value) => JSON.stringify(value));
      const isThere = `${recordOf(fact)}: isThere`;
      if (seen === entered && Boolean(before[isThere]) === Boolean(after[isThere])) continue;
      // An emptied field looks as it did before it was filled.
      const mayBeOlder = !/\d/.test(seen ?? '') && (lastPhones.get(fact) ?? phone.values) !== phone.values;
      const wasDeleted = before[isThere] && !latest.get(isThere);
      if (contested.has(fact) || mayBeOlder || wasDeleted || seen !== JSON.stringify(latest.get(fact))) {
        contested.add(fact);
        // It may come back whole, or stand twice.
        if (wasDeleted || !after[isThere] || fact.endsWith('startDate')) contested.add(recordOf(fact));
      }
      latest.set(fact, after[fact]);
      lastPhones.set(fact, phone.values);
    }
  }

  async function changeSecret({ StorageService: store }: Phone, name: keyof typeof secrets, secret?: string) {
    const held = { ...(await store.getSecuritySettings()), pinHash: (await store.getAppLock()).pinHash };
    if (!secret && !held.pinHash) return;
    if (held[name] !== secrets[name]) contested.add(name);
    secrets[name] = secret;
    await (name === 'pinHash'
      ? store.updateAppLock((lock) => ({ ...lock, enabled: Boolean(secret), pinHash: secret }))
      : store.updateSecuritySettings((settings) => ({ ...settings, [name]: secret })));
  }

  function freshMode() {
    const appMode = pick(['period', 'mother'] as const);
    return { appMode, isPregnancyMode: appMode === 'mother', pregnancyDueDate: addDays('2024-01-01', ++count) };
  }

  /** The file's records are old; its profile bears numbers of its own too. */
  async function importFile(phone: Phone, file: string) {
    const { data, ...rest } = JSON.parse(file);
    const profile = { ...data.profile, ...freshMode(), nickname: `file ${count}` };
    const text = JSON.stringify({ ...rest, data: { ...data, profile } });
    await touch(phone, () => phone.StorageService.importBackup(text));
  }

  /** All phones agree again, as this one shows them. */
  async function startRound(phone: Phone) {
    contested.clear();
    latest.clear();
    lastPhones.clear();
    for (const [fact, value] of Object.entries(await factsOn(phone))) latest.set(fact, value);
  }

  function keep(kind: string) {
    kept.add(`${kind} ${count}`);
    return `${kind} ${count}`;
  }

  async function enter(phone: Phone) {
    // The clock names notes and orders secrets, and nobody uses two phones within one millisecond.
    await new Promise((resolve) => setTimeout(resolve, 3));
    const store = phone.StorageService;
    const { periodLogs, notes, dailyLogs } = await recordsOn(phone);
    const period = pick(periodLogs.filter(({ notes: name }) => name?.startsWith('period')));
    const note = pick(notes);
    const date = pick(DAYS) ?? '';
    const startDate = addDays('2020-01-01', ++count);

    const editDay = (edits: DayEdits) => touch(phone, () => phone.saveDay(date, edits));
    const seen = dayWithPeriod(
      dailyLogs[date] ?? emptyDailyLog(date),
      periodLogs.find((one) => one.startDate === date),
    );
    function mark(label: string | undefined, isOn: boolean) {
      if (!label) return;
      if (!isOn) kept.delete(label);
      return editDay({ symptomMarks: [{ label, isOn }] });
    }
    function remove(name: string, change: () => Promise<unknown>) {
      kept.delete(name);
      return touch(phone, change);
    }

    await pick<() => unknown>([
      (name = keep('period')) => touch(phone, () => store.addOrUpdatePeriodLog({ id: name, startDate, notes: name })),
      () => period && touch(phone, () => store.addOrUpdatePeriodLog({ ...period, startDate })),
      () =>
        period && touch(phone, () => store.addOrUpdatePeriodLog({ ...period, endDate: addDays(LATER_YEAR, count) })),
      () => period && remove(period.notes ?? '', () => store.deletePeriodLog(period.id)),
      (name = keep('note')) => touch(phone, () => store.saveEncryptedNote(name, name, 'secret')),
      () => note && touch(phone, () => store.updateEncryptedNote(note.id, note.title, startDate, 'secret')),
      () => note && touch(phone, () => store.togglePinEncryptedNote(note.id)),
      () => note && remove(note.title, () => store.deleteEncryptedNote(note.id)),
      () => mark(keep('symptom'), true),
      () => mark(seen.physicalSymptoms?.[0], false),
      () => editDay({ addedMl: 250 }),
      () => editDay({ addedMl: 500 }),
      () => editDay({ weight: pick([String(count), '']) }),
      () => editDay({ sleep: pick([String(count / 1000), '']) }),
      () => editDay({ flow: pick([`flow ${count}` as FlowLevel, null]) }),
      () => editDay({ note: { seen: seen.notes ?? '', typed: pick([`words ${startDate}`, '']) ?? '' } }),
      () => touch(phone, () => changeProfile(phone, { nickname: startDate })),
      () => touch(phone, () => changeProfile(phone, freshMode())),
      () => changeSecret(phone, 'pinHash', pick([startDate, startDate, undefined])),
      () => changeSecret(phone, pick(['passwordHash', 'securityAnswerHash'] as const) ?? 'passwordHash', startDate),
    ])?.();
  }

  // Symptoms are one list, and a union of two brings removed ones back.
  const uncontested = () =>
    [...latest].filter(
      ([fact]) => !contested.has(fact) && !contested.has(recordOf(fact)) && !fact.startsWith('symptom'),
    );
  return { enter, importFile, startRound, kept, secrets, contested, uncontested };
}

type Troubles = { doWritesFail?: boolean; doesSheStartOver?: boolean; areClocksWrong?: boolean };

afterEach(() => setClockError(0));

describe.each<[string, Troubles]>([
  ['sound stores', {}],
  ['failing writes', { doWritesFail: true }],
  ['imports and sign-outs', { doesSheStartOver: true }],
  ['all of these', { doWritesFail: true, doesSheStartOver: true }],
  ['wrong clocks too', { doWritesFail: true, doesSheStartOver: true, areClocksWrong: true }],
])('with lost replies, restarts and %s', (troubles, { doWritesFail, doesSheStartOver, areClocksWrong }: Troubles) => {
  it.each(SEEDS)('three phones end in agreement, and nothing is lost (seed %i)', async (seed) => {
    const random = seededRandom(seed + troubles.length + Number(Boolean(doWritesFail)));
    const pick = <T>(choices: T[]) => choices[random(choices.length || 1)];
    const user = createUser(pick);
    const { phone: first, email } = await backedUpPhone();
    const phones = [first, await restoredPhone(email), await restoredPhone(email)];
    const files: string[] = [];

    function take(index: number) {
      if (areClocksWrong) setClockError(CLOCK_ERRORS[index] ?? 0);
      return phones[index] ?? first;
    }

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
        let writesLeft = random(18);
        const isKilled = random(2) === 0;
        await withFailingWrites<unknown>(phone, () => (isKilled ? writesLeft-- <= 0 : writesLeft-- === 0), start);
      } else {
        pick(mishaps)?.(phone);
        await start();
        globalThis.fetch = realFetch;
      }
    }

    /** Both ways drop what only this phone holds, so she syncs first. */
    async function startOver(phone: Phone) {
      if ((await phone.CloudSyncService.upload(true)).status !== 'uploaded') return;
      if (random(2) === 0) return user.importFile(phone, pick(files) ?? '');
      await phone.apiService.logout();
      await phone.StorageService.saveProfile(FIRST_RUN_PROFILE);
      await phone.signIn(email);
      await trySync(phone);
    }

    async function expectAgreement() {
      for (const index of phones.keys()) await take(index).CloudSyncService.restoreOnEmailLogin();
      for (const index of [...phones.keys(), ...phones.keys()]) await sync(take(index));
      const [records, ...others] = await Promise.all(phones.map(recordsOn));
      expect(others).toEqual([records, records]);
      const { pinHash } = records?.appLock ?? {};
      const { passwordHash, securityAnswerHash } = records?.security ?? {};
      const secrets = { pinHash, passwordHash, securityAnswerHash };
      // Of two that were set on phones out of step, wrong clocks can't tell the later.
      for (const name of ['pinHash', 'passwordHash', 'securityAnswerHash'] as const) {
        if (areClocksWrong && user.contested.has(name)) user.secrets[name] = secrets[name];
      }
      expect(secrets).toEqual(user.secrets);

      const facts = await factsOn(first);
      expect([...user.kept].filter((name) => !facts[`${name}: isThere`])).toEqual([]);
      // A union brings deleted records back, but undoes no change of the profile or of a note's text.
      const mayUnite = doWritesFail || doesSheStartOver;
      const isLasting = (fact: string, value: unknown) =>
        PROFILE_FACTS.includes(fact) || (/^note.*: encrypted/.test(fact) && value !== undefined);
      const certain = user.uncontested().filter(([fact, value]) => !mayUnite || isLasting(fact, value));
      expect(certain.map(([fact]) => [fact, facts[fact]])).toEqual(certain);
    }

    for (let round = 0; round < ROUNDS; round++) {
      await user.startRound(first);
      files.push(await first.StorageService.exportBackup());
      for (let step = 0; step < STEPS_PER_ROUND; step++) {
        const index = random(phones.length);
        const phone = take(index);
        const roll = random(30);
        if (roll === 0) phones[index] = phone.restart();
        else if (roll < 3 && doesSheStartOver) await startOver(phone);
        else await (roll < 13 ? trySync(phone) : user.enter(phone));
      }
      await expectAgreement();
    }
  });
});
