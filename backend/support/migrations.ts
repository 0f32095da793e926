export const migrations = {
  'create support requests': `
    -- A ticket has a category and a contact message has none.
    CREATE TABLE support_requests (
      id integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY,
      account_id integer REFERENCES accounts ON DELETE CASCADE,
      category text,
      name text,
      email text NOT NULL,
      phone text,
      subject text NOT NULL,
      message text NOT NULL,
      platform text,
      app_version text,
      created_at timestamptz NOT NULL
    );
    CREATE INDEX ON support_requests (account_id);`,
};
