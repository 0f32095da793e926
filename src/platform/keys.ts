export type Arrow = 'left' | 'right' | 'up' | 'down';

/** A phone has no keys. Returns the call that ends the listening. */
export function listenToKeys(_listener: (key: string) => boolean): () => void {
  return () => {};
}

export function listenToArrowKeys(_listener: (arrow: Arrow) => void): () => void {
  return () => {};
}
