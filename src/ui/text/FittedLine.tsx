import { useLayoutEffect, useRef } from 'react';
import { Platform, type Text } from 'react-native';
import { Label } from './Label';
import type { TextProps } from './Text';

const SMALLEST_SCALE = 0.75;

/** A browser can't shrink a text to fit, so there it is measured and zoomed. */
function fitInBrowser(line: unknown): void {
  if (Platform.OS !== 'web' || !(line instanceof HTMLElement)) return;
  line.style.zoom = '';
  const { clientWidth, scrollWidth } = line;
  if (scrollWidth > clientWidth) line.style.zoom = String(Math.max(SMALLEST_SCALE, (clientWidth - 2) / scrollWidth));
}

/** One line of text, as wide as its column, that shrinks before it is cut. */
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
