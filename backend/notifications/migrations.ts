export const migrations = {
  'create inboxes and push tokens': `
    CREATE TABLE notifications (
      id integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY,
      account_id integer NOT NULL REFERENCES accounts ON DELETE CASCADE,
      -- The account that it names.
      about_account_id integer REFERENCES accounts ON DELETE CASCADE,
      type text NOT NULL,
      title text NOT NULL,
      body text NOT NULL,
      action_url text,
      action_text text,
      is_read boolean NOT NULL DEFAULT false,
      created_at timestamptz NOT NULL
    );
    CREATE INDEX ON notifications (account_id, id);
    CREATE INDEX ON notifications (about_account_id);

    -- Tied to the session, so that a phone that signed out hears no more of the account.
    CREATE TABLE push_tokens (
      session_hash text PRIMARY KEY REFERENCES sessions ON DELETE CASCADE,
      push_token text NOT NULL UNIQUE,
      platform text NOT NULL,
      app_version text NOT NULL,
      marketing_opt_in boolean NOT NULL,
      updated_at timestamptz NOT NULL
    );`,
};
