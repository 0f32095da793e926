import { useId } from 'react';
import { View } from 'react-native';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';

/** A soft light that falls into a card from its upper right corner. */
export function Glow({ color, opacity }: { color: string; opacity: number }) {
  const gradient = useId();
  return (
    <View aria-hidden pointerEvents="none" className="absolute inset-0 overflow-hidden rounded-[27px]">
      <Svg width="100%" height="100%" viewBox="0 0 100 100" preserveAspectRatio="none">
        <Defs>
          <RadialGradient id={gradient} cx={90} cy={0} r={100} gradientUnits="userSpaceOnUse">
            <Stop offset="0" stopColor={color} stopOpacity={opacity} />
            <Stop offset="0.5" stopColor={color} stopOpacity={opacity * 0.3} />
            <Stop offset="1" stopColor={color} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Rect width={100} height={100} fill={`url(#${gradient})`} />
      </Svg>
    </View>
  );
}
