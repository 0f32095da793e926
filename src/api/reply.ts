import { isRecord } from '@/base/guards';
import { clamp } from '@/base/rounding';
import { connectionError } from './apiError';
import type { ApiResponse } from './types';

const BLOCK_SECONDS = { least: 15, most: 120, unstated: 45 };

function promisesJson({ status, headers }: Response): boolean {
  const hasBody = status !== 204 && headers.get('Content-Length') !== '0';
  return hasBody && /\bjson\b/i.test(headers.get('Content-Type') ?? '');
}

/** The reply's JSON object; nothing when the body is anything else. */
export async function readBody(response: Response): Promise<Record<string, unknown> | undefined> {
  try {
    const body: unknown = await response.json();
    return isRecord(body) ? body : undefined;
  } catch (failure) {
    // Taken for an empty one, a body that breaks off would pass for a success. A browser fails on it with a
    // TypeError; Android hands over the part that has arrived, which shows only by not being the promised JSON.
    const isBrokenOff = (isRecord(failure) && failure.name === 'TypeError') || promisesJson(response);
    if (response.ok && isBrokenOff) throw connectionError(failure);
    return undefined;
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
  return clamp(seconds, BLOCK_SECONDS.least, BLOCK_SECONDS.most);
}

/** The list in a reply's `data`; an empty one when there is none or the request fails. */
export function listOrEmpty<Item>(reply: Promise<{ data?: Item[] }>): Promise<Item[]> {
  return reply.then(
    ({ data }) => (Array.isArray(data) ? data : []),
    () => [],
  );
}
