import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { PGlite, type Transaction, types } from '@electric-sql/pglite';
import { ignoreFailure } from '@/base/failures';
import { sum } from '@/base/numbers';
import { errorCode } from '../core/errors';
import { IN_MEMORY } from '../core/settings';
import type { Connection, Engine } from './database';

const TIDY_AFTER_BYTES = 20 * 2 ** 20;
/** Roughly what a small write leaves behind. */
const ROW_BYTES = 500;

function isRunning(pid: number): boolean {
  try {
    return pid > 0 && pid !== process.pid && process.kill(pid, 0);
  } catch (error) {
    return errorCode(error) === 'EPERM';
  }
}

/** PGlite doesn't notice a second server in its folder, and the two would ruin the files. */
function lockFolder(folder: string): () => void {
  const lock = path.join(folder, 'server.pid');
  mkdirSync(folder, { recursive: true, mode: 0o700 });
  try {
    writeFileSync(lock, String(process.pid), { flag: 'wx' });
  } catch (error) {
    if (errorCode(error) !== 'EEXIST') throw error;
    const holder = Number(readFileSync(lock, 'utf8'));
    if (isRunning(holder)) throw new Error(`another server (process ${holder}) is using it`);
    writeFileSync(lock, String(process.pid));
  }
  return () => rmSync(lock, { force: true });
}

/** PGlite has no autovacuum: left alone, it would keep every replaced row, and its whole log. */
function tidyUpNowAndThen(pglite: PGlite) {
  let writtenBytes = 0;
  let tidying: Promise<unknown> = Promise.resolve();
  return {
    finished: () => tidying,
    count(statement: string, values: unknown[]) {
      if (!/\b(INSERT|UPDATE|DELETE)\b/.test(statement)) return;
      writtenBytes += ROW_BYTES + sum(values.map((value) => (typeof value === 'string' ? value.length : 0)));
      if (writtenBytes < TIDY_AFTER_BYTES) return;
      writtenBytes = 0;
      // Each waits its turn on the one connection, and so runs outside any transaction.
      tidying = tidying
        .then(() => pglite.exec('VACUUM'))
        .then(() => pglite.exec('CHECKPOINT'))
        .catch(ignoreFailure);
    },
  };
}

export async function openEmbedded(dataDir: string): Promise<Engine> {
  const isOnDisk = dataDir !== IN_MEMORY;
  const unlock = isOnDisk ? lockFolder(dataDir) : undefined;
  const pglite = await PGlite.create({
    dataDir: isOnDisk ? path.resolve(dataDir, 'postgres') : undefined,
    parsers: { [types.DATE]: String },
  });
  const upkeep = tidyUpNowAndThen(pglite);

  const connectionTo = (target: Pick<Transaction, 'query' | 'exec'>): Connection => ({
    async query<Row>(text: string, values: unknown[]) {
      const { rows } = await target.query<Row>(text, values);
      upkeep.count(text, values);
      return rows;
    },
    script: async (text) => void (await target.exec(text)),
  });

  return {
    ...connectionTo(pglite),
    transaction: (work) => pglite.transaction((opened) => work(connectionTo(opened))),
    close: () =>
      upkeep
        .finished()
        .then(() => pglite.close())
        .finally(unlock),
  };
}
