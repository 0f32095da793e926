/** Moves the fake clock on and lets what its timers started end. Tests that draw take `wait` from `render`. */
export const advanceClock = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
