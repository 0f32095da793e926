/** Listeners that are called in the order of subscription. One that throws stops neither the others nor the caller. */
export function createListeners<Args extends unknown[] = []>(onFailure?: (error: unknown) => void) {
  const listeners = new Set<(...args: Args) => void>();
  return {
    /** Gives the call that ends the subscription. */
    subscribe(listener: (...args: Args) => void): () => void {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },

    notify(...args: Args): void {
      // Over a copy: a listener that subscribes anew would otherwise be called without end.
      for (const listener of [...listeners]) {
        try {
          if (listeners.has(listener)) listener(...args);
        } catch (error) {
          onFailure?.(error);
        }
      }
    },
  };
}
