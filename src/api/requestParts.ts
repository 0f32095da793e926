import type { ServerId } from '@/storage/types';
import type { ApiRequestOptions } from './types';

/** The options of a POST, with the body written as JSON when there is one. */
export function post(body?: object, options?: ApiRequestOptions): ApiRequestOptions {
  return { ...options, method: 'POST', ...(body && { body: JSON.stringify(body) }) };
}

/** "/" and the id, encoded so that it can't reach another route; nothing when there is no id. */
export function idSegment(id?: ServerId | null): string {
  const encoded = encodeURIComponent(id ?? '');
  return encoded && `/${encoded}`;
}
