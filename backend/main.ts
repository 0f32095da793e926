import type { FastifyInstance } from 'fastify';
import { createApp } from './app';
import { errorCode, errorMessage, StartupError } from './core/errors';
import { readSettings, type Settings, warningsOf } from './core/settings';
import { openDatabase } from './database/open';

/** How long requests under way may take to finish once the server is told to stop. */
const GRACE_MS = 5000;

async function listen(app: FastifyInstance, { host, port }: Settings): Promise<number> {
  try {
    return Number(new URL(await app.listen({ host, port })).port || port);
  } catch (error) {
    throw new StartupError(
      errorCode(error) === 'EADDRINUSE'
        ? `Port ${port} is in use. Choose another with PORT, for example PORT=${port + 1}.`
        : `Cannot listen on HOST ${host} and PORT ${port}: ${errorMessage(error)}.`,
    );
  }
}

/** "disconnect" comes when a parent that holds a channel to us has ended, however it did. */
function stopRequest(): Promise<unknown> {
  return new Promise((resolve) => {
    for (const event of ['SIGINT', 'SIGTERM', 'disconnect']) process.on(event, resolve);
  });
}

async function serve() {
  const settings = readSettings(process.env);
  const stopped = stopRequest();
  const db = await openDatabase(settings);
  try {
    const app = await createApp({ db, settings, now: () => new Date(), log: console });
    const port = await listen(app, settings);
    for (const warning of warningsOf(settings)) console.warn(`Warning: ${warning}`);
    console.info(`Miravel is open at http://localhost:${port}`);

    await stopped;
    setTimeout(() => app.server.closeAllConnections(), GRACE_MS);
    await app.close();
  } finally {
    await db.close();
  }
}

serve().then(
  () => process.exit(0),
  (error) => {
    console.error(error instanceof StartupError ? error.message : error);
    process.exit(1);
  },
);
