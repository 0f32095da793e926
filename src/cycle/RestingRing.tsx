/*
 * Draws a ring of evenly spaced beads around a flower and a caption, for when there is no cycle
 * day to show. It takes its measures from the same `ringSizes` as the cycle ring, so both have the
 * same radius and stroke at the same size. Screen readers get the caption as the label of the
 * whole picture.
 */
import { Flower2 } from 'lucide-react-native';
import { View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Label } from '@/ui/text/Label';
import { polarToCartesian, ringSizes } from './ring/ringGeometry';

const BEADS = 28;
/**
 * Bead 7 sits at 90 degrees (7 × 360 / 28). The last one stops short of 360, where it would cover
 * the first.
 */
const BEAD_ANGLES = Array.from({ length: BEADS }, (_, index) => (index * 360) / BEADS);

/** The ring while there is no cycle to count: its days lie ready, all alike, and none of them is today. */
export function RestingRing({ size, caption }: { size: number; caption: string }) {
  const { colors, isDark } = useTheme();
  const { accent } = useAccent();
  const { stroke, radius, textWidth } = ringSizes(size);
  const centre = size / 2;
  const middle = { cx: centre, cy: centre };
  // The base for both faint surfaces: the ring takes 1.5 times this, 0.09 on light, and the inner
  // disc 0.7 times, 0.042. The disc ends 1.2 strokes inside the ring's middle line, which leaves a
  // clear gap of 0.7 strokes.
  const wash = isDark ? 0.11 : 0.06;

  return (
    <View accessible role="img" aria-label={caption} className="self-center">
      <Svg width={size} height={size} viewBox={`0 0 ${size} ${size}`}>
        <Circle {...middle} r={radius} fill="none" stroke={accent} strokeOpacity={wash * 1.5} strokeWidth={stroke} />
        <Circle {...middle} r={radius - 1.2 * stroke} fill={accent} fillOpacity={wash * 0.7} />
        {BEAD_ANGLES.map((angle) => {
          // The ring's own centre and radius, so each bead lies on the middle of its stroke.
          const { x, y } = polarToCartesian(centre, centre, radius, angle);
          return <Circle key={angle} cx={x} cy={y} r={0.17 * stroke} fill={accent} fillOpacity={isDark ? 0.7 : 0.45} />;
        })}
      </Svg>
      <View className="absolute inset-0 items-center justify-center gap-2">
        <Flower2 size={46} color={accent} strokeWidth={1.3} />
        <Label
          className="text-center text-[13px] font-semibold leading-5"
          style={{ color: colors.textSecondary, maxWidth: 0.78 * textWidth }}
        >
          {caption}
        </Label>
      </View>
    </View>
  );
}
