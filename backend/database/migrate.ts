import { StartupError } from '../core/errors';
import type { Context, Subject } from '../core/subject';
import { placeOf } from './open';

/** Runs the migrations that haven't run yet: all of them or, if one fails or the database has seen others, none. */
export function migrate(
  { db, settings }: Pick<Context, 'db' | 'settings'>,
  subjects: Pick<Subject, 'name' | 'migrations'>[],
) {
  return db.transaction(async () => {
    // Servers that start together on one database take turns. Only a script may wait for as long as a migration takes.
    await db.script("SELECT pg_advisory_xact_lock(hashtext('migrations'))");
    await db.run`
      CREATE TABLE IF NOT EXISTS migrations (
        subject text,
        name text,
        applied_at timestamptz NOT NULL DEFAULT now(),
        PRIMARY KEY (subject, name)
      )`;

    const seen = await db.rows<{ subject: string; name: string }>`SELECT subject, name FROM migrations`;
    const unknown = seen.find(
      ({ subject, name }) => !subjects.some((one) => one.name === subject && Object.hasOwn(one.migrations, name)),
    );
    if (unknown) {
      throw new StartupError(
        `The database ${placeOf(settings)} was changed by another version of this server ("${unknown.subject}: ${unknown.name}"). Start that version, or delete the database if you need nothing in it.`,
      );
    }

    for (const subject of subjects) {
      for (const [name, sql] of Object.entries(subject.migrations)) {
        const isNew = await db.first`
          INSERT INTO migrations (subject, name) VALUES (${subject.name}, ${name})
          ON CONFLICT DO NOTHING RETURNING name`;
        if (isNew) await db.script(sql);
      }
    }
  });
}
