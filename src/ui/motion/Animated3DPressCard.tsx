import type { ReactNode } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Touchable, type TouchableProps } from '../controls/Touchable';
import { cn } from '../look/cn';
import { Box } from '../page/Box';
import { springTo, useMotionValue } from './motion';
import { useReducedMotion } from './useReducedMotion';

const POSES = {
  hovered: { at: -1, tension: 220, friction: 18 },
  resting: { at: 0, tension: 200, friction: 18 },
  pressed: { at: 1, tension: 280, friction: 20 },
};

type PressCardProps = Omit<TouchableProps, 'children' | 'style' | 'haptic'> & {
  haptic?: 'selection' | 'light' | 'none';
  pressedScale?: number;
  /** Accepted, without effect. */
  tiltDeg?: number;
  perspective?: number;
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Makes a whole block tappable: it sinks under the finger. Without `onPress` it just holds the block. */
export function Animated3DPressCard(props: PressCardProps) {
  const { pressedScale = 0.972, tiltDeg, perspective, className, containerStyle, children, ...rest } = props;
  const pose = useMotionValue(POSES.resting.at);
  const isCalm = useReducedMotion();
  const content = className ? <Box className={className}>{children}</Box> : children;
  if (!rest.onPress) return <View style={containerStyle}>{content}</View>;

  function moveTo({ at, ...spring }: typeof POSES.resting) {
    if (at === POSES.resting.at || !(rest.disabled || isCalm)) springTo(pose, at, spring).start();
  }
  const through = (outputRange: number[]) => pose.interpolate({ inputRange: [-1, 0, 1], outputRange });
  const transform = [{ translateY: through([-3, 0, 2.5]) }, { scale: through([1.015, 1, pressedScale]) }];

  return (
    <Touchable
      {...rest}
      className={cn(!isCalm && 'active:opacity-100')}
      style={containerStyle}
      onPressIn={() => moveTo(POSES.pressed)}
      onPressOut={() => moveTo(POSES.resting)}
      onHoverIn={() => moveTo(POSES.hovered)}
      onHoverOut={() => moveTo(POSES.resting)}
    >
      <Animated.View style={{ flex: StyleSheet.flatten(containerStyle)?.flex, transform }}>{content}</Animated.View>
    </Touchable>
  );
}
