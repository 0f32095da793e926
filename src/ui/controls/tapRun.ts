/** Longer than the pause between the two taps of a double tap, and further than they land apart. */
const PAUSE_MS = 300;
const REACH = 32;

/** Longer than the store takes to answer, and shorter than she waits for a server. */
const ANSWER_MS = 500;

/** What a press tells of the finger. A browser's `detail` counts its taps: none for a key or a screen reader. */
type Press = {
  nativeEvent?: { pageX?: number; pageY?: number; timestamp?: number; detail?: number };
  timeStamp?: number;
};

const NOWHERE = Number.NaN;
let last = { control: '', at: 0, x: NOWHERE, y: NOWHERE };
let heardAt = 0;

/**
 * Quick taps at one place are all meant for the control that lay there at the first. Tells whether that was another one,
 * which has made way for this since: it opened a sheet, say, or its row has gone. Without a finger, none is stray.
 */
export function isStray(control: string, { nativeEvent = {}, timeStamp = 0 }: Press = {}): boolean {
  const { pageX = NOWHERE, pageY = NOWHERE, timestamp, detail } = nativeEvent;
  const [x, y] = detail === 0 ? [NOWHERE, NOWHERE] : [pageX, pageY];
  // When the finger tapped: a busy phone hears of it late.
  const at = timestamp ?? timeStamp;
  const isInRun = at - last.at < PAUSE_MS && Math.hypot(x - last.x, y - last.y) < REACH;
  last = { control: isInRun ? last.control : control, at, x, y };
  heardAt = Date.now();
  return last.control !== control;
}

/**
 * What the last tap has begun is not to be begun again by the next of its run, however soon it ends. For what a second tap
 * would undo or double, and what shows only once it is stored: until then the control's state can't tell.
 */
export function endTapRun(): void {
  last.control = '';
}

/** Whether something that opens now answers her tap, and doesn't come by itself. */
export const hasJustTapped = () => Date.now() - heardAt < ANSWER_MS;
