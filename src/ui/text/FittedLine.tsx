import { useLayoutEffect, useRef } from 'react';
import { Platform, type Text } from 'react-native';
import { Label } from './Label';
import type { TextProps } from './Text';

const SMALLEST_SCALE = 0.75;

const waiting = new Set<HTMLElement>();

/** All are measured before any is changed: each change in between would have the page laid out again. */
function fitWaitingLines(): void {
  const lines = [...waiting];
  waiting.clear();
  for (const line of lines) line.style.zoom = '';
  const measured = lines.map((line) => ({ line, room: line.clientWidth, needed: line.scrollWidth }));
  for (const { line, room, needed } of measured) {
    if (needed > room) line.style.zoom = String(Math.max(SMALLEST_SCALE, (room - 2) / needed));
  }
}

/** A browser can't shrink a text to fit, so there it is measured and zoomed, before it is painted. */
function fitInBrowser(line: unknown): void {
  if (Platform.OS !== 'web' || !(line instanceof HTMLElement)) return;
  if (waiting.size === 0) queueMicrotask(fitWaitingLines);
  waiting.add(line);
}

/**
 * One line of text, as wide as its column, that shrinks before it is cut. Give its box a least height, never a fixed one:
 * Android would shrink the letters to dust.
 */
export function FittedLine(props: TextProps) {
  const line = useRef<Text>(null);
  useLayoutEffect(() => fitInBrowser(line.current));
  return (
    <Label
      ref={line}
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={SMALLEST_SCALE}
      onLayout={() => fitInBrowser(line.current)}
      {...props}
    />
  );
}
