import type { Subject } from '../core/subject';
import type { Database } from './database';

/** Runs the migrations that haven't run yet: all of them or, if one fails, none. */
export function migrate(db: Database, subjects: Pick<Subject, 'name' | 'migrations'>[]) {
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
