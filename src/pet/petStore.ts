import { ignoreFailure } from '@/base/failures';
import { isRecord } from '@/base/guards';
import { randomBase36 } from '@/base/random';
import { keyValueStore } from '@/platform/keyValueStore';
import { EXTERNAL_USER_KEYS, SERVICE_KEYS } from '@/storage/keys';
import { changeRecords, readRecordOr, StoreTurn } from '@/storage/records';
import { completePetState } from './petFields';
import { applyPassiveEnergyRecovery, createInitialPetState, evaluateCosmeticUnlocks } from './progression';
import type { PetState, PetSyncQueueItem } from './types';

export const PET_STORAGE_KEY = EXTERNAL_USER_KEYS.PET_STATE;
export const PET_SYNC_QUEUE_KEY = SERVICE_KEYS.PET_SYNC_QUEUE;

const MAX_QUEUED_CHANGES = 50;

type Listener = (state: PetState) => void;

const usableItems = (queue: PetSyncQueueItem[]) => queue.filter((item) => isRecord(item));

/** The stored pet, the list of its unconfirmed changes, and the chain in which both are changed. */
export class PetStore {
  /** For listeners and fallbacks. A change always reads the store afresh. */
  cachedState: PetState | null = null;
  mutationQueue: Promise<unknown> = Promise.resolve();
  readonly listeners = new Set<Listener>();
  private turn = new StoreTurn();

  /** A state that is already known is delivered at once. */
  subscribe(listener: Listener): () => void {
    this.listeners.add(listener);
    if (this.cachedState) tell(listener, this.cachedState);
    return () => {
      this.listeners.delete(listener);
    };
  }

  notify(state: PetState): void {
    this.cachedState = state;
    for (const listener of [...this.listeners]) tell(listener, state);
  }

  /**
   * Each task holds the store's queue, so no erase falls between its read and its write; the pet's own chain
   * keeps a burst of pats from lining up in front of other records. A task must wait for neither of the two.
   */
  runSerialized<T>(task: () => Promise<T>): Promise<T> {
    const result = this.mutationQueue.then(() =>
      changeRecords((turn) => {
        this.turn = turn;
        return task();
      }),
    );
    this.mutationQueue = result.catch(ignoreFailure);
    return result;
  }

  /** After a failed read. */
  protected readonly lastKnown = (): PetState => this.cachedState ?? createInitialPetState();

  /** For showing the pet; never rejects. It waits for the store's queue: don't await it inside `changeRecord`. */
  loadState(): Promise<PetState> {
    return this.runSerialized(() => this.readAndRecoverInternal()).catch(this.lastKnown);
  }

  /** Inside a task only. A failed read rejects: taken for a new companion, it would be stored over the real one. */
  async readAndRecoverInternal(): Promise<PetState> {
    const stored = completePetState(await this.turn.read(PET_STORAGE_KEY, isRecord), createInitialPetState());
    const { state, newlyUnlocked } = evaluateCosmeticUnlocks(applyPassiveEnergyRecovery(stored));
    if (state.energy !== stored.energy || state.happiness !== stored.happiness || newlyUnlocked.length > 0) {
      // If this fails, the next read works the same out again.
      await this.turn.write(PET_STORAGE_KEY, state).catch(ignoreFailure);
    }
    this.cachedState = state;
    return state;
  }

  /** Inside a task only. */
  async persistState(state: PetState): Promise<PetState> {
    await this.turn.write(PET_STORAGE_KEY, state);
    this.notify(state);
    return state;
  }

  async getSyncQueue(): Promise<PetSyncQueueItem[]> {
    return usableItems(await readRecordOr<PetSyncQueueItem[]>(PET_SYNC_QUEUE_KEY, []));
  }

  /** Inside a task only. */
  enqueueSyncItem(type: PetSyncQueueItem['type'], claimKey?: string): Promise<void> {
    const now = new Date();
    const id = `${type}_${now.getTime()}_${randomBase36(5)}`;
    const item = { id, type, ...(claimKey && { claimKey }), createdAt: now.toISOString() };
    return this.changeSyncQueue((queue) => [...queue, item].slice(-MAX_QUEUED_CHANGES));
  }

  /** Inside a task only. */
  async removeAcknowledgedQueueItems(ids: ReadonlySet<string>): Promise<void> {
    if (ids.size > 0) await this.changeSyncQueue((queue) => queue.filter(({ id }) => !ids.has(id)));
  }

  resetLocalState(): Promise<void> {
    return this.runSerialized(async () => {
      await keyValueStore.multiRemove([PET_STORAGE_KEY, PET_SYNC_QUEUE_KEY]);
      this.notify(createInitialPetState());
    });
  }

  protected withState<T>(task: (state: PetState) => Promise<T>): Promise<T> {
    return this.runSerialized(async () => task(await this.readAndRecoverInternal()));
  }

  /** Never fails a change: every sync sends the whole state, so a lost item loses no progress. */
  private async changeSyncQueue(change: (queue: PetSyncQueueItem[]) => PetSyncQueueItem[]): Promise<void> {
    await this.turn
      .change<PetSyncQueueItem[]>(PET_SYNC_QUEUE_KEY, [], (queue) => change(usableItems(queue)))
      .catch(ignoreFailure);
  }
}

function tell(listener: Listener, state: PetState): void {
  try {
    listener(state);
  } catch {
    // The change is stored; a screen that fails must not make it look lost.
  }
}
