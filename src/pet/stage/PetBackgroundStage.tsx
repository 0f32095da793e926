import { type ReactNode, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, Ellipse, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { isOwnKey } from '@/base/guards';

type Paint = {
  /** The id that the scene gives its sky's gradient. */
  sky: string;
  accent: string;
  byMode: <T>(light: T, dark: T) => T;
};

type Scene = { sky: (paint: Paint) => ReactNode; scenery: (paint: Paint) => ReactNode };

const fade = (id: string, direction: 'down' | 'across', stops: [offset: number, color: string][]) => (
  <LinearGradient id={id} x1="0" y1="0" x2={direction === 'down' ? '0' : '1'} y2="1">
    {stops.map(([offset, color]) => (
      <Stop key={offset} offset={offset} stopColor={color} />
    ))}
  </LinearGradient>
);

const SANCTUARY: Scene = {
  sky: ({ sky, byMode }) => (
    <RadialGradient id={sky} cx="50%" cy="46%" fx="50%" fy="46%" r="55%">
      <Stop offset={0} stopColor={byMode('#FFFFFF', '#3B2038')} stopOpacity={0.95} />
      <Stop offset={1} stopColor={byMode('#FFF1F6', '#211427')} />
    </RadialGradient>
  ),
  scenery: ({ accent, byMode }) => (
    <>
      <Circle cx={160} cy={128} r={88} fill={accent} opacity={byMode(0.08, 0.14)} />
      <Circle cx={54} cy={54} r={14} fill={accent} opacity={byMode(0.09, 0.12)} />
      <Circle cx={268} cy={68} r={18} fill={accent} opacity={byMode(0.08, 0.12)} />
      <Ellipse cx={160} cy={224} rx={112} ry={18} fill={accent} opacity={byMode(0.1, 0.16)} />
    </>
  ),
};

const SCENES = {
  bg_sakura_garden: {
    sky: ({ sky, byMode }) =>
      fade(sky, 'down', [
        [0, byMode('#FFF1F6', '#2E1828')],
        [1, byMode('#FCE7F3', '#1D1220')],
      ]),
    scenery: ({ byMode }) => (
      <>
        <Circle cx={265} cy={48} r={34} fill={byMode('#FFE4EE', '#581C4C')} opacity={0.85} />
        <Path
          d="M-10 38Q75 56 142 22"
          fill="none"
          stroke={byMode('#A16E7C', '#7E4D5D')}
          strokeWidth={4.5}
          strokeLinecap="round"
          opacity={0.55}
        />
        <Circle cx={44} cy={40} r={10} fill="#F9A8D4" opacity={0.7} />
        <Circle cx={76} cy={48} r={8} fill="#F472B6" opacity={0.65} />
        <Circle cx={108} cy={34} r={9} fill="#FBCFE8" opacity={0.8} />
        <Ellipse cx={160} cy={238} rx={145} ry={38} fill={byMode('#FBCFE8', '#3B1D36')} opacity={0.45} />
        <Circle cx={65} cy={110} r={4} fill="#F472B6" opacity={0.45} />
        <Circle cx={240} cy={128} r={3.5} fill="#F9A8D4" opacity={0.55} />
        <Circle cx={282} cy={96} r={5} fill="#F472B6" opacity={0.4} />
      </>
    ),
  },
  bg_moonlit_meadow: {
    sky: ({ sky, byMode }) =>
      fade(sky, 'down', [
        [0, byMode('#EDE9FE', '#191538')],
        [1, byMode('#DDD6FE', '#241B4B')],
      ]),
    scenery: ({ byMode }) => (
      <>
        <Path
          d="M255 34A22 22 0 1 0 278 66A19.7 19.7 0 0 1 255 34Z"
          fill={byMode('#FFFBEB', '#FEF3C7')}
          opacity={0.92}
        />
        <Circle cx={52} cy={44} r={2.2} fill={byMode('#7C3AED', '#E9D5FF')} opacity={0.6} />
        <Circle cx={108} cy={28} r={2} fill={byMode('#8B5CF6', '#E9D5FF')} opacity={0.55} />
        <Circle cx={195} cy={36} r={2.5} fill={byMode('#7C3AED', '#FDE68A')} opacity={0.65} />
        <Path d="M0 212Q95 178 190 206T320 198V260H0Z" fill={byMode('#C4B5FD', '#322668')} opacity={0.45} />
        <Path d="M0 226Q130 196 320 222V260H0Z" fill={byMode('#A78BFA', '#2B2058')} opacity={0.35} />
      </>
    ),
  },
  bg_sunlit_forest: {
    sky: ({ sky, byMode }) =>
      fade(sky, 'across', [
        [0, byMode('#ECFDF5', '#0F2622')],
        [1, byMode('#D1FAE5', '#142F29')],
      ]),
    scenery: ({ byMode }) => (
      <>
        <Circle cx={62} cy={48} r={42} fill={byMode('#FEF3C7', '#1B4338')} opacity={0.5} />
        <Path d="M0 222Q110 185 220 215T320 205V260H0Z" fill={byMode('#A7F3D0', '#1C4D3E')} opacity={0.48} />
        <Circle cx={268} cy={52} r={26} fill={byMode('#6EE7B7', '#225949')} opacity={0.35} />
        <Circle cx={294} cy={70} r={18} fill={byMode('#34D399', '#1B4338')} opacity={0.28} />
      </>
    ),
  },
  bg_starry_aurora: {
    sky: ({ sky, byMode }) =>
      fade(sky, 'across', [
        [0, byMode('#E0E7FF', '#141736')],
        [0.55, byMode('#EDE9FE', '#241B4A')],
        [1, byMode('#FCE7F3', '#182442')],
      ]),
    scenery: ({ byMode }) => (
      <>
        <Path
          d="M-10 92Q80 42 170 84T335 62V126Q210 144 130 112T-10 130Z"
          fill={byMode('#A5B4FC', '#4F46E5')}
          opacity={0.24}
        />
        <Path
          d="M-10 120Q110 85 215 120T335 95V148Q185 160 -10 142Z"
          fill={byMode('#F9A8D4', '#EC4899')}
          opacity={0.18}
        />
        <Circle cx={46} cy={40} r={2.5} fill={byMode('#4F46E5', '#FFFFFF')} opacity={0.7} />
        <Circle cx={132} cy={28} r={2} fill={byMode('#7C3AED', '#FDE68A')} opacity={0.7} />
        <Circle cx={222} cy={44} r={3} fill={byMode('#EC4899', '#FFFFFF')} opacity={0.65} />
        <Circle cx={282} cy={72} r={2} fill={byMode('#4F46E5', '#C7D2FE')} opacity={0.65} />
      </>
    ),
  },
} satisfies Record<string, Scene>;

type PetBackgroundStageProps = { themeId?: string; accentColor: string; isDark?: boolean };

/** The scenery behind the companion. It covers its parent; only the sanctuary takes her colour. */
export function PetBackgroundStage({ themeId, accentColor, isDark = false }: PetBackgroundStageProps) {
  const sky = useId();
  const scene = isOwnKey(SCENES, themeId) ? SCENES[themeId] : SANCTUARY;
  const paint: Paint = { sky, accent: accentColor, byMode: (light, dark) => (isDark ? dark : light) };

  return (
    <View aria-hidden pointerEvents="none" style={StyleSheet.absoluteFill}>
      <Svg width="100%" height="100%" viewBox="0 0 320 260" preserveAspectRatio="xMidYMid slice">
        <Defs>{scene.sky(paint)}</Defs>
        <Rect width={320} height={260} fill={`url(#${sky})`} />
        {scene.scenery(paint)}
      </Svg>
    </View>
  );
}
