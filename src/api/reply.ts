import { isRecord } from '@/base/guards';
import { connectionError } from './apiError';
import type { ApiResponse } from './types';

const BLOCK_SECONDS = { least: 15, most: 120, unstated: 45 };

/** The reply's JSON object; an empty one when the body is anything else. */
export async function readBody(response: Response): Promise<Record<string, unknown>> {
  try {
    const body: unknown = await response.json();
    return isRecord(body) ? body : {};
  } catch (failure) {
    // A body that breaks off fails as a TypeError. Taken for an empty one, it would pass for a success.
    if (response.ok && isRecord(failure) && failure.name === 'TypeError') throw connectionError(failure);
    return {};
  }
}

export function withSuccessFlag(body: Record<string, unknown>): ApiResponse<object> {
  const flag = body.success === undefined ? body.status : body.success;
  const success = flag === undefined || Boolean(flag);
  return { ...body, success, status: success };
}

export function secondsToBlock(retryAfter: string | null): number {
  const seconds = Number(retryAfter);
  if (!Number.isFinite(seconds) || seconds <= 0) return BLOCK_SECONDS.unstated;
  return Math.min(BLOCK_SECONDS.most, Math.max(BLOCK_SECONDS.least, seconds));
}

/** The list in a reply's `data`; an empty one when there is none or the request fails. */
export function listOrEmpty<Item>(reply: Promise<{ data?: Item[] }>): Promise<Item[]> {
  return reply.then(
    ({ data }) => (Array.isArray(data) ? data : []),
    () => [],
  );
}
