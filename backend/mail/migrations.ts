export const migrations = {
  'create the outbox': `
    CREATE TABLE outbox (
      id integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY,
      account_id integer REFERENCES accounts ON DELETE CASCADE,
      -- Names the letters that can be withdrawn.
      kind text,
      sender text NOT NULL,
      recipient text NOT NULL,
      subject text NOT NULL,
      body text NOT NULL,
      created_at timestamptz NOT NULL,
      tries integer NOT NULL DEFAULT 0,
      next_try_at timestamptz NOT NULL,
      expires_at timestamptz NOT NULL
    );
    CREATE INDEX ON outbox (recipient);
    CREATE INDEX ON outbox (account_id);

    CREATE TABLE letters_counted (kind_hash text NOT NULL, counted_at timestamptz NOT NULL);
    CREATE INDEX ON letters_counted (kind_hash);
    CREATE INDEX ON letters_counted (counted_at);`,
};
