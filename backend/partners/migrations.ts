export const migrations = {
  'create links and refusals': `
    -- A link is pending until the invited address accepts it and becomes its partner. It keeps its code even then, since
    -- he may send that again when the first answer was lost.
    -- Each holds its own copy of the cycle, without what its switches hide, so the cycle ends with the link.
    -- Beside it stands when the latest pregnancy that he has heard of began or ended.
    CREATE TABLE partner_links (
      id integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY,
      tracker_id integer NOT NULL REFERENCES accounts ON DELETE CASCADE,
      partner_id integer REFERENCES accounts ON DELETE CASCADE,
      partner_email text NOT NULL,
      partner_name text,
      relationship text NOT NULL,
      invite_code text NOT NULL,
      permissions jsonb NOT NULL,
      auto_email_updates boolean NOT NULL,
      shared_payload jsonb,
      mode_changed_at timestamptz NOT NULL,
      last_synced_at timestamptz,
      created_at timestamptz NOT NULL,
      UNIQUE (tracker_id, partner_email)
    );
    CREATE INDEX ON partner_links (partner_email);
    CREATE INDEX ON partner_links (partner_id);

    CREATE TABLE declined_trackers (
      account_id integer NOT NULL REFERENCES accounts ON DELETE CASCADE,
      tracker_id integer NOT NULL REFERENCES accounts ON DELETE CASCADE,
      PRIMARY KEY (account_id, tracker_id)
    );
    CREATE INDEX ON declined_trackers (tracker_id);`,
};
