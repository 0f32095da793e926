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

  'schedule deliveries': `
    ALTER TABLE outbox
      ADD tries integer NOT NULL DEFAULT 0, ADD next_try_at timestamptz, ADD expires_at timestamptz;
    UPDATE outbox SET
      next_try_at = created_at,
      expires_at = created_at + CASE WHEN body LIKE 'Your code is %' THEN interval '10 minutes' ELSE interval '1 day' END;
    ALTER TABLE outbox ALTER next_try_at SET NOT NULL, ALTER expires_at SET NOT NULL;`,

  'name the letters that can be withdrawn': `
    ALTER TABLE outbox ADD kind text;
    UPDATE outbox SET kind = CASE
      WHEN body LIKE 'Your code is %' THEN 'code'
      WHEN subject LIKE 'You are invited %' THEN 'invitation'
      WHEN subject LIKE 'An update from your partner %' THEN 'summary' END;`,

  'count invitations as codes are counted': `
    ALTER TABLE codes_sent RENAME TO letters_counted;
    ALTER TABLE letters_counted RENAME email_hash TO kind_hash;
    ALTER TABLE letters_counted RENAME sent_at TO counted_at;`,
};
