// The real server on its bad days, with 1 GB of heap and a PostgreSQL of its own: how it answers the crowd, and
// everybody else meanwhile.
import { spawnSync } from 'node:child_process';
import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { Agent, request } from 'node:http';
import { setTimeout as sleep } from 'node:timers/promises';
import { openDatabaseGate } from '@test/databaseGate';
import { type LiveServer, startLiveServer } from '@test/liveServer';
import { ascending } from '@/base/numbers';
import { createAccount } from '../../e2e/support/accounts';
import { main } from '../lib/run';

const API = '/api/v1';
/**
 * Serves twice: as the number of phones in the first scene, and as the limit of sockets in the
 * shared agent.
 */
const CONNECTIONS = 500;
const LONGEST_WAIT_MS = 60_000;
const MEGABYTE = 2 ** 20;

type Question = {
  path: string;
  token?: string;
  body?: Buffer;
  /** The body's last byte waits for this. */
  heldUntil?: Promise<unknown>;
  /** Leaves the reply unread for so long. */
  unreadMs?: number;
};
/**
 * `at` is the clock time of asking and `ms` the wait from then on. `status` holds the HTTP code as
 * text, an error code or message, or 'broken off'.
 */
type Answer = { at: number; ms: number; status: string };
/**
 * The crowd of a single account uses the first token, everybody else the last, so a huge backup
 * pushed by that crowd isn't what the others fetch.
 */
type Scene = { server: LiveServer; tokens: string[]; database: Awaited<ReturnType<typeof openDatabaseGate>> };

const agent = new Agent({ keepAlive: true, maxSockets: CONNECTIONS });

/** Never rejects: a broken connection is an answer too. */
function ask({ server }: Scene, { path, token, body, heldUntil, unreadMs = 0 }: Question): Promise<Answer> {
  const at = Date.now();
  return new Promise((resolve) => {
    // A promise settles once, so if an error and a close both arrive, the first of them gives the
    // status and the time.
    const end = (status: string) => resolve({ at, ms: Date.now() - at, status });
    // A held or unread question gets an agent of its own, because it would otherwise occupy a
    // socket of the shared one for seconds. Fifty-eight such questions therefore open 58
    // connections.
    const call = request(server.url + path, {
      agent: heldUntil || unreadMs ? new Agent({ keepAlive: true }) : agent,
      method: body ? 'POST' : 'GET',
      headers: {
        'If-Match': '*',
        ...(token && { Authorization: `Bearer ${token}` }),
        ...(body && { 'Content-Type': 'application/json', 'Content-Length': body.length }),
      },
    });
    // Measures silence on the socket, not the length of the whole call. Destroying the call with
    // this error brings it to the handler below, which has no code to report and so records 'no
    // answer'.
    call.setTimeout(LONGEST_WAIT_MS, () => call.destroy(new Error('no answer')));
    call.on('error', (error: NodeJS.ErrnoException) => end(error.code ?? error.message));
    call.on('response', (reply) => {
      // A reply without a reader stays paused, so the server can't get rid of a large body until
      // resume. Resuming also throws the data away, and without it the close that ends the
      // question might not come.
      setTimeout(() => reply.resume(), unreadMs);
      // `complete` is false when the connection ended before the whole body arrived, so a 200 that
      // was cut short doesn't count as one. The unread time is part of `ms`.
      reply.on('close', () => end(reply.complete ? String(reply.statusCode) : 'broken off'));
    });
    if (!body || !heldUntil) return call.end(body);
    // Content-Length has announced the full size, so the server goes on waiting for the one byte
    // that is kept back.
    call.write(body.subarray(0, -1));
    heldUntil.then(() => call.end(body.subarray(-1)));
  });
}

/**
 * Runs `make` for all indexes in one go. With an async `make` the calls are therefore all under
 * way before the first has finished.
 */
const times = <T>(count: number, make: (index: number) => T) =>
  Array.from({ length: count }, (_, index) => make(index));

const json = (fields: object) => Buffer.from(JSON.stringify(fields));
/**
 * `bytes` counts the blob alone; the other fields and the punctuation add 74 bytes.
 */
const backup = (bytes: number) =>
  json({ encrypted_vault_blob: 'A'.repeat(bytes), initialization_vector: 'iv', key_salt: 'salt' });
const SMALL_BACKUP = backup(100_000);
/**
 * The blob has 16,777,216 − 200 = 16,777,016 bytes. With the 74 around it the body comes to
 * 16,777,090, just under 16 MiB. It is built once and shared, so 58 pushes don't need 58 copies
 * here.
 */
const LARGEST_BACKUP = backup(16 * MEGABYTE - 200);

const everydayQuestions = (token?: string): Question[] => [
  { path: '/' },
  { path: `${API}/auth/me`, token },
  { path: `${API}/notifications`, token },
  { path: `${API}/leaderboard`, token },
  { path: `${API}/sync/vault/push`, token, body: SMALL_BACKUP },
  { path: `${API}/sync/vault/pull`, token },
];

/** Each gives the crowd's answers. */
const SCENES: Record<string, (scene: Scene) => Promise<Answer[]>> = {
  async [`${CONNECTIONS} phones at once`](scene) {
    // Looked at between questions, not during one: a question asked just before the end is still
    // waited for, so the scene can outlast its ten seconds.
    const end = Date.now() + 10_000;
    const phones = times(CONNECTIONS, async (index) => {
      // With 20 accounts, 500 phones make 25 to an account.
      const questions = everydayQuestions(scene.tokens[index % scene.tokens.length]);
      const answers: Answer[] = [];
      // Starting at the phone's index spreads the load: phone 0 begins with '/', phone 1 with the
      // account, and phone 6 with '/' again. A phone waits for one answer before its next
      // question.
      for (let turn = index; Date.now() < end; turn++) {
        answers.push(await ask(scene, questions[turn % questions.length] as Question));
      }
      return answers;
    });
    return (await Promise.all(phones)).flat();
  },

  '58 backups of 16 MB, held back and then sent together': (scene) => {
    // One timer for all: the requests have 15 s to deliver everything but their last byte, then
    // all are completed in the same moment.
    const heldUntil = sleep(15_000);
    const push = { path: `${API}/sync/vault/push`, token: scene.tokens[0], body: LARGEST_BACKUP, heldUntil };
    return Promise.all(times(58, () => ask(scene, push)));
  },

  async '58 backups of 16 MB fetched and left unread'(scene) {
    const token = scene.tokens[0];
    // Awaited first, so that the fetches below find the large backup and not the small one that
    // `play` has stored.
    await ask(scene, { path: `${API}/sync/vault/push`, token, body: LARGEST_BACKUP });
    return Promise.all(times(58, () => ask(scene, { path: `${API}/sync/vault/pull`, token, unreadMs: 8000 })));
  },

  '100 wrong logins at once': (scene) => {
    const body = (index: number) => json({ email: `stranger${index}@example.com`, password: 'a guess' });
    return Promise.all(times(100, (index) => ask(scene, { path: `${API}/auth/login`, body: body(index) })));
  },

  async 'a database that is silent for 15 s, and the 30 s after that'({ database }) {
    // There is no crowd here, only the everyday questions that `play` keeps asking. The empty list
    // makes it leave out the crowd's row.
    database.fallSilent();
    await sleep(15_000);
    database.speak();
    await sleep(30_000);
    return [];
  },
};

/** Asks on, ten times a second, whether or not there are answers. */
async function everybodyElse(scene: Scene, isOver: () => boolean): Promise<Answer[]> {
  const questions = everydayQuestions(scene.tokens.at(-1));
  const answers: Promise<Answer>[] = [];
  for (let turn = 0; !isOver(); turn++) {
    // Not awaited, so a slow server gets no relief: questions pile up as they would from people
    // who know nothing of each other. The promises can wait in the list because `ask` doesn't
    // reject.
    answers.push(ask(scene, questions[turn % questions.length] as Question));
    await sleep(100);
  }
  return Promise.all(answers);
}

/**
 * Needs at least one answer, since the smallest of an empty list is Infinity.
 */
function figuresOf(answers: Answer[]) {
  const start = Math.min(...answers.map(({ at }) => at));
  const end = Math.max(...answers.map(({ at, ms }) => at + ms));
  const counts = new Map<string, number>();
  for (const { status } of answers) counts.set(status, (counts.get(status) ?? 0) + 1);
  // Whatever isn't a 200 counts as a failure, broken connections included. Without any, the figure
  // stays undefined.
  const lastFailure = answers.filter(({ status }) => status !== '200').at(-1);
  // The rate runs from the first question to the last answer: 300 answers over 30 s make 10 a
  // second. For the slowest tenth of 300, index 270 of the sorted times is taken, the quickest of
  // the slowest thirty.
  return {
    'a second': Math.round((answers.length / (end - start)) * 1000),
    'slowest tenth (ms)': ascending(answers.map(({ ms }) => ms))[Math.floor(answers.length * 0.9)],
    'last failure after (s)': lastFailure && Math.round((lastFailure.at + lastFailure.ms - start) / 1000),
    answers: [...counts].map(([status, count]) => `${count} × ${status}`).join(', '),
  };
}

/** Linux alone tells it. */
function peakMegabytes(pid: number | undefined) {
  try {
    // VmHWM is the peak of resident memory in kB, so 524288 becomes 512. If the entry is absent,
    // Number(undefined) gives NaN.
    return Math.round(Number(/VmHWM:\s+(\d+)/.exec(readFileSync(`/proc/${pid}/status`, 'utf8'))?.[1]) / 1024);
  } catch {
    return Number.NaN;
  }
}

/**
 * Starts a new server for every scene, so the peak of memory belongs to that scene alone.
 */
async function play(name: string, databaseUrl: string) {
  const database = await openDatabaseGate(databaseUrl);
  // The server reaches the database through the gate, which is how a scene can silence it.
  const env = { DATABASE_URL: database.url, NODE_OPTIONS: '--max-old-space-size=1024', FULL_HASHES: '1' };
  const server = await startLiveServer({ env });
  try {
    // Random addresses, since several scenes share one database and a fixed address would be taken
    // by the second.
    const accounts = times(20, () => createAccount(server, 'Asha', `${randomUUID()}@example.com`));
    const scene = { server, database, tokens: (await Promise.all(accounts)).map(({ token }) => token) };
    const push = { path: `${API}/sync/vault/push`, body: SMALL_BACKUP };
    // Gives each account a backup before the clock starts, so that the everyday fetch has
    // something to bring.
    await Promise.all(scene.tokens.map((token) => ask(scene, { ...push, token })));
    let isOver = false;
    // Starts before the crowd and reads `isOver` anew at each turn. Setting it below ends the
    // asking.
    const others = everybodyElse(scene, () => isOver);
    const crowd = await SCENES[name]?.(scene);
    isOver = true;

    // Read while the server still runs, because its entry under /proc goes when the process does.
    console.log(`\n${name}: the server took up to ${peakMegabytes(server.process().pid)} MB`);
    console.table({
      ...(crowd?.length && { 'the crowd': figuresOf(crowd) }),
      'everybody else': figuresOf(await others),
    });
  } finally {
    await server.stop();
    database.close();
  }
}

main(async () => {
  const databaseUrl = process.env.TEST_DATABASE_URL;
  // Without a database the script starts itself again through withPostgres.mjs, handing on its own
  // path and arguments, and takes over the exit code. A child ended by a signal has a null status,
  // which becomes 1.
  if (!databaseUrl) {
    const command = ['scripts/withPostgres.mjs', process.execPath, '--import', 'tsx', ...process.argv.slice(1)];
    process.exitCode = spawnSync(process.execPath, command, { stdio: 'inherit' }).status ?? 1;
    return;
  }
  // Any part of a name chooses scenes: 'backups' plays two of them, and no argument plays them
  // all.
  const wanted = Object.keys(SCENES).filter((name) => name.includes(process.argv[2] ?? ''));
  for (const name of wanted) await play(name, databaseUrl);
  process.exit();
});
