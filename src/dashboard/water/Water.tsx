/*
 * Draws the water as one oversized layer: a solid body with two wave bands along its top. The
 * values come from `useWaterMotion`: level and tilt move the layer as a whole, while splash
 * stretches the front band. The drift of the waves runs apart from these.
 */
import { useId } from 'react';
import { Animated, View } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { useTheme } from '@/theme/ThemeProvider';
import { EndlessMotion } from '@/ui/motion/EndlessMotion';
import { useWaterMotion } from './useWaterMotion';
import { SURFACE_DEPTH } from './waterGauge';

const COLORS = { light: { body: '#BAE6FD', surface: '#7DD3FC' }, dark: { body: '#0284C7', surface: '#38BDF8' } };
const WAVELENGTH = 320;
const WAVE_LOOP_MS = 3200;
/**
 * Three waves, 960 wide: a loop shifts the band by one, after which it looks as it did at the
 * start, and two waves are still left to cover the layer.
 */
const BAND = { width: 3 * WAVELENGTH, height: 24 };

/** Wider and deeper than the tile, so that no corner runs dry when it tilts. */
const LAYER = { position: 'absolute', top: 0, left: -40, right: -40, height: 200, pointerEvents: 'none' } as const;

/**
 * Each curve begins and ends at height `y`, so the copies join; the path then goes down to the
 * band's bottom and closes. The first front curve is `C120 22 200 2 320 12`.
 */
function wave(y: number, [x1, y1]: [number, number], [x2, y2]: [number, number]): string {
  const curves = [0, WAVELENGTH, 2 * WAVELENGTH].map((x) => `C${x + x1} ${y1} ${x + x2} ${y2} ${x + WAVELENGTH} ${y}`);
  return `M0 ${y}${curves.join('')}V${BAND.height}H0Z`;
}

const FRONT_WAVE = wave(12, [120, 22], [200, 2]);
const BACK_WAVE = wave(10, [100, 2], [220, 20]);

/** The body of water in the tile, with two waves that drift against each other. */
export function Water({ fill, waterMl }: { fill: number; waterMl: number }) {
  const { body, surface } = COLORS[useTheme().isDark ? 'dark' : 'light'];
  const { level, splash, tilt } = useWaterMotion(fill, waterMl);
  const gradient = useId();

  // A spring can swing past its end, so the clamp keeps the surface from rising above the full
  // mark: a level of 1.05 still gives a depth of 4.
  const across = (value: Animated.Value, from: number, to: number) =>
    value.interpolate({ inputRange: [0, 1], outputRange: [from, to], extrapolate: 'clamp' });
  const rotate = tilt.interpolate({ inputRange: [-25, 25], outputRange: ['-16deg', '16deg'], extrapolate: 'clamp' });
  const translateY = across(level, SURFACE_DEPTH.empty, SURFACE_DEPTH.full);
  const scaleY = across(splash, 1, 1.18);

  // Moved first and turned second, so the water goes straight down the tile even when it is
  // tilted.
  return (
    <Animated.View aria-hidden testID="water" style={[LAYER, { transform: [{ translateY }, { rotate }] }]}>
      <View style={{ ...BAND, position: 'absolute', top: -15, opacity: 0.45 }}>
        <EndlessMotion translateX={[-WAVELENGTH, 0]} durationMs={WAVE_LOOP_MS}>
          <Svg {...BAND}>
            <Path d={BACK_WAVE} fill={surface} />
          </Svg>
        </EndlessMotion>
      </View>
      <Animated.View style={{ ...BAND, position: 'absolute', top: -12, transform: [{ scaleY }] }}>
        <EndlessMotion translateX={[0, -WAVELENGTH]} durationMs={WAVE_LOOP_MS}>
          <Svg {...BAND}>
            <Defs>
              <LinearGradient id={gradient} x1="0" y1="0" x2="0" y2="1">
                <Stop offset="0" stopColor={surface} stopOpacity={0.9} />
                <Stop offset="0.9" stopColor={body} />
              </LinearGradient>
            </Defs>
            <Path d={FRONT_WAVE} fill={`url(#${gradient})`} />
          </Svg>
        </EndlessMotion>
      </Animated.View>
      <View className="absolute inset-x-0 top-[11px] h-[260px]" style={{ backgroundColor: body }} />
    </Animated.View>
  );
}
