export const migrations = {
  'create the leaderboard': `
    -- A standing is a player's name, pet and figures with their composite score.
    CREATE TABLE leaderboard_players (
      account_id integer PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
      latest jsonb NOT NULL,
      last_check_in_date date,
      -- The score that takes the latest one's place if she stops checking in.
      lapsed_score bigint NOT NULL,
      on_board jsonb NOT NULL,
      board_score bigint GENERATED ALWAYS AS ((on_board ->> 'composite_score')::bigint) STORED,
      previous_rank integer
    );
    CREATE INDEX ON leaderboard_players (board_score DESC, account_id);

    -- The days whose board has been made.
    CREATE TABLE leaderboard_days (snapshot_date date PRIMARY KEY);`,
};
