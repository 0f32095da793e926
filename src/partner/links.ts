import { ApiError, statusOf } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import { runServerAction } from '@/api/runServerAction';
import { StorageService } from '@/storage/storageService';
import type { PartnerConnection, PartnerConnectionLists, PartnerCycleStatus, ServerId } from '@/storage/types';
import { currentSyncSession, type PartnerConnectionState, type SyncSession } from './syncSession';

/** What the lists say of the user's links, without the cycle. */
export function describeLinks(lists: PartnerConnectionLists | null): PartnerConnectionState {
  const incoming = Array.isArray(lists?.incoming) ? lists.incoming : [];
  const acceptedIncoming = incoming.filter(({ status }) => status === 'accepted');
  return {
    connected: acceptedIncoming.length > 0,
    acceptedIncoming,
    pendingIncoming: incoming.filter(({ status }) => status === 'pending'),
    outgoing: lists?.outgoing ?? [],
    activeConnection: acceptedIncoming[0] ?? null,
    cycleData: null,
  };
}

/** Rejects a reply that isn't a real list: taken for "no links", it would erase the partner's cycle. */
async function fetchLinks(session: SyncSession, bypassCache: boolean) {
  const { data, lacksLists } = await runServerAction(() => apiService.getPartnerConnections({ bypassCache }));
  if (lacksLists || !Array.isArray(data.incoming)) throw new ApiError('The reply holds no list of links.');
  session.assertCurrent();
  session.listCooldown.start();
  return { outgoing: data.outgoing ?? [], incoming: data.incoming };
}

function isOrphaned(cycle: PartnerCycleStatus | null, lists: PartnerConnectionLists): boolean {
  const linkId = cycle?.partner_sharing?.id;
  return cycle !== null && !describeLinks(lists).acceptedIncoming.some(({ id }) => !linkId || id === linkId);
}

async function storeLinks(session: SyncSession, lists: PartnerConnectionLists): Promise<void> {
  const isCycleOrphaned = isOrphaned(await StorageService.getPartnerCycleData(), lists);
  session.assertCurrent();
  await Promise.all([
    StorageService.savePartnerCache(lists),
    isCycleOrphaned && StorageService.savePartnerCycleData(null),
  ]);
}

/** Asks the server for the links and stores them. The cycle of a link that has ended goes with it. */
export async function refreshLinks(session: SyncSession, bypassCache: boolean): Promise<PartnerConnectionState> {
  const lists = await fetchLinks(session, bypassCache);
  await storeLinks(session, lists);
  return describeLinks(lists);
}

/** The server doesn't know a link that has ended before: by the other side, or by a try whose answer was lost. */
async function assertEnded(session: SyncSession, linkId: ServerId, failure: unknown): Promise<void> {
  if (statusOf(failure) !== 404) throw failure;
  const { outgoing, incoming } = await fetchLinks(session, true);
  if ([...outgoing, ...incoming].some(({ id }) => id === linkId)) throw failure;
}

/** Rejects unless the server has ended it. What came through it leaves this phone without waiting for a new list. */
export async function endLink(linkId: ServerId, refusedMessage: string): Promise<void> {
  const session = currentSyncSession();
  await runServerAction(() => apiService.revokePartner(linkId), refusedMessage).catch((failure) =>
    assertEnded(session, linkId, failure),
  );
  const lists = await StorageService.getPartnerCache();
  const without = (links: PartnerConnection[] = []) => links.filter(({ id }) => id !== linkId);
  await storeLinks(session, { outgoing: without(lists?.outgoing), incoming: without(lists?.incoming) });
}
