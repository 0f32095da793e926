import { ignoreFailure, logFailure } from '@/base/failures';
import { STORAGE_KEYS, type StoreKey } from './keys';
import { notifyListeners } from './notices';
import { changeRecords, readRecordOr, readTextOrNull, writeText } from './records';
import type { BroadcastNotification, PartnerConnectionLists, PartnerCycleStatus } from './types';

const { NOTIFICATIONS_CACHE, PARTNER_CACHE, PARTNER_CYCLE_DATA, PARTNER_PAYLOAD_HASH, PARTNER_SELF_SYNC_HASH } =
  STORAGE_KEYS;

/** The server is polled: a reply that brings nothing new must not make every screen reload. */
function cacheIfChanged(key: StoreKey, reply: unknown, hash?: { key: StoreKey; text: string }): Promise<void> {
  return changeRecords(async (turn) => {
    const text = JSON.stringify(reply);
    const isSame = (await turn.readText(key)) === text && (!hash || (await turn.readText(hash.key)) === hash.text);
    if (isSame) return;
    await turn.writeText(key, text);
    if (hash) await turn.writeText(hash.key, hash.text);
    notifyListeners();
  });
}

export const serverCacheStore = {
  getCachedNotifications: () => readRecordOr<BroadcastNotification[]>(NOTIFICATIONS_CACHE, []),

  saveCachedNotifications: (notifications: readonly BroadcastNotification[]) =>
    cacheIfChanged(NOTIFICATIONS_CACHE, notifications).catch(logFailure('Failed to cache notifications:')),

  getPartnerCache: () => readRecordOr<PartnerConnectionLists | null>(PARTNER_CACHE, null),

  savePartnerCache: (lists: PartnerConnectionLists) =>
    cacheIfChanged(PARTNER_CACHE, lists).catch(logFailure('Failed to cache partner data:')),

  getPartnerCycleData: () => readRecordOr<PartnerCycleStatus | null>(PARTNER_CYCLE_DATA, null),

  /** Without a hash the stored one stays. */
  savePartnerCycleData(status?: PartnerCycleStatus | null, payloadHash?: string | null): Promise<void> {
    const hash = payloadHash ? { key: PARTNER_PAYLOAD_HASH, text: payloadHash } : undefined;
    return cacheIfChanged(PARTNER_CYCLE_DATA, status ?? null, hash).catch(
      logFailure('Failed to save partner cycle data:'),
    );
  },

  getPartnerPayloadHash: () => readTextOrNull(PARTNER_PAYLOAD_HASH),

  getPartnerSelfSyncHash: () => readTextOrNull(PARTNER_SELF_SYNC_HASH),

  savePartnerSelfSyncHash: (hash: string) => writeText(PARTNER_SELF_SYNC_HASH, hash).catch(ignoreFailure),
};
