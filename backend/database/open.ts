/*
 * Picks the engine by whether `databaseUrl` is set and wraps either kind in the same `Database`. A
 * failure becomes a `StartupError` that names the setting to look at, but doesn't add the address,
 * which may hold a password.
 */
import { errorMessage, StartupError } from '../core/errors';
import type { Settings } from '../core/settings';
import { createDatabase, type Database } from './database';
import { openEmbedded } from './embedded';
import { openPostgres } from './postgres';

type Place = Pick<Settings, 'databaseUrl' | 'dataDir'>;

/** How a message to the operator names the database. */
export const placeOf = ({ databaseUrl, dataDir }: Place) =>
  databaseUrl ? 'at DATABASE_URL' : `in DATA_DIR (${dataDir})`;

export async function openDatabase(place: Place): Promise<Database> {
  const { databaseUrl, dataDir } = place;
  try {
    // Awaited inside the `try`, so that a rejected opening reaches the `catch`.
    return createDatabase(await (databaseUrl ? openPostgres(databaseUrl) : openEmbedded(dataDir)));
  } catch (error) {
    throw new StartupError(`The database ${placeOf(place)} could not be opened: ${errorMessage(error)}.`);
  }
}
