export type VaultKeyPair = { encKey: Uint8Array; macKey: Uint8Array };

/** Few, because these are live keys. */
const MOST_PAIRS = 9;

const pairs = new Map<string, Promise<VaultKeyPair>>();

/** Holds the derivation from its start, so that one still under way can't refill a cache just cleared. */
export function cachedKeyPair(name: string, derive: () => Promise<VaultKeyPair>): Promise<VaultKeyPair> {
  const held = pairs.get(name);
  if (held) return held;
  if (pairs.size >= MOST_PAIRS) pairs.clear();
  const pair = derive();
  pairs.set(name, pair);
  return pair;
}

export function clearVaultKeyCache(): void {
  pairs.clear();
}
