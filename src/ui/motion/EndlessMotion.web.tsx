import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { type EndlessMotionProps, roundOf, TRANSFORM_UNITS } from './endlessPath';
import { useMayMove } from './useMayMove';

/** In a browser `Animated` works out every frame in script, and an endless loop would keep taps waiting. */
export function EndlessMotion(props: EndlessMotionProps) {
  const { perspective, isMoving = true, isHeld = false, style, children } = props;
  const { roundMs, moments, opacity, transforms } = roundOf(props);
  const moves = useMayMove() && isMoving;
  const view = useRef<View>(null);
  /** How far into its round it was when it last stopped. */
  const reached = useRef(0);

  const depth = perspective ? `perspective(${perspective}px) ` : '';
  const transformAt = (step: number) =>
    depth + transforms.map(({ name, values }) => `${name}(${values[step]}${TRANSFORM_UNITS[name]})`).join(' ');
  // As text, so that the same motion written anew doesn't start over.
  const frames = JSON.stringify(
    moments.map((offset, step) => ({ offset, transform: transformAt(step) || undefined, opacity: opacity?.[step] })),
  );

  useEffect(() => {
    if (!moves) reached.current = 0;
    if (!moves || !(view.current instanceof HTMLElement)) return;
    const loop = view.current.animate(JSON.parse(frames), { duration: roundMs, iterations: Number.POSITIVE_INFINITY });
    loop.currentTime = reached.current * roundMs;
    if (isHeld) loop.pause();
    return () => {
      reached.current = (Number(loop.currentTime) / roundMs) % 1;
      loop.cancel();
    };
  }, [frames, roundMs, moves, isHeld]);

  return (
    <View ref={view} style={style}>
      {children}
    </View>
  );
}
