/*
 * Keeps the last known leaderboard in memory and in storage and trades figures with the server.
 * `sync` uploads the phone's figures and takes the board from the reply, `download` only asks for
 * the board, and both end in `keep`, which stores a board before it caches it and tells the
 * listener. `restore` brings a stored board back, and `fromPhone` builds one where none is known.
 * A sign-out may fall into any wait, so a board is cached only after the session or the reset
 * count has been checked again.
 */
import { apiService } from '@/api/apiService';
import { MINUTE_MS } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { isRecord } from '@/base/guards';
import { createSingleFlight } from '@/base/singleFlight';
import { petCompanionService } from '@/pet/petCompanionService';
import { SERVICE_KEYS } from '@/storage/keys';
import { changeRecords, inspectRecord, removeRecord } from '@/storage/records';
import { StorageService } from '@/storage/storageService';
import {
  figuresOf,
  type LeaderboardSnapshot,
  localEntry,
  onePersonBoard,
  snapshotOf,
  withRanks,
} from './leaderboardSnapshot';
import { readStreakRecord, USER_STREAK_STORAGE_KEY, type UserStreakRecord } from './streakRecord';
import { loadStreakState } from './streakState';

export const USER_LEADERBOARD_STORAGE_KEY = SERVICE_KEYS.LEADERBOARD_CACHE;

const SYNC_INTERVAL_MS = MINUTE_MS;

/** The board that the phone knows, and the traffic that keeps it fresh. `StreakService` owns the only one. */
export class Leaderboard {
  cached: LeaderboardSnapshot | null = null;
  private lastAttemptAt = 0;
  /**
   * Grows with each reset, so work begun before one can tell that its outcome is out of date.
   */
  private resetCount = 0;
  private readonly syncs = createSingleFlight<LeaderboardSnapshot | null>();

  constructor(private readonly onChange: () => void) {}

  /** Whether the stored board became the cached one. */
  async restore(): Promise<boolean> {
    const resetCount = this.resetCount;
    const read = await inspectRecord<LeaderboardSnapshot>(
      USER_LEADERBOARD_STORAGE_KEY,
      (board) => isRecord(board) && Array.isArray(board.top_10),
    );
    // A reset during the read makes this record stale, and a board cached meanwhile came from the
    // server. In both cases the stored one must not take over.
    if (read.status !== 'value' || this.cached || resetCount !== this.resetCount) return false;
    this.cached = read.value;
    return true;
  }

  reset(): void {
    this.cached = null;
    this.lastAttemptAt = 0;
    this.resetCount += 1;
    this.syncs.forget();
    removeRecord(USER_LEADERBOARD_STORAGE_KEY).catch(ignoreFailure);
    this.onChange();
  }

  sync(force: boolean): Promise<LeaderboardSnapshot | null> {
    if (force) this.syncs.forget();
    // With a board cached and the last attempt 40 seconds ago, the caller gets the sync still
    // pending or else the cached board. Without a cached board the upload goes ahead however
    // recent the attempt.
    const isRecent = !force && Date.now() - this.lastAttemptAt < SYNC_INTERVAL_MS;
    if (isRecent && this.cached) return this.syncs.pending() ?? Promise.resolve(this.cached);
    return this.syncs.run(() => this.upload().catch(() => null));
  }

  /** Null when signed out or when anything fails. */
  async download(): Promise<LeaderboardSnapshot | null> {
    // Taken before the first wait, so that a change of user during any later one is noticed.
    const isSameSession = this.rememberSession();
    try {
      if (!(await apiService.getToken())) return null;
      return await this.keep(snapshotOf(await apiService.getLeaderboard()), isSameSession);
    } catch {
      return null;
    }
  }

  /** What can be shown without the server. It never replaces the cached board. */
  async fromPhone(): Promise<LeaderboardSnapshot> {
    if (!this.cached) await this.restore();
    const [state, profile, pet] = await Promise.all([
      loadStreakState('show'),
      StorageService.getProfile(),
      petCompanionService.loadState(),
    ]);
    const own = localEntry(state, profile?.nickname || profile?.name || 'You', pet.selectedPet ?? null);
    // A cached board with rows is preferred, and her local row only fills in for a missing
    // `current_user_entry`.
    if (this.cached?.top_10.length)
      return { ...this.cached, current_user_entry: this.cached.current_user_entry ?? own };

    const hasToken = Boolean(await apiService.getToken()) || (await apiService.resolveSessionUser()).hasToken;
    return { ...onePersonBoard(state, own, new Date()), isOfflineFallback: !hasToken };
  }

  private rememberSession(): () => boolean {
    const isSameSignIn = apiService.rememberSession();
    const resetCount = this.resetCount;
    return () => isSameSignIn() && resetCount === this.resetCount;
  }

  private async upload(): Promise<LeaderboardSnapshot | null> {
    const isSameSession = this.rememberSession();
    if (!(await apiService.getToken())) return null;
    const [storedUser, profile, pet, state] = await Promise.all([
      StorageService.getCloudUser(),
      StorageService.getProfile(),
      petCompanionService.loadState(),
      // Defaults in place of an unread record would replace her figures on the server.
      loadStreakState('change'),
    ]);
    const user = storedUser ?? (await apiService.resolveSessionUser()).user;
    // Figures gathered before a sign-out must not be sent under whoever signs in next.
    if (!isSameSession()) return null;

    // Set before the request, so one that fails counts towards the interval too. Leaving early for
    // want of a token does not.
    this.lastAttemptAt = Date.now();
    const reply = await apiService.syncLeaderboardStats({
      ...figuresOf(state),
      check_in_dates: state.activeDates,
      display_name: [profile?.nickname, profile?.name, user?.name].map((name) => name?.trim()).find(Boolean),
      selected_pet: pet.selectedPet ?? null,
    });
    return this.keep(snapshotOf(reply), isSameSession, { lastCloudSyncAt: new Date().toISOString() });
  }

  private async keep(
    board: LeaderboardSnapshot | null,
    isSameSession: () => boolean,
    also?: Partial<UserStreakRecord>,
  ) {
    if (!board) return null;
    await changeRecords(async (turn) => {
      // Asked inside the turn: the erase of a sign-out may have stood before it in the queue.
      if (!isSameSession()) return;
      // If this write fails, the whole call fails and nothing is cached. The copy of the board
      // written next may fail without harm, as the one in memory still serves.
      await turn.write(USER_STREAK_STORAGE_KEY, { ...withRanks(await readStreakRecord(turn), board), ...also });
      await turn.write(USER_LEADERBOARD_STORAGE_KEY, board).catch(ignoreFailure);
    });
    // Asked once more, because the session may have ended during the writes, and a board cached
    // now would undo the reset.
    if (!isSameSession()) return null;
    this.cached = board;
    this.onChange();
    return board;
  }
}
