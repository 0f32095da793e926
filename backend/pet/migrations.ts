export const migrations = {
  // Plain json, since no statement looks inside, and jsonb refuses some texts that JSON allows.
  'create pets': `
    CREATE TABLE pets (
      account_id integer PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
      state json NOT NULL
    );`,
};
