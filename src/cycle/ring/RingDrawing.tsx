/*
 * Paints the cycle ring as SVG from angles worked out beforehand: a faint full track, the three
 * phase arcs, then today's marker. SVG paints in document order, so the marker must stay last to
 * lie over the arcs.
 */
import Svg, { Circle, Path } from 'react-native-svg';
import { useTheme } from '@/theme/ThemeProvider';
import { usePhasePalette } from '../cycleColors';
import { describeCycleArc, polarToCartesian, type RingAngles, ringSizes } from './ringGeometry';

const ARCS = ['period', 'ovulation', 'pms'] as const;

type RingDrawingProps = { size: number; angles: RingAngles; markerColor: string };

export function RingDrawing({ size, angles, markerColor }: RingDrawingProps) {
  const { colors, isDark } = useTheme();
  const palette = usePhasePalette();
  const { stroke, radius, trackWidth } = ringSizes(size);
  const centre = size / 2;
  // The marker shares the arcs' centre and radius, so it sits in the middle of their stroke. With
  // a stroke of 15 its halo has a radius of 12.75.
  const { x, y } = polarToCartesian(centre, centre, radius, angles.marker);

  return (
    <Svg width={size} height={size} viewBox={`0 0 ${size} ${size}`}>
      <Circle
        cx={centre}
        cy={centre}
        r={radius}
        fill="none"
        stroke={isDark ? '#FFFFFF' : colors.border}
        strokeOpacity={isDark ? 0.08 : 0.55}
        strokeWidth={trackWidth}
      />
      {ARCS.map((name) => {
        const path = describeCycleArc(centre, centre, radius, angles.arcs[name].from, angles.arcs[name].to);
        // Capped ends can leave an arc that stops before it starts, such as 330° to 325°; its path
        // is empty and nothing is drawn.
        if (!path) return null;
        return (
          <Path
            key={name}
            d={path}
            fill="none"
            stroke={palette[name].stroke}
            strokeWidth={stroke}
            strokeLinecap="round"
          />
        );
      })}
      <Circle cx={x} cy={y} r={0.85 * stroke} fill={markerColor} fillOpacity={0.22} />
      <Circle cx={x} cy={y} r={0.56 * stroke} fill={colors.card} stroke={markerColor} strokeWidth={2.5} />
      <Circle cx={x} cy={y} r={0.22 * stroke} fill={markerColor} />
    </Svg>
  );
}
