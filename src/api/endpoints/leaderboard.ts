import { MINUTE_MS } from '@/base/dates';
import { post } from '../requestParts';
import type { Requester } from '../types';

type PlayerFigures = {
  current_streak: number;
  longest_streak: number;
  last_check_in_date: string | null;
  overall_game_score: number;
  total_game_xp: number;
  games_played: number;
  pet_level: number;
  pet_xp: number;
};

export type LeaderboardSyncRequest = PlayerFigures & {
  check_in_dates: string[];
  display_name?: string;
  selected_pet: string | null;
};

export type LeaderboardUserStats = PlayerFigures & { composite_score: number; daily_rank: number | null };

export type LeaderboardEntry = {
  rank: number;
  previous_rank: number | null;
  /** Positive is a rise. */
  rank_delta: number;
  display_name: string;
  selected_pet: string | null;
  current_streak: number;
  longest_streak: number;
  overall_game_score: number;
  pet_level: number;
  composite_score: number;
  is_current_user: boolean;
  /** The user's own row outside the top ten is slot 11. */
  slot_position: number;
  in_top_10: boolean;
};

export type LeaderboardFields = {
  snapshot_date?: string;
  update_frequency?: string;
  next_daily_refresh_at?: string;
  total_participants?: number;
  top_10?: LeaderboardEntry[];
  current_user_entry?: LeaderboardEntry | null;
  user_stats?: LeaderboardUserStats;
};

export function leaderboardEndpoints(api: Requester) {
  return {
    syncLeaderboardStats: (stats: LeaderboardSyncRequest) =>
      api.request<LeaderboardFields>('/leaderboard/sync', post(stats, { silent: true })),

    getLeaderboard: () => api.request<LeaderboardFields>('/leaderboard', { silent: true, cacheTtlMs: MINUTE_MS }),
  };
}
