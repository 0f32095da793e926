import Svg, { Path } from 'react-native-svg';

/** In the manner of the line icons, which have none. */
export function Butterfly({ size = 24, color }: { size?: number; color?: string }) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Path
        d="M12 8v11M12 8 10 4M12 8l2-4M12 12C10 8 6 4.5 3.5 5.5S2 13 7 13.5c-3 1.5-3 5.5-.5 6S11 17 12 14.5M12 12c2-4 6-7.5 8.5-6.5S22 13 17 13.5c3 1.5 3 5.5.5 6S13 17 12 14.5"
        fill="none"
        stroke={color}
        strokeWidth={2}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}
