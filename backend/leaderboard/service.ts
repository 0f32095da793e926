import type {
  LeaderboardEntry,
  LeaderboardFields,
  LeaderboardSyncRequest,
  LeaderboardUserStats,
} from '@/api/endpoints/leaderboard';
import { DAY_MS, MINUTE_MS, utcDayOf } from '@/base/dates';
import { computeCompositeScore } from '@/games/compositeScore';
import type { Context } from '../core/subject';

const TOP_SIZE = 10;
/** A board's day begins at 12:05 AM in India, 5 hours and 25 minutes before midnight UTC. */
const DAY_LEAD_MS = (5 * 60 + 25) * MINUTE_MS;
/** A check-in bears its phone's date, and west of India that date is still a day behind when a board is made. */
const DAYS_UNTIL_LAPSE = 2;

type Report = Omit<LeaderboardSyncRequest, 'check_in_dates'> & { display_name: string };
type Standing = Report & { composite_score: number };
type Place = { account_id: number; rank: number; previous_rank: number | null; on_board: Standing };

function boardDay(moment: Date) {
  const start = Math.floor((moment.getTime() + DAY_LEAD_MS) / DAY_MS) * DAY_MS;
  return {
    snapshot_date: utcDayOf(new Date(start)),
    next_daily_refresh_at: new Date(start + DAY_MS - DAY_LEAD_MS).toISOString(),
  };
}

const scoreOf = (report: Report) =>
  computeCompositeScore({
    currentStreak: report.current_streak,
    longestStreak: report.longest_streak,
    overallGameScore: report.overall_game_score,
    petLevel: report.pet_level,
    petXp: report.pet_xp,
  });

/** All that other players learn of her: no dates, and nothing of her account. */
function entryOf({ account_id, rank, previous_rank, on_board }: Place, viewerId: number): LeaderboardEntry {
  const { display_name, selected_pet, current_streak, longest_streak, overall_game_score, pet_level } = on_board;
  return {
    rank,
    previous_rank,
    rank_delta: (previous_rank ?? rank) - rank,
    display_name,
    selected_pet,
    current_streak,
    longest_streak,
    overall_game_score,
    pet_level,
    composite_score: on_board.composite_score,
    is_current_user: account_id === viewerId,
    slot_position: Math.min(rank, TOP_SIZE + 1),
    in_top_10: rank <= TOP_SIZE,
  };
}

function statsOf({ display_name, selected_pet, ...figures }: Standing, rank: number): LeaderboardUserStats {
  return { ...figures, daily_rank: rank };
}

export function createLeaderboardService({ db, now }: Context) {
  /** The day's first request makes its board; those that come meanwhile wait at the insert. */
  async function openDay() {
    const day = boardDay(now());
    await db.transaction(async () => {
      const isFirst = await db.first`
        INSERT INTO leaderboard_days VALUES (${day.snapshot_date}) ON CONFLICT DO NOTHING RETURNING snapshot_date`;
      if (!isFirst) return;
      await db.run`
        UPDATE leaderboard_players
        SET previous_rank = ended.rank,
            on_board = CASE WHEN ${day.snapshot_date}::date - last_check_in_date <= ${DAYS_UNTIL_LAPSE} THEN latest
              ELSE latest || jsonb_build_object('current_streak', 0, 'composite_score', lapsed_score) END
        FROM (
          SELECT account_id AS id, row_number() OVER (ORDER BY board_score DESC, account_id) AS rank
          FROM leaderboard_players
        ) AS ended
        WHERE account_id = ended.id`;
    });
    return day;
  }

  async function read(accountId: number, day: ReturnType<typeof boardDay>): Promise<LeaderboardFields> {
    const top = await db.rows<Omit<Place, 'rank'>>`
      SELECT account_id, previous_rank, on_board FROM leaderboard_players
      ORDER BY board_score DESC, account_id LIMIT ${TOP_SIZE}`;
    const own = await db.first<Place & { latest: Standing }>`
      SELECT account_id, previous_rank, on_board, latest, 1 + (
        SELECT count(*) FROM leaderboard_players other
        WHERE other.board_score > own.board_score
          OR (other.board_score = own.board_score AND other.account_id < own.account_id)
      ) AS rank
      FROM leaderboard_players own WHERE account_id = ${accountId}`;
    const { total } = await db.one<{ total: number }>`SELECT count(*) AS total FROM leaderboard_players`;
    return {
      ...day,
      update_frequency: 'daily',
      total_participants: total,
      top_10: top.map((place, at) => entryOf({ ...place, rank: at + 1 }, accountId)),
      current_user_entry: own ? entryOf(own, accountId) : null,
      user_stats: own && statsOf(own.latest, own.rank),
    };
  }

  /** A newcomer joins the day's board at once; after that her figures count from the next, and only her name and pet at once. */
  function store(accountId: number, sent: Report) {
    return db.transaction(async () => {
      const known = await db.first<{ latest: Standing }>`
        SELECT latest FROM leaderboard_players WHERE account_id = ${accountId} FOR UPDATE`;
      // A new phone starts from nothing, and learns its longest streak from here.
      const longest_streak = Math.max(sent.current_streak, sent.longest_streak, known?.latest.longest_streak ?? 0);
      const report = { ...sent, longest_streak };
      const standing = JSON.stringify({ ...report, composite_score: scoreOf(report) });
      const looks = JSON.stringify({ display_name: sent.display_name, selected_pet: sent.selected_pet });
      await db.run`
        INSERT INTO leaderboard_players AS player (account_id, latest, on_board, last_check_in_date, lapsed_score)
        VALUES (${accountId}, ${standing}, ${standing}, ${sent.last_check_in_date},
          ${scoreOf({ ...report, current_streak: 0 })})
        ON CONFLICT (account_id) DO UPDATE
        SET latest = excluded.latest, last_check_in_date = excluded.last_check_in_date,
            lapsed_score = excluded.lapsed_score, on_board = player.on_board || ${looks}::jsonb`;
    });
  }

  return {
    board: async (accountId: number) => read(accountId, await openDay()),

    async sync(accountId: number, report: Report) {
      const day = await openDay();
      await store(accountId, report);
      return read(accountId, day);
    },
  };
}
