type Listener = () => void;

const listeners = new Set<Listener>();

export function subscribe(listener: Listener): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

export function notifyListeners(): void {
  // Over a copy: a listener that subscribes anew would otherwise be called without end.
  for (const listener of [...listeners]) {
    try {
      if (listeners.has(listener)) listener();
    } catch (error) {
      console.error('Storage listener execution error:', error);
    }
  }
}
