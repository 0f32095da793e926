import { apiService } from '@/api/apiService';
import { SessionEndedError } from '@/api/vault/sessionGuard';
import { ignoreFailure } from '@/base/failures';
import { mergeServerPet } from './merge';
import type { PetId } from './petCatalog';
import { PetStore } from './petStore';
import { unite } from './progression';
import type { PetState, PetSyncQueueItem, PetSyncResult } from './types';

type IsSameSession = () => boolean;

const isSelection = ({ type }: PetSyncQueueItem) => type === 'select';

/** Keeps the stored pet in step with the server's. Requests are awaited outside the chain. */
export class SyncedPetStore extends PetStore {
  syncInFlight: Promise<PetSyncResult> | null = null;
  touchSyncTimer: ReturnType<typeof setTimeout> | null = null;
  private isFlightOfThisSession: IsSameSession = () => false;

  /** One timer for every kind of change: the last call's delay counts. */
  scheduleBackgroundSync(delayMs = 2000): void {
    if (this.touchSyncTimer) clearTimeout(this.touchSyncTimer);
    this.touchSyncTimer = setTimeout(() => {
      this.touchSyncTimer = null;
      this.startSync();
    }, delayMs);
  }

  /** Pushes the state and merges the answer. A call made meanwhile shares the result. */
  syncWithServer(): Promise<PetSyncResult> {
    // A push that hangs must not hold up the next account's.
    if (this.syncInFlight && this.isFlightOfThisSession()) return this.syncInFlight;
    this.isFlightOfThisSession = apiService.rememberSession();
    const flight = this.runSync(this.isFlightOfThisSession).finally(() => {
      if (this.syncInFlight === flight) this.syncInFlight = null;
    });
    this.syncInFlight = flight;
    return flight;
  }

  async pullAndMerge(): Promise<PetSyncResult> {
    const isSameSession = apiService.rememberSession();
    const local = await this.loadState();
    const result = await this.pull(local, isSameSession).catch(() => null);
    return result ?? this.unsynced(local, isSameSession);
  }

  async syncSelectionOrFull(petId: PetId): Promise<void> {
    const isSameSession = apiService.rememberSession();
    try {
      if (!(await apiService.getToken())) return;
      await apiService.selectPetCompanion(petId);
      if (isSameSession()) await this.syncWithServer();
    } catch {
      await this.markOfflinePending(isSameSession);
    }
  }

  markOfflinePending(isSameSession: IsSameSession = () => true): Promise<void> {
    return this.withState(async (state) => {
      if (!isSameSession() || state.syncStatus === 'offline_only') return;
      await this.persistState({ ...state, syncStatus: 'offline_only' });
    });
  }

  /** No retry is planned: the next change, start or return to the app tries again. */
  protected startSync(): void {
    this.syncWithServer().catch(ignoreFailure);
  }

  private async pull(local: PetState, isSameSession: IsSameSession): Promise<PetSyncResult | null> {
    if (!(await apiService.getToken())) return null;
    const { success, pet } = await apiService.getPetCompanion();
    if (!success || !isSameSession()) return null;
    if (!pet) return local.selectedPet ? this.syncWithServer() : { state: local, synced: true };

    const queue = await this.getSyncQueue();
    const state = await this.withStateOf(isSameSession, (current) => {
      const merged = mergeServerPet(current, pet, queue.some(isSelection));
      const isAhead = queue.length > 0 || current.syncStatus === 'pending';
      return this.persistState(isAhead ? { ...merged, syncStatus: 'pending' } : merged);
    });
    return state.syncStatus === 'pending' ? this.syncWithServer() : { state, synced: true };
  }

  private async runSync(isSameSession: IsSameSession): Promise<PetSyncResult> {
    // Read in one task: a change that fell between the two would be confirmed without having been sent.
    const { state, queue } = await this.withState(async (state) => ({ state, queue: await this.getSyncQueue() })).catch(
      () => ({ state: this.lastKnown(), queue: [] }),
    );
    if (!state.selectedPet) return { state, synced: false };
    try {
      if (!(await apiService.getToken())) return { state, synced: false };
      if (!isSameSession()) throw new SessionEndedError();
      const pendingClaimKeys = unite(queue.flatMap(({ claimKey }) => claimKey || []));
      const { success, pet } = await apiService.syncPetCompanion({ ...state, pendingClaimKeys });
      if (success && pet) {
        return { state: await this.acknowledge(new Set(queue.map(({ id }) => id)), pet, isSameSession), synced: true };
      }
    } catch {
      // A failure and a refusal end the same way.
    }
    await this.markOfflinePending(isSameSession);
    return this.unsynced(state, isSameSession);
  }

  private async acknowledge(sentIds: Set<string>, serverPet: object, isSameSession: IsSameSession): Promise<PetState> {
    const state = await this.withStateOf(isSameSession, async (current) => {
      const queue = await this.getSyncQueue();
      const merged = mergeServerPet(current, serverPet, queue.some(isSelection));
      const hasNewerChanges = queue.some(({ id }) => !sentIds.has(id));
      const kept = await this.persistState(hasNewerChanges ? { ...merged, syncStatus: 'pending' } : merged);
      await this.removeAcknowledgedQueueItems(sentIds);
      return kept;
    });
    if (state.syncStatus === 'pending') this.scheduleBackgroundSync();
    return state;
  }

  /** An answer that arrives after a sign-out belongs to somebody else and must not reach the erased store. */
  private withStateOf(isSameSession: IsSameSession, task: (state: PetState) => Promise<PetState>): Promise<PetState> {
    return this.withState((state) => (isSameSession() ? task(state) : Promise.reject(new SessionEndedError())));
  }

  /** Screens show the result's state, so it is never older than what they have been told. */
  private async unsynced(atStart: PetState, isSameSession: IsSameSession): Promise<PetSyncResult> {
    return { state: isSameSession() ? (this.cachedState ?? atStart) : await this.loadState(), synced: false };
  }
}
