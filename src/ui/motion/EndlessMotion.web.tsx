import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { type EndlessMotionProps, roundOf, TRANSFORM_UNITS } from './endlessPath';
import { useMayMove } from './useMayMove';

/** In a browser `Animated` works out every frame in script, and an endless loop would keep taps waiting. */
export function EndlessMotion(props: EndlessMotionProps) {
  const { perspective, isMoving = true, style, children } = props;
  const { roundMs, moments, opacity, transforms } = roundOf(props);
  const moves = useMayMove() && isMoving;
  const view = useRef<View>(null);

  const depth = perspective ? `perspective(${perspective}px) ` : '';
  const transformAt = (step: number) =>
    depth + transforms.map(({ name, values }) => `${name}(${values[step]}${TRANSFORM_UNITS[name]})`).join(' ');
  // As text, so that the same motion written anew doesn't start over.
  const frames = JSON.stringify(
    moments.map((_, step) => ({ transform: transformAt(step) || undefined, opacity: opacity?.[step] })),
  );

  useEffect(() => {
    if (!moves || !(view.current instanceof HTMLElement)) return;
    const loop = view.current.animate(JSON.parse(frames), { duration: roundMs, iterations: Number.POSITIVE_INFINITY });
    return () => loop.cancel();
  }, [frames, roundMs, moves]);

  return (
    <View ref={view} style={style}>
      {children}
    </View>
  );
}
