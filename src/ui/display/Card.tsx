import { useState } from 'react';
import { type GestureResponderEvent, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { variants } from '../look/cn';
import type { BoxProps } from '../page/Box';
import { FestivalSkyEvents } from '../sky/festivalSkyEvents';
import { SnowCap } from '../sky/SnowCap';

export const cardStyle = variants('flex-col bg-card border border-border rounded-xl shadow-sm', {
  size: { default: 'p-4 gap-6', sm: 'p-3 gap-3' },
  snowy: 'overflow-hidden',
});

export type CardProps = BoxProps & { size?: 'default' | 'sm'; noSnow?: boolean };

export function Card({ size = 'default', noSnow, className, style, onTouchStart, children, ...rest }: CardProps) {
  const { colors, isSnowActive } = useTheme();
  const [shakes, setShakes] = useState(0);
  const snowy = isSnowActive && !noSnow;

  function touch(event: GestureResponderEvent) {
    if (snowy) {
      // A browser gives the position with each finger only.
      const { pageX, pageY } = event.nativeEvent.changedTouches?.[0] ?? event.nativeEvent;
      setShakes((count) => count + 1);
      FestivalSkyEvents.triggerBurst({ x: pageX, y: pageY, count: 7 });
    }
    onTouchStart?.(event);
  }

  return (
    <View
      {...rest}
      className={cardStyle({ size, snowy }, className)}
      style={[{ backgroundColor: colors.card, borderColor: colors.border }, style]}
      onTouchStart={touch}
    >
      {snowy && <SnowCap visible height={13} interactive={false} shakeNonce={shakes} />}
      {children}
    </View>
  );
}
