import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { type EndlessMotionProps, roundOf, TRANSFORM_UNITS } from './endlessPath';
import { useMayMove } from './useMayMove';

function keyframesOf(path: EndlessMotionProps) {
  const { roundMs, moments, opacity, transforms } = roundOf(path);
  const depth = path.perspective ? `perspective(${path.perspective}px) ` : '';
  const frames = moments.map((offset, step) => {
    const transform =
      depth + transforms.map(({ name, values }) => `${name}(${values[step]}${TRANSFORM_UNITS[name]})`).join(' ');
    return { offset, ...(transform && { transform }), ...(opacity && { opacity: opacity[step] }) };
  });
  return { frames, roundMs };
}

/** In a browser `Animated` works out every frame in script, and an endless loop would keep taps waiting. */
export function EndlessMotion(props: EndlessMotionProps) {
  const { isMoving = true, isHeld = false, startAt = 0, style, children, ...path } = props;
  const moves = useMayMove() && isMoving;
  const view = useRef<View>(null);
  /** How far into its round it was when it last stopped. */
  const reached = useRef(startAt);

  // As text, so that the same motion written anew doesn't start over.
  const pathText = JSON.stringify(path);

  useEffect(() => {
    if (!moves) reached.current = startAt;
    if (!moves || !(view.current instanceof HTMLElement)) return;
    const { frames, roundMs } = keyframesOf(JSON.parse(pathText));
    const loop = view.current.animate(frames, { duration: roundMs, iterations: Number.POSITIVE_INFINITY });
    loop.currentTime = reached.current * roundMs;
    if (isHeld) loop.pause();
    return () => {
      reached.current = (Number(loop.currentTime) / roundMs) % 1;
      loop.cancel();
    };
  }, [pathText, moves, isHeld, startAt]);

  return (
    <View ref={view} style={style}>
      {children}
    </View>
  );
}
