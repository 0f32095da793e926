type Timer = { at: number; action: () => void; every?: number; isScript: boolean };

/**
 * The phone's time. It stands still while the app computes, and waiting costs nothing: `pass` jumps from one timer to
 * the next. In the background the script's own timers rest, as on Android, while answers of the device still arrive.
 */
export function createClock(start: Date) {
  let now = start.getTime();
  let nextId = 1;
  let doScriptTimersRest = false;
  const timers = new Map<number, Timer>();

  function nextDue(until: number) {
    let next: [number, Timer] | undefined;
    for (const entry of timers) {
      const isAwake = !(doScriptTimersRest && entry[1].isScript);
      if (isAwake && entry[1].at <= until && (!next || entry[1].at < next[1].at)) next = entry;
    }
    return next;
  }

  function add(timer: Timer) {
    timers.set(nextId, timer);
    return nextId++;
  }

  return {
    now: () => now,
    /** An answer of the device, which comes as a task of its own. */
    answer: (action: () => void, ms = 1) => add({ at: now + ms, action, isScript: false }),
    /** `setTimeout` and, with `repeats`, `setInterval`. */
    setTimer(action: () => void, delay = 0, repeats = false) {
      const ms = Math.max(1, Number(delay) || 0);
      return add({ at: now + ms, action, every: repeats ? ms : undefined, isScript: true });
    },
    clearTimer: (id: number) => void timers.delete(id),
    restScriptTimers(doRest: boolean) {
      doScriptTimersRest = doRest;
    },
    /** The app's process ends, and with it whatever it waited for. */
    clear: () => timers.clear(),

    pass(ms: number) {
      const until = now + ms;
      for (let due = nextDue(until); due; due = nextDue(until)) {
        const [id, timer] = due;
        now = Math.max(now, timer.at);
        if (timer.every) timer.at = now + timer.every;
        else timers.delete(id);
        timer.action();
      }
      now = until;
    },
  };
}

export type Clock = ReturnType<typeof createClock>;
