/*
 * Plays SQLite on top of a Map of keys and texts. Each statement is recognised by how its SQL
 * begins, and its result goes back in the shape that the ExpoSQLite module expects. The records
 * live on the device and so outlast the process, while the copy needed for a rollback belongs to
 * this set of answers.
 */
import type { Answers } from '../bridge';
import type { Device } from './device';

/**
 * The script's own statement object, which carries the SQL from preparing to running and then the
 * rows not yet fetched.
 */
type Statement = { sql: string; rows: unknown[][] };

/** SQLite for the few statements of the app's key-value store; any other one fails. */
export function databaseAnswers(device: Device): Answers {
  let beforeTransaction: Map<string, string> | undefined;
  // Puts the copy taken at BEGIN in place of the changed Map. With no transaction open it changes
  // nothing.
  device.endTransaction = () => {
    device.records = beforeTransaction ?? device.records;
    beforeTransaction = undefined;
  };

  function execute(sql: string, [key = '', value = '']: string[]): { rows?: unknown[][]; changes?: number } {
    // Read anew for each statement, because a rollback replaces the whole Map.
    const { records } = device;
    // Must come before the next test, which would also match the setting of a version.
    if (/^(CREATE TABLE IF NOT EXISTS|PRAGMA user_version =|VACUUM)/.test(sql)) return {};
    if (/^PRAGMA user_version/.test(sql)) return { rows: [[1]] };
    if (/^SELECT value .* key = \?/.test(sql)) return { rows: records.has(key) ? [[records.get(key)]] : [] };
    if (/^SELECT key FROM storage;/.test(sql)) return { rows: [...records.keys()].map((name) => [name]) };
    if (/^DELETE .* key = \?/.test(sql)) return { changes: Number(records.delete(key)) };
    if (/^BEGIN/.test(sql)) beforeTransaction = new Map(records);
    else if (/^COMMIT/.test(sql)) beforeTransaction = undefined;
    else if (/^ROLLBACK/.test(sql)) device.endTransaction();
    else if (/^INSERT/.test(sql)) {
      // Thrown before the record is set, so the old value stays.
      if (device.isDiskFull) throw new Error('Error code 13: database or disk is full');
      records.set(key, value);
      return { changes: 1 };
    } else throw new Error(`This phone's database doesn't know "${sql}"`);
    return {};
  }

  const answers: Answers = {
    'ExpoSQLite.NativeDatabase.execAsync': (_database: object, sql: string) => void execute(sql, []),
    'ExpoSQLite.NativeDatabase.prepareAsync'(_database: object, statement: Statement, sql: string) {
      statement.sql = sql;
    },
    'ExpoSQLite.NativeStatement.runAsync'(statement: Statement, _database: object, values: Record<string, string>) {
      const { rows = [], changes = 0 } = execute(statement.sql, Object.values(values));
      // The first row travels with the result and the rest wait: of rows a, b and c, b and c are
      // left for the later calls.
      statement.rows = rows.slice(1);
      return { lastInsertRowId: 0, changes, firstRowValues: rows[0] ?? [] };
    },
    'ExpoSQLite.NativeStatement.stepAsync': (statement: Statement) => statement.rows.shift() ?? null,
    'ExpoSQLite.NativeStatement.getAllAsync': (statement: Statement) => statement.rows.splice(0),
    'ExpoSQLite.NativeStatement.getColumnNamesAsync': ({ sql }: Statement) => [
      /^(?:SELECT|PRAGMA) (\w+)/.exec(sql)?.[1] ?? '',
    ],
  };
  // Each answer also gets its synchronous name, so `runAsync` and `runSync` share one function.
  const atOnce = Object.entries(answers).map(([name, answer]) => [name.replace(/Async$/, 'Sync'), answer]);
  return {
    'ExpoSQLite.defaultDatabaseDirectory': '/data/user/0/app/files/SQLite',
    ...answers,
    ...Object.fromEntries(atOnce),
  };
}
