import { apiService } from '@/api/apiService';
import { SessionEndedError } from '@/api/vault/sessionGuard';
import { MINUTE_MS } from '@/base/dates';
import { createSingleFlight, type SingleFlight } from '@/base/singleFlight';
import type { PartnerConnection, PartnerCycleStatus } from '@/storage/types';

export type PartnerSyncResult = { synced: boolean; message: string };

export type PartnerStatusResult = { updated: boolean; notModified: boolean; data: PartnerCycleStatus | null };

export type PartnerConnectionState = {
  connected: boolean;
  acceptedIncoming: PartnerConnection[];
  pendingIncoming: PartnerConnection[];
  outgoing: PartnerConnection[];
  activeConnection: PartnerConnection | null;
  cycleData: PartnerCycleStatus | null;
};

function createCooldown(lengthMs: number) {
  let startedAt = Number.NEGATIVE_INFINITY;
  return {
    start() {
      startedAt = Date.now();
    },
    end() {
      startedAt = Number.NEGATIVE_INFINITY;
    },
    isRunning() {
      // A clock that was set back must not stop the updates until it has caught up.
      const elapsedMs = Date.now() - startedAt;
      return elapsedMs >= 0 && elapsedMs < lengthMs;
    },
  };
}

function createSyncSession() {
  const isCurrent = apiService.rememberSession();
  return {
    isCurrent,
    /** Call it between an answer and its use: after a sign-out the answer belongs to somebody else. */
    assertCurrent() {
      if (!isCurrent()) throw new SessionEndedError();
    },
    push: createSingleFlight<PartnerSyncResult>(),
    statusFetch: createSingleFlight<PartnerStatusResult>(),
    inspection: createSingleFlight<PartnerConnectionState>(),
    statusCooldown: createCooldown(15_000),
    listCooldown: createCooldown(MINUTE_MS),
  };
}

export type SyncSession = ReturnType<typeof createSyncSession>;

let session: SyncSession | undefined;

/** The requests under way and the cool-downs. Whoever signs in next inherits neither. */
export function currentSyncSession(): SyncSession {
  if (!session?.isCurrent()) session = createSyncSession();
  return session;
}

/** A forced task doesn't wait for the one under way; it takes that one's place for later callers. */
export function joinUnlessForced<T>(flight: SingleFlight<T>, isForced: boolean, task: () => Promise<T>): Promise<T> {
  if (isForced) flight.forget();
  return flight.run(task);
}
