import { isSessionRejected, messageOf, statusOf } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import { calculateCyclePrediction } from '@/prediction/cyclePrediction';
import type { CyclePrediction } from '@/prediction/types';
import { readCycleRecords } from '@/storage/cycleRecords';
import { withMarks } from '@/storage/pregnancy';
import { resolveAppMode } from '@/storage/profile';
import { readIntactRecord } from '@/storage/records';
import { StorageService } from '@/storage/storageService';
import type { PartnerCycleStatus, ServerId } from '@/storage/types';
import { buildPayload } from './buildPayload';
import { extractPayload } from './extractPayload';
import { describeLinks, refreshLinks } from './links';
import { type OutgoingCycle, outgoingCycle } from './outgoingCycle';
import { predictFromPayload } from './partnerPrediction';
import { type PartnerCyclePayload, type ReceivedPayload, selfSyncHash } from './payload';
import {
  currentSyncSession,
  joinUnlessForced,
  type PartnerConnectionState,
  type PartnerStatusResult,
  type PartnerSyncResult,
  type SyncSession,
} from './syncSession';

export type { PartnerConnectionState, PartnerStatusResult, PartnerSyncResult };

type InspectionOptions = { forceFresh?: boolean };

const AUTO_SYNC_DELAY_MS = 750;
/** In place of the hash of a cycle that her partner is known to have. */
const UNCONFIRMED = 'unconfirmed';

let pushTimer: ReturnType<typeof setTimeout> | undefined;

const notSynced = (message: string): PartnerSyncResult => ({ synced: false, message });
const unchanged = (data: PartnerCycleStatus | null): PartnerStatusResult => ({
  updated: false,
  notModified: true,
  data,
});
const storedStatus = async () => unchanged(await StorageService.getPartnerCycleData());

async function pushCycle(session: SyncSession, language: string, isForced: boolean): Promise<PartnerSyncResult> {
  if (resolveAppMode(await StorageService.getProfile()) === 'partner') {
    return notSynced('Skipped self-sync in Partner Companion mode');
  }
  if (!(await apiService.getToken())) return notSynced('Not logged in');

  const { payload, withheld, modeChangedAt } = await PartnerService.buildOutgoingCycle(language);
  if (!payload) return notSynced(`Cycle withheld: ${withheld}`);
  const hash = selfSyncHash(payload);
  if (!isForced && hash === (await StorageService.getPartnerSelfSyncHash())) {
    return notSynced('No change detected, skipped sync');
  }

  session.assertCurrent();
  // Forgotten first: a push may arrive although its reply is lost, and what takes the change back has to follow it,
  // also after a restart.
  await StorageService.savePartnerSelfSyncHash(UNCONFIRMED);
  session.assertCurrent();
  const reply = await apiService.syncPartnerCycle(payload, undefined, { modeChangedAt });
  if (!reply.success) return notSynced('Sync failed on server');
  session.assertCurrent();
  await StorageService.savePartnerSelfSyncHash(hash);
  return { synced: true, message: `Synced with ${reply.data?.synced_partners_count || 1} partner(s)` };
}

/** In her own language, as her home sends it: in another one the same cycle passes for a change, and is sent anew. */
async function pushLatestChange(chosen?: string): Promise<void> {
  const language = chosen ?? (await StorageService.getProfile())?.language;
  const joinsOlderPush = currentSyncSession().push.pending() !== undefined;
  await PartnerService.autoSyncIfChanged(language);
  // That push had built its payload before the change.
  if (joinsOlderPush) await PartnerService.autoSyncIfChanged(language);
}

/** The right to see her cycle ends with the session. */
async function dropCycleIfSignedOut(): Promise<void> {
  if ((await StorageService.getPartnerCycleData()) && !(await apiService.getToken())) {
    await StorageService.savePartnerCycleData(null);
  }
}

/** Runs a read of the links or the cycle. Two refusals say that what the phone holds may no longer be shown. */
async function askServer<T>(session: SyncSession, signedOut: T, ask: (relists: boolean) => Promise<T>): Promise<T> {
  try {
    if (await apiService.getToken()) return await ask(false);
  } catch (failure) {
    session.assertCurrent();
    if (statusOf(failure) === 404) return ask(true);
    if (isSessionRejected(failure)) await apiService.dropSessionIfRevoked();
    await dropCycleIfSignedOut();
    throw failure;
  }
  await dropCycleIfSignedOut();
  return signedOut;
}

function fetchStatus(session: SyncSession, isForced: boolean): Promise<PartnerStatusResult> {
  return askServer(session, unchanged(null), async (relists) => {
    const bypassCache = isForced || relists;
    const known = !bypassCache && session.listCooldown.isRunning() ? await StorageService.getPartnerCache() : null;
    const link = describeLinks(known).activeConnection ?? (await refreshLinks(session, bypassCache)).activeConnection;
    session.assertCurrent();
    return PartnerService._fetchCycleStatusForConnection(link?.id, isForced);
  });
}

function inspect(session: SyncSession, { forceFresh = false }: InspectionOptions): Promise<PartnerConnectionState> {
  return askServer(session, describeLinks(null), async (relists) => {
    const state = await refreshLinks(session, forceFresh || relists);
    if (!state.activeConnection) return state;

    let fetched: PartnerCycleStatus | null = null;
    session.assertCurrent();
    if (forceFresh || !session.statusCooldown.isRunning()) {
      fetched = (await PartnerService._fetchCycleStatusForConnection(state.activeConnection.id, forceFresh)).data;
      session.statusCooldown.start();
    }
    return { ...state, cycleData: fetched ?? (await StorageService.getPartnerCycleData()) };
  });
}

async function storedState(): Promise<PartnerConnectionState> {
  const [lists, cycleData] = await Promise.all([
    StorageService.getPartnerCache(),
    StorageService.getPartnerCycleData(),
  ]);
  return { ...describeLinks(lists), cycleData };
}

/** The hash outlives a disconnect. Sent without the cycle, it would be answered "not modified" for good. */
async function hashOfHeldCycle(): Promise<string | undefined> {
  const [held, hash] = await Promise.all([
    StorageService.getPartnerCycleData(),
    StorageService.getPartnerPayloadHash(),
  ]);
  return (held && hash) || undefined;
}

/** Carries the cycle from the tracker's phone to the partner's. Without the server it answers from the store. */
export const PartnerService = {
  extractPayload,

  /** Rejects when a record can't be read: taken for an empty one, it would tell of a cycle that isn't hers. */
  async buildCurrentCyclePayload(language = 'en'): Promise<PartnerCyclePayload> {
    const stored = await readCycleRecords(readIntactRecord);
    const records = { ...stored, periodLogs: withMarks(stored.periodLogs, stored.profile) };
    const now = new Date();
    const prediction = calculateCyclePrediction(records.profile, records.periodLogs, now, language);
    return buildPayload(records, prediction, now, language === 'hi');
  },

  /** Whatever leaves the phone is built through this. */
  buildOutgoingCycle: (language = 'en'): Promise<OutgoingCycle> =>
    outgoingCycle(() => PartnerService.buildCurrentCyclePayload(language)),

  /** Fills every gap of the payload, so screens and widgets read `shownCycle` instead. */
  buildPredictionFromPartnerPayload(payload: ReceivedPayload, language = 'en', today = new Date()): CyclePrediction {
    return predictFromPayload(payload, today, language === 'hi');
  },

  scheduleAutoSync(language?: string, delayMs = AUTO_SYNC_DELAY_MS): void {
    clearTimeout(pushTimer);
    pushTimer = setTimeout(() => pushLatestChange(language), delayMs);
  },

  autoSyncIfChanged(language = 'en', force = false): Promise<PartnerSyncResult> {
    const session = currentSyncSession();
    return joinUnlessForced(session.push, force, () =>
      pushCycle(session, language, force).catch((failure) => notSynced(messageOf(failure) || 'Auto sync error')),
    );
  },

  fetchPartnerStatusWithHashCheck(bypassCache = false): Promise<PartnerStatusResult> {
    const session = currentSyncSession();
    if (!bypassCache && session.statusCooldown.isRunning()) return session.statusFetch.pending() ?? storedStatus();
    return joinUnlessForced(session.statusFetch, bypassCache, () =>
      fetchStatus(session, bypassCache).catch(storedStatus).finally(session.statusCooldown.start),
    );
  },

  autoConnectOrInspectPartnerState(options: InspectionOptions = {}): Promise<PartnerConnectionState> {
    const session = currentSyncSession();
    return joinUnlessForced(session.inspection, Boolean(options.forceFresh), () =>
      inspect(session, options).catch(storedState),
    );
  },

  /** Asks past every cool-down and cache, and rejects when the server can't be reached. */
  refreshPartnerState(): Promise<PartnerConnectionState> {
    PartnerService.invalidateSyncCooldowns();
    return inspect(currentSyncSession(), { forceFresh: true });
  },

  /** Rejects when the server can't be reached. */
  async _fetchCycleStatusForConnection(linkId?: ServerId | null, bypassCache = false): Promise<PartnerStatusResult> {
    if (!linkId) return unchanged(null);
    const session = currentSyncSession();
    const lastHash = bypassCache ? undefined : await hashOfHeldCycle();
    const reply = await apiService.getPartnerCycleStatus(linkId, lastHash, { bypassCache });
    session.assertCurrent();

    const { data = null } = reply;
    if (!bypassCache && (data?.not_modified || reply.not_modified)) return storedStatus();
    if (!reply.success || !data?.shared_payload) return { updated: false, notModified: false, data };
    await StorageService.savePartnerCycleData(data, data.payload_hash);
    return { updated: true, notModified: false, data };
  },

  invalidateSyncCooldowns(): void {
    const { statusCooldown, listCooldown } = currentSyncSession();
    statusCooldown.end();
    listCooldown.end();
  },
};

/**
 * Pushes her cycle shortly after each change of the records, and drops a received one when the session has ended,
 * until the function it gives is called.
 */
export function startPartnerSync(): () => void {
  const unsubscribe = StorageService.subscribe(() => {
    PartnerService.scheduleAutoSync();
    void dropCycleIfSignedOut();
  });
  return () => {
    unsubscribe();
    clearTimeout(pushTimer);
  };
}
