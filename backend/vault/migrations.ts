export const migrations = {
  'create vaults': `
    CREATE TABLE vaults (
      account_id integer PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
      envelope jsonb NOT NULL,
      synced_at timestamptz NOT NULL
    );`,
};
