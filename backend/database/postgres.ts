import { setTimeout as sleep } from 'node:timers/promises';
import { Pool, type PoolClient, types } from 'pg';
import { HOUR_MS } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { serverBusy } from '../core/errors';
import type { Connection, Engine } from './database';

types.setTypeParser(types.builtins.INT8, Number);
types.setTypeParser(types.builtins.DATE, String);

/** A line that a failover or a lost route has cut stays open and silent. Nothing else tells us. */
const SILENCE_LIMIT_MS = 10_000;
const GOODBYE_MS = 2000;

/** `pg` knows this option, but its types don't. */
const within = (query_timeout: number, text: string) => ({ text, query_timeout });

function connectionTo(client: PoolClient): Connection {
  return {
    query: async (text, values) => (await client.query(text, values)).rows,
    // A migration of a large table takes its time.
    script: async (text) => void (await client.query(within(HOUR_MS, text))),
  };
}

export async function openPostgres(url: string): Promise<Engine> {
  const pool = new Pool({
    connectionString: url,
    connectionTimeoutMillis: SILENCE_LIMIT_MS,
    query_timeout: SILENCE_LIMIT_MS,
    keepAlive: true,
  });
  // A broken connection fails its statement and is replaced. Unheard, it would end the process.
  pool.on('error', ignoreFailure).on('connect', (client) => client.on('error', ignoreFailure));
  await pool.query('SELECT 1');

  async function withConnection<Result>(work: (connection: Connection) => Promise<Result>): Promise<Result> {
    const client = await pool.connect().catch((error) => {
      throw serverBusy(error);
    });
    try {
      const result = await work(connectionTo(client));
      client.release();
      return result;
    } catch (error) {
      // Outside a transaction it does nothing, and still shows whether anybody answers.
      const isBroken = await client.query(within(GOODBYE_MS, 'ROLLBACK')).then(
        () => false,
        () => true,
      );
      client.release(isBroken);
      throw error;
    }
  }

  return {
    query: (text, values) => withConnection((connection) => connection.query(text, values)),
    script: (text) => withConnection((connection) => connection.script(text)),
    transaction: (work) =>
      withConnection(async (connection) => {
        await connection.query('BEGIN', []);
        const result = await work(connection);
        await connection.query('COMMIT', []);
        return result;
      }),
    // A silent line would never say goodbye.
    close: () => Promise.race([pool.end(), sleep(GOODBYE_MS, undefined, { ref: false })]),
  };
}
