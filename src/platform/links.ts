import { linkHost } from './linkHost';

/** These run code or reach local data instead of handing over to another app. */
const REFUSED_SCHEMES = /^(javascript|data|vbscript|blob|file|content|intent):/i;

function isSafe(url: string): boolean {
  // Browsers skip blanks and control characters, even inside a scheme.
  const compact = url.replace(/[\s\p{Cc}]/gu, '');
  return compact !== '' && !REFUSED_SCHEMES.test(compact);
}

export const links = {
  /** Whether some app takes the link. Rejects when the device can't be asked. */
  canOpen: async (url: string): Promise<boolean> => isSafe(url) && linkHost.canOpen(url.trim()),

  /** Rejects when the link is unsafe or no app takes it. */
  async open(url: string): Promise<void> {
    if (!isSafe(url)) throw new Error('This kind of link is never opened.');
    await linkHost.open(url.trim());
  },

  /** The link that started the app; in the browser the page's address, unless that is bare. */
  getLaunchLink: (): Promise<string | null> => linkHost.getLaunchLink(),

  /** Links that arrive while the app runs; returns the call that ends the subscription. */
  subscribe: (listener: (url: string) => void): (() => void) => linkHost.subscribe(listener),
};

/** Opens a link outside the app, wherever it came from, and tells whether it did. Never fails. */
export const openExternal = (url: string): Promise<boolean> =>
  links.open(url).then(
    () => true,
    () => false,
  );
