export const migrations = {
  'create accounts with their codes and sessions': `
    CREATE TABLE accounts (
      id integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY,
      email text NOT NULL UNIQUE CHECK (email = lower(email)),
      name text NOT NULL,
      password_hash text NOT NULL,
      vault_secret text NOT NULL,
      created_at timestamptz NOT NULL
    );

    -- Until its code is entered, a registration lives only here.
    CREATE TABLE account_codes (
      id integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY,
      email text NOT NULL,
      account_id integer REFERENCES accounts ON DELETE CASCADE,
      registration jsonb,
      code_hash text NOT NULL,
      asked_by text NOT NULL,
      tries_left integer NOT NULL,
      tries_left_to_others integer NOT NULL,
      expires_at timestamptz NOT NULL,
      CHECK ((account_id IS NULL) <> (registration IS NULL))
    );
    CREATE INDEX ON account_codes (email);
    CREATE INDEX ON account_codes (account_id);
    CREATE INDEX ON account_codes (expires_at);

    CREATE TABLE sessions (
      token_hash text PRIMARY KEY,
      account_id integer NOT NULL REFERENCES accounts ON DELETE CASCADE,
      created_at timestamptz NOT NULL
    );
    CREATE INDEX ON sessions (account_id);`,
};
