import type { GestureResponderEvent } from 'react-native';

/** Longer than the pause between the two taps of a double tap, and further than they land apart. */
const PAUSE_MS = 300;
const REACH = 20;

let last = { control: '', at: 0, x: Number.NaN, y: Number.NaN };

/**
 * Quick taps at one place are all meant for the control that lay there at the first. Tells whether that was another one,
 * which has made way for this since: it opened a sheet, say, or its row has gone. Without a finger, none is stray.
 */
export function isStray(control: string, event?: GestureResponderEvent): boolean {
  const { pageX: x = Number.NaN, pageY: y = Number.NaN, timestamp } = event?.nativeEvent ?? {};
  // When the finger tapped: a busy phone hears of it late.
  const at = timestamp ?? event?.timeStamp ?? 0;
  const isInRun = at - last.at < PAUSE_MS && Math.hypot(x - last.x, y - last.y) < REACH;
  last = { control: isInRun ? last.control : control, at, x, y };
  return last.control !== control;
}
