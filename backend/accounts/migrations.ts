export const migrations = {
  'create accounts, codes and sessions': `
    CREATE TABLE accounts (
      id integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY,
      email text NOT NULL UNIQUE CHECK (email = lower(email)),
      name text NOT NULL,
      password_hash text NOT NULL,
      vault_secret text NOT NULL,
      created_at timestamptz NOT NULL
    );

    -- The last code sent to an address. Until its code is entered, a registration lives only here.
    CREATE TABLE account_codes (
      email text PRIMARY KEY,
      account_id integer UNIQUE REFERENCES accounts ON DELETE CASCADE,
      registration jsonb,
      code_hash text NOT NULL,
      tries_left integer NOT NULL,
      expires_at timestamptz NOT NULL,
      CHECK ((account_id IS NULL) <> (registration IS NULL))
    );
    CREATE INDEX ON account_codes (expires_at);

    CREATE TABLE sessions (
      token_hash text PRIMARY KEY,
      account_id integer NOT NULL REFERENCES accounts ON DELETE CASCADE,
      created_at timestamptz NOT NULL
    );
    CREATE INDEX ON sessions (account_id);`,

  'count the codes sent, and keep no password before its code': `
    -- By the address's hash: a count outlives its account by a day.
    CREATE TABLE codes_sent (email_hash text NOT NULL, sent_at timestamptz NOT NULL);
    CREATE INDEX ON codes_sent (email_hash);
    CREATE INDEX ON codes_sent (sent_at);

    UPDATE account_codes SET registration = registration - 'passwordHash';`,

  'give each code tries of its own': `
    ALTER TABLE account_codes
      DROP CONSTRAINT account_codes_pkey, DROP CONSTRAINT account_codes_account_id_key,
      ADD id integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY,
      ADD asked_by text NOT NULL DEFAULT '', ADD tries_left_to_others integer NOT NULL DEFAULT 5;
    CREATE INDEX ON account_codes (email);
    CREATE INDEX ON account_codes (account_id);`,
};
