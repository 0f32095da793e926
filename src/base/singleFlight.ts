export type SingleFlight<T> = {
  /** Starts the task, or hands out the pending result of the one that is already running. */
  run(task: () => Promise<T>): Promise<T>;
  /** The result of the task that is running now, if there is one. */
  pending(): Promise<T> | undefined;
  /** Lets the running task end on its own: the next `run` starts afresh. */
  forget(): void;
};

export function createSingleFlight<T>(): SingleFlight<T> {
  let current: Promise<T> | undefined;
  return {
    run(task) {
      if (current) return current;
      const flight = task().finally(() => {
        // A forgotten task must not free the place of its successor.
        if (current === flight) current = undefined;
      });
      current = flight;
      return flight;
    },
    pending: () => current,
    forget() {
      current = undefined;
    },
  };
}
