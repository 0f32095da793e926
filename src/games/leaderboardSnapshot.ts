/*
 * Converts between the server's leaderboard replies, the phone's streak state and the board to be
 * shown. A reply becomes a snapshot with its gaps filled, and the ranks of that snapshot are
 * folded into the stored streak record. In the other direction the streak state yields the figures
 * to upload and, where no board is known, a board for one person. The functions store nothing:
 * they return new objects and leave their arguments as they were.
 */
import type { LeaderboardEntry, LeaderboardFields, LeaderboardUserStats } from '@/api/endpoints/leaderboard';
import type { ApiResponse } from '@/api/types';
import { DAY_MS, toDateKey } from '@/base/dates';
import { asCount, rankOrNull, type UserStreakRecord } from './streakRecord';
import type { StreakState } from './streakState';

export type LeaderboardSnapshot = LeaderboardFields & {
  update_frequency: string;
  total_participants: number;
  top_10: LeaderboardEntry[];
  current_user_entry: LeaderboardEntry | null;
  /** True only for the one-person board of someone who is signed out. */
  isOfflineFallback: boolean;
};

/** Null for a reply that holds no board. An empty board is a board. */
export function snapshotOf(reply: ApiResponse<LeaderboardFields>): LeaderboardSnapshot | null {
  if (!reply.success || !Array.isArray(reply.top_10)) return null;
  // `||` replaces a total of 0 as well as a missing one, so a reply with three rows and no total
  // counts three participants.
  return {
    snapshot_date: reply.snapshot_date,
    update_frequency: reply.update_frequency || 'daily',
    next_daily_refresh_at: reply.next_daily_refresh_at,
    total_participants: reply.total_participants || reply.top_10.length,
    top_10: reply.top_10,
    current_user_entry: reply.current_user_entry ?? null,
    user_stats: reply.user_stats,
    isOfflineFallback: false,
  };
}

/**
 * A rank missing from the board keeps the one on record, and the longest streak never shrinks: 9
 * on record and 5 on the board stay 9.
 */
export function withRanks(record: UserStreakRecord, board: LeaderboardSnapshot): UserStreakRecord {
  return {
    ...record,
    dailyRank: rankOrNull(board.current_user_entry?.rank) ?? record.dailyRank,
    previousRank: rankOrNull(board.current_user_entry?.previous_rank) ?? record.previousRank,
    longestStreak: Math.max(record.longestStreak, asCount(board.user_stats?.longest_streak)),
  };
}

/**
 * Leaves out the composite score and the daily rank, so an upload does not send them.
 * `onePersonBoard` adds both itself.
 */
export function figuresOf(state: StreakState): Omit<LeaderboardUserStats, 'composite_score' | 'daily_rank'> {
  return {
    current_streak: state.currentStreak,
    longest_streak: state.longestStreak,
    last_check_in_date: state.lastCheckInDate,
    overall_game_score: state.overallGameScore,
    total_game_xp: state.totalGameXp,
    games_played: state.gamesPlayed,
    pet_level: state.petLevel,
    pet_xp: state.petXp,
  };
}

/** Her own row where no board holds one. Its rank is 0 until a server has given her one. */
export function localEntry(state: StreakState, name: string, pet: string | null): LeaderboardEntry {
  return {
    rank: state.dailyRank ?? 0,
    previous_rank: state.previousRank,
    rank_delta: 0,
    display_name: name,
    selected_pet: pet,
    current_streak: state.currentStreak,
    longest_streak: state.longestStreak,
    overall_game_score: state.overallGameScore,
    pet_level: state.petLevel,
    composite_score: state.compositeScore,
    is_current_user: true,
    slot_position: 11,
    in_top_10: false,
  };
}

/**
 * The person stands only in `current_user_entry`, while `top_10` stays empty. `isOfflineFallback`
 * is left to the caller, since it depends on the sign-in and not on the streak state.
 */
export function onePersonBoard(state: StreakState, entry: LeaderboardEntry, now: Date) {
  return {
    snapshot_date: toDateKey(now),
    update_frequency: 'daily',
    next_daily_refresh_at: new Date(now.getTime() + DAY_MS).toISOString(),
    total_participants: 1,
    top_10: [],
    current_user_entry: entry,
    user_stats: { ...figuresOf(state), composite_score: state.compositeScore, daily_rank: state.dailyRank },
  };
}
