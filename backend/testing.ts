import { randomUUID } from 'node:crypto';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { after, type TestContext } from 'node:test';
import type { InjectOptions } from 'fastify';
import { API_PATH } from '@/base/config';
import { MINUTE_MS } from '@/base/dates';
import { copyEmptyDatabase } from '../test/emptyDatabase';
import { createAccountService } from './accounts/service';
import { createSessionService } from './accounts/sessions';
import { createApp } from './app';
import { IN_MEMORY, readSettings } from './core/settings';
import type { Context } from './core/subject';
import type { Database } from './database/database';
import { openDatabase } from './database/open';
import { lastCodeIn } from './mail/lastCode';
import { createMailService } from './mail/service';

type Headers = Record<string, string>;

/** A database for this test file alone: on `TEST_DATABASE_URL` if that is set, else embedded. */
async function openTestDatabase(): Promise<Database> {
  const databaseUrl = process.env.TEST_DATABASE_URL;
  if (!databaseUrl) {
    const dataDir = copyEmptyDatabase();
    const db = await openDatabase({ databaseUrl, dataDir });
    return { ...db, close: () => db.close().finally(() => rmSync(dataDir, { recursive: true })) };
  }
  const admin = await openDatabase({ databaseUrl, dataDir: IN_MEMORY });

  const name = `test_${randomUUID().replaceAll('-', '')}`;
  await admin.script(`CREATE DATABASE ${name}`);
  const url = new URL(databaseUrl);
  url.pathname = name;
  // On a busy machine a backup of 16 MB may need longer than a sound line does.
  url.searchParams.set('query_timeout', `${10 * MINUTE_MS}`);
  const db = await openDatabase({ databaseUrl: url.href, dataDir: IN_MEMORY });
  return {
    ...db,
    async close() {
      await db.close();
      await admin.script(`DROP DATABASE ${name} WITH (FORCE)`);
      await admin.close();
    },
  };
}

// Opening takes seconds and emptying milliseconds, so the tests of a file take turns on one.
let opened: Promise<Database> | undefined;
after(async () => (await opened)?.close());

export type TestServer = Awaited<ReturnType<typeof freshServer>>;
export type TestAccount = Awaited<ReturnType<TestServer['signUp']>>;

/**
 * The whole server on an empty database, called without a socket. Its clock stands still until the
 * test moves it, and request limits are out of the way unless `RATE_LIMIT_FACTOR` is given as "1".
 */
export async function freshServer(environment: Record<string, string> = {}) {
  opened ??= openTestDatabase();
  const db = await opened;
  await db.script('DROP SCHEMA public CASCADE; CREATE SCHEMA public');

  let time = Date.parse('2025-03-10T09:00:00Z');
  const logged: string[] = [];
  const record = (line: string) => logged.push(line);
  const context: Context = {
    db,
    settings: readSettings({ NODE_ENV: 'test', RATE_LIMIT_FACTOR: '1000', ...environment }),
    now: () => new Date(time),
    log: { info: record, error: record },
  };
  const app = await createApp(context);
  const { lettersTo } = createMailService(context);

  /** Calls the API as the app does. A 500 fails the test with what the server logged. */
  function caller(token?: string, remoteAddress?: string) {
    async function call(method: InjectOptions['method'], path: string, body?: object, more?: Headers) {
      const reply = await app.inject({
        method,
        url: API_PATH + path,
        remoteAddress,
        payload: body && JSON.stringify(body),
        headers: {
          'content-type': 'application/json',
          ...(token && { authorization: `Bearer ${token}` }),
          ...more,
        },
      });
      if (reply.statusCode === 500) throw new Error(logged.at(-1));
      return { status: reply.statusCode, headers: reply.headers, body: reply.json() };
    }
    return {
      get: (path: string) => call('GET', path),
      post: (path: string, body?: object, headers?: Headers) => call('POST', path, body, headers),
      delete: (path: string) => call('DELETE', path),
    };
  }

  return {
    /** `get`, `post` and `delete` of someone who isn't signed in. */
    ...caller(),
    withToken: caller,
    /** Somebody else who isn't signed in, on a network of his own. */
    stranger: (number = 1) => caller(undefined, `10.0.${number % 256}.1`),
    app,
    db,
    context,
    logged,
    lettersTo,
    lastCode: async (address: string) => lastCodeIn(await lettersTo(address)),

    /** A signed-in account, "Asha" at asha@example.com, with `get`, `post` and `delete` of its own. */
    async signUp(name: string, email = `${name.toLowerCase()}@example.com`) {
      const id = await createAccountService(context).create(email, { name });
      const { token, account } = await createSessionService(context).start(id);
      return { ...account, token, ...caller(token) };
    },

    setTime(moment: string) {
      time = Date.parse(moment);
    },

    passMinutes(minutes: number) {
      time += minutes * MINUTE_MS;
    },
  };
}

/** A folder with these files, which is gone after the test. */
export function scratchFolder(t: TestContext, files: Record<string, string> = {}): string {
  const folder = mkdtempSync(join(tmpdir(), 'miravel-'));
  t.after(() => rmSync(folder, { recursive: true, force: true }));
  for (const [name, content] of Object.entries(files)) {
    mkdirSync(dirname(join(folder, name)), { recursive: true });
    writeFileSync(join(folder, name), content);
  }
  return folder;
}
