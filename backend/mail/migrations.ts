export const migrations = {
  'create outbox': `
    CREATE TABLE outbox (
      id integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY,
      account_id integer REFERENCES accounts ON DELETE CASCADE,
      sender text NOT NULL,
      recipient text NOT NULL,
      subject text NOT NULL,
      body text NOT NULL,
      created_at timestamptz NOT NULL
    );
    CREATE INDEX ON outbox (recipient);
    CREATE INDEX ON outbox (account_id);`,
};
