export const migrations = {
  'create listing clicks': `
    -- A count and no more: who opened which clinic is nobody's business.
    CREATE TABLE listing_clicks (
      listing_id integer PRIMARY KEY,
      clicks bigint NOT NULL
    );`,
};
