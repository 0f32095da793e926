import { createListeners } from '@/base/listeners';
import { takeLaunchAddress } from './launchAddress';
import type { LinkHost } from './linkHost';

const WEB_PAGE = /^https?:/i;
const OTHER_APP = /^(tel|mailto|sms):/i;
const THIS_APP = /^miravel:/i;

const listeners = createListeners<[url: string]>();

/** The page's address is a link when it says more than where the app lives. */
function linkIn(address: string): string | null {
  const { pathname, search, hash } = new URL(address);
  const isBare = !search && !hash && (pathname === '/' || pathname === '/index.html');
  return isBare ? null : address;
}

const canOpen = (url: string) => [WEB_PAGE, OTHER_APP, THIS_APP].some((kind) => kind.test(url));

export const linkHost: LinkHost = {
  canOpen: async (url) => canOpen(url),

  async open(url) {
    if (!canOpen(url)) throw new Error('A browser cannot open this kind of link.');
    // As on a phone, a link in the app's own scheme comes straight back to it.
    if (THIS_APP.test(url)) listeners.notify(url);
    else window.open(url, WEB_PAGE.test(url) ? '_blank' : '_self', 'noopener,noreferrer');
  },

  getLaunchLink: async () => linkIn(takeLaunchAddress()),

  subscribe(listener) {
    // An address that she goes back to has a state, and its link was followed before.
    const onChange = ({ state }: PopStateEvent) => {
      const link = state ? null : linkIn(location.href);
      if (link) listener(link);
    };
    const unsubscribe = listeners.subscribe(listener);
    window.addEventListener('popstate', onChange);
    return () => {
      unsubscribe();
      window.removeEventListener('popstate', onChange);
    };
  },
};
