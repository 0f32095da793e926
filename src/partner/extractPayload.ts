import { isRecord } from '@/base/guards';
import type { ReceivedPayload } from './payload';
import { filterPayload, type LinkPermissions } from './permissions';

/**
 * The payload of a cycle status, or the record itself if it is one. The status's switches are applied
 * here, so that no screen and no widget can show what the tracker has hidden.
 */
export function extractPayload(record: unknown): ReceivedPayload | null {
  if (!isRecord(record)) return null;
  if (isRecord(record.shared_payload)) {
    return filterPayload(record.shared_payload as ReceivedPayload, record.permissions as LinkPermissions);
  }
  const isPayload = typeof record.cyclePhase === 'string' || typeof record.currentCycleDay === 'number';
  return isPayload ? (record as ReceivedPayload) : null;
}
