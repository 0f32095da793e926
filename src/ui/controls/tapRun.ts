/** Longer than the pause between the two taps of a double tap, and further than they land apart. */
const PAUSE_MS = 300;
const REACH = 32;

/** How far beside a control a tap may lie that was meant for it. */
const SLIP = 8;

/** Longer than the store takes to answer, and shorter than she waits for a server. */
const ANSWER_MS = 500;

type Box = Pick<DOMRect, 'left' | 'top' | 'right' | 'bottom'>;

/** What a press tells of the finger. A browser's `detail` counts its taps: none for a key or a screen reader. */
type Press = {
  nativeEvent?: { pageX?: number; pageY?: number; timestamp?: number; detail?: number };
  timeStamp?: number;
  currentTarget?: { getBoundingClientRect: () => Box };
};

/** Where a control took a tap, and the box that the control then filled. */
type Tap = { control: string; box?: Box; at: number; x: number; y: number };

const isOn = ({ left, top, right, bottom }: Box, { x, y }: Tap, slip = 0) =>
  x >= left - slip && x <= right + slip && y >= top - slip && y <= bottom + slip;

/** Android doesn't know where a control lies that is still moving: its box misses even its own tap. */
const takesOnly = (tap: Tap, other: Tap) => tap.box !== undefined && isOn(tap.box, tap) && !isOn(tap.box, other, SLIP);

const NOWHERE = Number.NaN;
let last: Tap = { control: '', at: 0, x: NOWHERE, y: NOWHERE };
let heardAt = 0;

/**
 * Quick taps at one place are all meant for the control that lay there at the first. Tells whether that was another one,
 * which has made way for this since: it opened a sheet, say, or its row has gone. Two that lie side by side each take their
 * own: neither reaches to the tap on the other. Without a finger, none is stray.
 */
export function isStray(control: string, { nativeEvent = {}, timeStamp = 0, currentTarget }: Press = {}): boolean {
  const { pageX = NOWHERE, pageY = NOWHERE, timestamp, detail } = nativeEvent;
  const [x, y] = detail === 0 ? [NOWHERE, NOWHERE] : [pageX, pageY];
  // When the finger tapped: a busy phone hears of it late.
  const tap: Tap = { control, box: currentTarget?.getBoundingClientRect(), at: timestamp ?? timeStamp, x, y };
  const isClose = tap.at - last.at < PAUSE_MS && Math.hypot(x - last.x, y - last.y) < REACH;
  const areNeighbours = takesOnly(last, tap) && takesOnly(tap, last);
  const isMeantForLast = isClose && control !== last.control && !areNeighbours;
  last = isMeantForLast ? { ...last, at: tap.at } : tap;
  heardAt = Date.now();
  return isMeantForLast;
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
