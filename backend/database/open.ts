import { errorMessage, StartupError } from '../core/errors';
import type { Settings } from '../core/settings';
import { createDatabase, type Database } from './database';
import { openEmbedded } from './embedded';
import { openPostgres } from './postgres';

type Place = Pick<Settings, 'databaseUrl' | 'dataDir'>;

export async function openDatabase({ databaseUrl, dataDir }: Place): Promise<Database> {
  try {
    return createDatabase(await (databaseUrl ? openPostgres(databaseUrl) : openEmbedded(dataDir)));
  } catch (error) {
    const place = databaseUrl ? 'at DATABASE_URL' : `in DATA_DIR (${dataDir})`;
    throw new StartupError(`The database ${place} could not be opened: ${errorMessage(error)}.`);
  }
}
