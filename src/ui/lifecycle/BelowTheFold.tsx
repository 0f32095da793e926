import { type ReactNode, useDeferredValue } from 'react';

/** The end of a long page. It is drawn after the first picture instead of holding that up. */
export function BelowTheFold({ children }: { children: ReactNode }) {
  return useDeferredValue(true, false) ? children : null;
}
