import type { FastifyInstance } from 'fastify';
import type { Database } from '../database/database';
import type { Settings } from './settings';

/** All that a service may know of the world around it. */
export type Context = {
  db: Database;
  settings: Settings;
  /** The clock. Ask it instead of `Date` or SQL's `now()`, so that a test can move time. */
  now: () => Date;
  log: Pick<Console, 'info' | 'error'>;
};

/** One folder of the server: its tables and its endpoints. */
export type Subject = {
  name: string;
  /** SQL by name, run once each and in this order. Never change a released one: add the next. */
  migrations: Record<string, string>;
  /** Adds the endpoints, with paths below `/api/v1`. */
  routes: (api: FastifyInstance, context: Context) => void;
};
