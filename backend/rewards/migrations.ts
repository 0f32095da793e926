export const migrations = {
  'create wallets': `
    -- Whatever moves an account's tokens locks its row here first.
    CREATE TABLE wallets (
      account_id integer PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
      is_frozen boolean NOT NULL DEFAULT false
    );

    -- The balance is the sum of the lots.
    CREATE TABLE token_lots (
      id integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY,
      account_id integer NOT NULL REFERENCES accounts ON DELETE CASCADE,
      remaining_tokens integer NOT NULL CHECK (remaining_tokens > 0),
      expires_at timestamptz NOT NULL
    );
    CREATE INDEX ON token_lots (account_id);

    CREATE TABLE token_transactions (
      id integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY,
      account_id integer NOT NULL REFERENCES accounts ON DELETE CASCADE,
      tx_type text NOT NULL,
      tokens_delta integer NOT NULL,
      balance_after integer NOT NULL CHECK (balance_after >= 0),
      created_at timestamptz NOT NULL
    );
    CREATE INDEX ON token_transactions (account_id, id);

    CREATE TABLE gift_claims (
      account_id integer NOT NULL REFERENCES accounts ON DELETE CASCADE,
      gift_key text NOT NULL,
      idempotency_key text NOT NULL,
      tokens integer NOT NULL,
      PRIMARY KEY (account_id, gift_key)
    );`,

  'create referrals': `
    CREATE TABLE referral_codes (
      account_id integer PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
      code text NOT NULL UNIQUE
    );

    CREATE TABLE referrals (
      id integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY,
      -- A friend stays referred when her referrer leaves.
      referrer_id integer REFERENCES accounts ON DELETE SET NULL,
      referred_id integer NOT NULL UNIQUE REFERENCES accounts ON DELETE CASCADE,
      device_hash text NOT NULL UNIQUE,
      created_at timestamptz NOT NULL,
      CHECK (referrer_id <> referred_id)
    );
    CREATE INDEX ON referrals (referrer_id);

    -- One for each side of a referral. What the monthly limit holds back stays owed.
    CREATE TABLE referral_bonuses (
      account_id integer NOT NULL REFERENCES accounts ON DELETE CASCADE,
      referral_id integer NOT NULL REFERENCES referrals ON DELETE CASCADE,
      granted_tokens integer NOT NULL DEFAULT 0,
      owed_tokens integer NOT NULL CHECK (owed_tokens >= 0),
      PRIMARY KEY (account_id, referral_id)
    );
    CREATE INDEX ON referral_bonuses (referral_id);`,

  'create rewards and redemptions': `
    CREATE TABLE reward_items (
      -- The app keeps the ids from 900000 up for its built-in items.
      id integer GENERATED ALWAYS AS IDENTITY (MAXVALUE 899999) PRIMARY KEY,
      sku text NOT NULL UNIQUE,
      title text NOT NULL,
      description text NOT NULL DEFAULT '',
      category text NOT NULL,
      token_cost integer NOT NULL CHECK (token_cost > 0),
      stock_remaining integer CHECK (stock_remaining >= 0),
      max_per_user integer,
      requires_fulfillment boolean NOT NULL DEFAULT false,
      fulfillment_type text NOT NULL CHECK (fulfillment_type IN ('in_app_entitlement', 'digital_voucher'))
    );

    CREATE TABLE redemptions (
      id integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY,
      account_id integer NOT NULL REFERENCES accounts ON DELETE CASCADE,
      idempotency_key text NOT NULL,
      item_id integer NOT NULL REFERENCES reward_items,
      title text NOT NULL,
      quantity integer NOT NULL,
      total_tokens integer NOT NULL,
      status text NOT NULL CHECK (status IN ('pending', 'fulfilled', 'cancelled')),
      fulfillment_payload jsonb,
      fulfilled_at timestamptz,
      cancelled_at timestamptz,
      created_at timestamptz NOT NULL,
      UNIQUE (account_id, idempotency_key)
    );`,

  // The app's built-in items can be paid only with local tokens, so a wallet needs its own of each.
  'stock the first rewards': `
    INSERT INTO reward_items (sku, title, description, category, token_cost, max_per_user, fulfillment_type) VALUES
      ('MC-PET-CROWN', 'Vurur Companion Golden Halo Gift',
       'Boost companion bond with +120 XP, +50 affection, and sparkle celebration.',
       'in_app_gift', 15, NULL, 'in_app_entitlement'),
      ('MC-THEME-PRO', '30 Days Pro Themes & Sanctuary',
       'Curated pastel palette glow & sanctuary atmosphere themes for 30 days.',
       'premium_feature', 25, 12, 'in_app_entitlement'),
      ('MC-SERENE-14D', '14-Day Serene Sanctuary Pack',
       'Unlock serene ambiance, companion care treats, and mindfulness audio pack for 14 days.',
       'in_app_gift', 30, 6, 'in_app_entitlement'),
      ('MC-REPORT-PACK', 'Wellness Summary Gift Voucher',
       'Generates an instant shareable voucher & +150 wellness companion XP.',
       'self_care_experience', 20, NULL, 'digital_voucher');`,
};
