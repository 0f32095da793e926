/** Moves the fake clock on and lets what its timers started end. Tests that draw take `wait` from `render`. */
export const advanceClock = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

const RightDate = Date;

/** From here on, whoever asks for the present is told a time that is wrong by so many milliseconds. */
export function setClockError(ms: number): void {
  class WrongDate extends RightDate {
    constructor(...given: []) {
      super(...((given.length > 0 ? given : [WrongDate.now()]) as []));
    }

    static override now = () => RightDate.now() + ms;
  }
  globalThis.Date = ms ? (WrongDate as DateConstructor) : RightDate;
}
