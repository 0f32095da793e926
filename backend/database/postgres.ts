import { Pool, type PoolClient, types } from 'pg';
import { ignoreFailure } from '@/base/failures';
import type { Connection, Engine } from './database';

types.setTypeParser(types.builtins.INT8, Number);
types.setTypeParser(types.builtins.DATE, String);

function connectionTo(target: Pool | PoolClient): Connection {
  return {
    query: async (text, values) => (await target.query(text, values)).rows,
    script: async (text) => void (await target.query(text)),
  };
}

export async function openPostgres(url: string): Promise<Engine> {
  const pool = new Pool({ connectionString: url, connectionTimeoutMillis: 10_000 });
  // A broken connection fails its statement and is replaced. Unheard, it would end the process.
  pool.on('error', ignoreFailure).on('connect', (client) => client.on('error', ignoreFailure));
  await pool.query('SELECT 1');

  return {
    ...connectionTo(pool),
    async transaction(work) {
      const client = await pool.connect();
      try {
        await client.query('BEGIN');
        const result = await work(connectionTo(client));
        await client.query('COMMIT');
        return result;
      } catch (error) {
        await client.query('ROLLBACK').catch(ignoreFailure);
        throw error;
      } finally {
        client.release();
      }
    },
    close: () => pool.end(),
  };
}
