import { connectionError } from './apiError';

/**
 * For a request that she waits for: once the time is up it fails as a lost connection does. The request itself goes
 * on, so the server may still act on it.
 */
export function answerWithin<Reply>(ms: number, request: Promise<Reply>): Promise<Reply> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(connectionError('The request timed out.')), ms);
    request.finally(() => clearTimeout(timer)).then(resolve, reject);
  });
}
