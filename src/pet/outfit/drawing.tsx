// The hand of assets/art/STYLE.md, without its filters: a phone draws those slowly.
import { createContext, type ReactNode, use, useId } from 'react';
import Svg, { Defs, G, LinearGradient, Path, Stop } from 'react-native-svg';

const SHADOW = '#6C1F52';
/** In a box of this size an accessory's line is as wide as its wearer's. */
const LINE_WIDTH = 1.5;
const ROUND = { strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

const LightContext = createContext('');

/** A design box, fitted whole into its parent. */
export function Drawing({ width, height, children }: { width: number; height: number; children: ReactNode }) {
  const light = useId();
  return (
    <Svg width="100%" height="100%" viewBox={`0 0 ${width} ${height}`}>
      <Defs>
        <LinearGradient id={light} x1="0.2" y1="0" x2="0.8" y2="1">
          <Stop offset={0} stopColor="#FFFFFF" stopOpacity={0.62} />
          <Stop offset={0.5} stopColor="#FFFFFF" stopOpacity={0.06} />
          <Stop offset={0.56} stopColor={SHADOW} stopOpacity={0} />
          <Stop offset={1} stopColor={SHADOW} stopOpacity={0.26} />
        </LinearGradient>
      </Defs>
      <LightContext value={light}>{children}</LightContext>
    </Svg>
  );
}

/** A solid thing, lit from the upper left. */
export function Form({ d, color, line, fine }: { d: string; color: string; line: string; fine?: boolean }) {
  const light = use(LightContext);
  return (
    <>
      <Path d={d} fill={color} />
      <Path d={d} fill={`url(#${light})`} stroke={line} strokeWidth={LINE_WIDTH * (fine ? 0.7 : 1)} {...ROUND} />
    </>
  );
}

/** What a shape throws on the fur below it. Two faint rims stand in for a blur. */
export function ContactShadow({ d }: { d: string }) {
  return (
    <G transform="translate(1.3 2)" fill={SHADOW} stroke={SHADOW} {...ROUND}>
      <Path d={d} strokeWidth={4} opacity={0.06} />
      <Path d={d} strokeWidth={1.5} opacity={0.12} />
    </G>
  );
}

/** A fold, a vein or a gleam. */
export function Stroke({
  d,
  color,
  width = 1,
  opacity,
}: {
  d: string;
  color: string;
  width?: number;
  opacity?: number;
}) {
  return <Path d={d} fill="none" stroke={color} strokeWidth={width} opacity={opacity} {...ROUND} />;
}
