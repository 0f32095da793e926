import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { PGlite, type Transaction, types } from '@electric-sql/pglite';
import { errorCode } from '../core/errors';
import { IN_MEMORY } from '../core/settings';
import type { Connection, Engine } from './database';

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

function connectionTo(target: Pick<Transaction, 'query' | 'exec'>): Connection {
  return {
    query: async <Row>(text: string, values: unknown[]) => (await target.query<Row>(text, values)).rows,
    script: async (text) => void (await target.exec(text)),
  };
}

export async function openEmbedded(dataDir: string): Promise<Engine> {
  const isOnDisk = dataDir !== IN_MEMORY;
  const unlock = isOnDisk ? lockFolder(dataDir) : undefined;
  const pglite = await PGlite.create({
    dataDir: isOnDisk ? path.resolve(dataDir, 'postgres') : undefined,
    parsers: { [types.DATE]: String },
  });
  return {
    ...connectionTo(pglite),
    transaction: (work) => pglite.transaction((opened) => work(connectionTo(opened))),
    close: () => pglite.close().finally(unlock),
  };
}
