import { type ReactNode, useId } from 'react';
import { View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Stop } from 'react-native-svg';
import { clamp } from '@/base/rounding';

type RingGaugeProps = {
  size: number;
  stroke: number;
  /** From 0 to 1. */
  share: number;
  trackColor: string;
  colors: [from: string, to: string];
  /** What a screen reader says. */
  label: string;
  /** Stands in the middle. */
  children: ReactNode;
};

/** A ring that fills clockwise from the top. */
export function RingGauge({ size, stroke, share, trackColor, colors, label, children }: RingGaugeProps) {
  const gradient = useId();
  const middle = size / 2;
  const circle = { cx: middle, cy: middle, r: (size - stroke) / 2, fill: 'none', strokeWidth: stroke };
  const circumference = 2 * Math.PI * circle.r;

  return (
    <View accessible accessibilityRole="image" accessibilityLabel={label} style={{ width: size, height: size }}>
      <Svg width={size} height={size}>
        <Defs>
          {/* It turns with the arc, and then runs from the lower left to the upper right. */}
          <LinearGradient id={gradient} x1="0" y1="0" x2="1" y2="1">
            <Stop offset="0" stopColor={colors[0]} />
            <Stop offset="1" stopColor={colors[1]} />
          </LinearGradient>
        </Defs>
        <Circle {...circle} stroke={trackColor} />
        {/* An arc of no length would still show its round ends. */}
        {share > 0 && (
          <Circle
            {...circle}
            stroke={`url(#${gradient})`}
            strokeLinecap="round"
            strokeDasharray={[circumference * clamp(share, 0, 1), circumference]}
            transform={`rotate(-90 ${middle} ${middle})`}
          />
        )}
      </Svg>
      <View className="absolute inset-0 justify-center" style={{ paddingHorizontal: 1.5 * stroke }}>
        {children}
      </View>
    </View>
  );
}
