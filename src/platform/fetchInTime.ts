import { MINUTE_MS } from '@/base/dates';
import { watchedFetch } from './watchedFetch';

/** Android's transport has no limit of its own, and would wait on a stalled connection until the app is killed. */
const TIME_LIMIT_MS = 2 * MINUTE_MS;

/**
 * Sends a request and reads its reply. When both together take too long, it hangs up and fails with "timed out". A
 * transfer may take as long as it moves: for that, the limit is one of silence.
 */
export function fetchInTime<T>(
  url: string,
  init: RequestInit,
  read: (response: Response) => Promise<T>,
  isTransfer = false,
): Promise<T> {
  const line = new AbortController();
  const hangUp = () => line.abort();
  if (init.signal?.aborted) hangUp();
  init.signal?.addEventListener('abort', hangUp);

  return new Promise((resolve, reject) => {
    function giveUp() {
      reject(new Error('The request timed out.'));
      hangUp();
    }
    let timer = setTimeout(giveUp, TIME_LIMIT_MS);
    function waitAnew() {
      clearTimeout(timer);
      timer = setTimeout(giveUp, TIME_LIMIT_MS);
    }

    const request = { ...init, signal: line.signal };
    const ask = async () => read(await (isTransfer ? watchedFetch(url, request, waitAnew) : fetch(url, request)));
    ask()
      .finally(() => {
        clearTimeout(timer);
        init.signal?.removeEventListener('abort', hangUp);
      })
      .then(resolve, reject);
  });
}
