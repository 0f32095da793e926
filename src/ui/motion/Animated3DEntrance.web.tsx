import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import { Box } from '../page/Box';
import { ENTRANCE, type EntranceProps } from './entrance';

const EASE_OUT_CUBIC = 'cubic-bezier(0.33, 1, 0.68, 1)';

/** Played by the browser itself: `Animated` would redraw each block in every frame, just while the screen is loading. */
export function Animated3DEntrance({ className, containerStyle, children, ...motion }: EntranceProps) {
  const view = useRef<View>(null);

  const enter = useEffectEvent(() => {
    if (!(view.current instanceof HTMLElement)) return;
    const { delay = 0, duration = ENTRANCE.durationMs, distance = ENTRANCE.distance } = motion;
    const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    const transform = isCalm ? 'none' : `translateY(${distance}px) scale(${ENTRANCE.scale})`;
    const timing = { delay, duration, easing: EASE_OUT_CUBIC, fill: 'backwards' } as const;
    view.current.animate([{ offset: 0, opacity: 0, transform }], timing);
  });
  useLayoutEffect(() => enter(), []);

  return (
    <View ref={view} style={containerStyle}>
      {className ? <Box className={className}>{children}</Box> : children}
    </View>
  );
}
