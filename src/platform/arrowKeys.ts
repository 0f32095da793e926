export type Arrow = 'left' | 'right' | 'up' | 'down';

/** A phone has none. Returns the call that ends the listening. */
export function listenToArrowKeys(_listener: (arrow: Arrow) => void): () => void {
  return () => {};
}
