import { useEffect, useEffectEvent, useRef } from 'react';

/** Tokens that leave the phone's balance may have moved to the server's, with a gift that it confirmed late. */
export function useLateCredit(localTokens: number, reloadWallet: () => unknown): void {
  const before = useRef(localTokens);
  const reload = useEffectEvent(reloadWallet);
  useEffect(() => {
    if (localTokens < before.current) reload();
    before.current = localTokens;
  }, [localTokens]);
}
