import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { setImmediate as pause } from 'node:timers/promises';
import { PGlite, type Transaction, types } from '@electric-sql/pglite';
import { ignoreFailure } from '@/base/failures';
import { sum } from '@/base/numbers';
import { createTaskQueue } from '@/base/taskQueue';
import { errorCode, serverBusy } from '../core/errors';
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

/** What PostgreSQL says as it gives up, for example when the disk is full. PGlite would then never answer again. */
const isLastWord = (error: unknown) => error instanceof Error && 'severity' in error && error.severity === 'PANIC';

export async function openEmbedded(dataDir: string): Promise<Engine> {
  const isOnDisk = dataDir !== IN_MEMORY;
  const unlock = isOnDisk ? lockFolder(dataDir) : undefined;
  const start = () =>
    PGlite.create({
      dataDir: isOnDisk ? path.resolve(dataDir, 'postgres') : undefined,
      parsers: { [types.DATE]: String },
    });
  const inTurn = createTaskQueue();
  let running: PGlite | undefined = await start();
  let writtenBytes = 0;

  /** Has the one connection to itself, and leaves a sound one to the next. */
  const withPglite = <Result>(work: (pglite: PGlite) => Promise<Result>): Promise<Result> =>
    inTurn(async () => {
      // PGlite itself never pauses: no other request would come in meanwhile, and nobody be seen to hang up.
      await pause();
      running ??= await start().catch((error) => {
        throw serverBusy(error);
      });
      try {
        return await work(running);
      } catch (error) {
        if (isLastWord(error)) {
          await running.close().catch(ignoreFailure);
          running = undefined;
        }
        throw error;
      }
    });

  /** PGlite has no autovacuum: left alone, it would keep every replaced row, and its whole log. */
  function tidyUpNowAndThen(statement: string, values: unknown[]) {
    if (!/\b(INSERT|UPDATE|DELETE)\b/.test(statement)) return;
    writtenBytes += ROW_BYTES + sum(values.map((value) => (typeof value === 'string' ? value.length : 0)));
    if (writtenBytes < TIDY_AFTER_BYTES) return;
    writtenBytes = 0;
    withPglite(async (pglite) => {
      await pglite.exec('VACUUM');
      await pglite.exec('CHECKPOINT');
    }).catch(ignoreFailure);
  }

  const connectionTo = (target: Pick<Transaction, 'query' | 'exec'>): Connection => ({
    async query<Row>(text: string, values: unknown[]) {
      const { rows } = await target.query<Row>(text, values);
      tidyUpNowAndThen(text, values);
      return rows;
    },
    script: async (text) => void (await target.exec(text)),
  });

  return {
    query: (text, values) => withPglite((pglite) => connectionTo(pglite).query(text, values)),
    script: (text) => withPglite((pglite) => connectionTo(pglite).script(text)),
    transaction: (work) => withPglite((pglite) => pglite.transaction((opened) => work(connectionTo(opened)))),
    close: () => inTurn(() => running?.close()).finally(unlock),
  };
}
