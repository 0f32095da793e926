export const migrations = {
  'create the vaults': `
    CREATE TABLE vaults (
      account_id integer PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
      envelope jsonb NOT NULL,
      synced_at timestamptz NOT NULL
    );
    -- What is sealed can't be compressed, and this way its size is known without reading it.
    ALTER TABLE vaults ALTER envelope SET STORAGE EXTERNAL;`,
};
