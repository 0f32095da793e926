import { ignoreFailure } from '@/base/failures';
import type { laterCode as onPhone } from './laterCode';

/** The bundler's loader. It fetches a file once, or again after a failure; the file only registers its modules. */
declare const __loadBundleAsync: (address: string) => Promise<void>;

const LONGEST_WAIT_FOR_IDLE_MS = 500;

/** Written into the page by `scripts/lib/bundle.ts`. The development server has no such list, and needs none. */
function listed(kind: 'shared' | 'rest'): string[] {
  return document.querySelector<HTMLMetaElement>(`meta[name="code-${kind}"]`)?.content.split(' ') ?? [];
}

const fetchShared = () => Promise.all(listed('shared').map((address) => __loadBundleAsync(address)));

const idleMoment = () =>
  new Promise((resolve) => {
    if (typeof requestIdleCallback === 'function') requestIdleCallback(resolve, { timeout: LONGEST_WAIT_FOR_IDLE_MS });
    else setTimeout(resolve);
  });

export const laterCode: typeof onPhone = {
  import: (load) => fetchShared().then(load),

  async fetchAhead() {
    for (const address of [...listed('shared'), ...listed('rest')]) {
      await idleMoment();
      // What fails here is asked for again by the tap that needs it.
      await __loadBundleAsync(address).catch(ignoreFailure);
    }
  },
};
