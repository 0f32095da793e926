import { type ReactNode, useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { createListeners } from '@/base/listeners';

/** Draws a banner in one window, or with null takes it away. */
type ToastHost = (banner: ReactNode) => void;

let newestFirst: ToastHost[] = [];
const listeners = createListeners();

function setHosts(hosts: ToastHost[]) {
  newestFirst = hosts;
  listeners.notify();
}

/** Nothing that a page draws can lie above a window, so an open window draws the page's toast. Gives the banner. */
export function useHostedToast(isOpen: boolean): ReactNode {
  const [banner, setBanner] = useState<ReactNode>(null);
  useLayoutEffect(() => {
    if (!isOpen) return;
    setHosts([setBanner, ...newestFirst]);
    return () => setHosts(newestFirst.filter((host) => host !== setBanner));
  }, [isOpen]);
  return isOpen ? banner : null;
}

/** Shows its child in the window that is on top when it appears, and in its own place once there is none. */
export function InTopWindow({ children }: { children: ReactNode }) {
  const [place, setPlace] = useState<{ host?: ToastHost }>();
  // Chosen after the first draw, by when a window that opens together with the toast is there.
  useEffect(() => setPlace({ host: newestFirst.at(0) }), []);
  const host = place?.host;
  const isHosted = useSyncExternalStore(listeners.subscribe, () => newestFirst.some((open) => open === host));
  useLayoutEffect(() => {
    if (!isHosted) return;
    host?.(children);
    return () => host?.(null);
  }, [host, isHosted, children]);
  return place && !isHosted ? children : null;
}
