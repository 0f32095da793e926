import { useId } from 'react';
import { View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Stop } from 'react-native-svg';
import { clamp } from '@/base/rounding';
import { usePhasePalette } from '@/cycle/cycleColors';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';

const STROKE = 8;

export const useRingSize = () => (useResponsiveLayout().isSmallPhone ? 88 : 96);

/** How much of an average cycle has passed. */
export function ProgressRing({ day, length }: { day: number; length: number }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { accent, soft } = useAccent();
  const { pms } = usePhasePalette();
  const gradient = useId();
  const size = useRingSize();
  const middle = size / 2;
  const circle = { cx: middle, cy: middle, r: (size - STROKE) / 2, fill: 'none', strokeWidth: STROKE };
  const circumference = 2 * Math.PI * circle.r;

  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={pick(`Day ${day} of a ${length}-day cycle`, `${length} दिन के चक्र का दिन ${day}`)}
      style={{ width: size, height: size }}
    >
      <Svg width={size} height={size}>
        <Defs>
          {/* It turns with the arc, and then runs from the lower left to the upper right. */}
          <LinearGradient id={gradient} x1="0" y1="0" x2="1" y2="1">
            <Stop offset="0" stopColor={accent} />
            <Stop offset="1" stopColor={pms.stroke} />
          </LinearGradient>
        </Defs>
        <Circle {...circle} stroke={soft} />
        <Circle
          {...circle}
          stroke={`url(#${gradient})`}
          strokeLinecap="round"
          strokeDasharray={[circumference * clamp(day / length, 0, 1), circumference]}
          transform={`rotate(-90 ${middle} ${middle})`}
        />
      </Svg>
      <View className="absolute inset-0 justify-center px-3">
        <FittedLine className="text-center text-base font-extrabold leading-[22px]">
          {pick(`Day ${day}`, `दि ${day}`)}
        </FittedLine>
        <Label className="text-center text-[11px] font-semibold leading-4" style={{ color: colors.textSecondary }}>
          {`/${length}d`}
        </Label>
      </View>
    </View>
  );
}
