import { MINUTE_MS } from '@/base/dates';

/** Android's transport has no limit of its own, and would wait on a stalled connection until the app is killed. */
const TIME_LIMIT_MS = 2 * MINUTE_MS;

/** Sends a request and reads its reply. When both together take too long, it hangs up and fails with "timed out". */
export function fetchInTime<T>(url: string, init: RequestInit, read: (response: Response) => Promise<T>): Promise<T> {
  const line = new AbortController();
  const hangUp = () => line.abort();
  if (init.signal?.aborted) hangUp();
  init.signal?.addEventListener('abort', hangUp);

  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => {
      reject(new Error('The request timed out.'));
      hangUp();
    }, TIME_LIMIT_MS);
    const ask = async () => read(await fetch(url, { ...init, signal: line.signal }));
    ask()
      .finally(() => {
        clearTimeout(timer);
        init.signal?.removeEventListener('abort', hangUp);
      })
      .then(resolve, reject);
  });
}
