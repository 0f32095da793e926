/*
 * Provides the small parts from which the widget previews are put together: texts, pills, a
 * progress track, a ring and a clock. Each part reads its colours from the `Palette` context, so a
 * face passes no colours down, and a change of the provided palette recolours the whole preview.
 * Outside a provider the parts use the first palette.
 */
import { createContext, type ReactNode, use } from 'react';
import { View } from 'react-native';
import Svg, { Circle, Line } from 'react-native-svg';
import { Icon, type IconComponent } from '@/ui/display/Icon';
import { cn } from '@/ui/look/cn';
import { inkOn } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';
import { WIDGET_PALETTES, type WidgetPalette } from './widgetLooks';

/** A widget takes its colours from its palette, whatever the app's theme is. */
export const Palette = createContext<WidgetPalette>(WIDGET_PALETTES[0]);

type TextProps = { className?: string; children: ReactNode };

export function Strong({ className, children }: TextProps) {
  return (
    <Label className={cn('font-extrabold', className)} style={{ color: use(Palette).textColor }}>
      {children}
    </Label>
  );
}

export function Quiet({ className, children }: TextProps) {
  return (
    <Label
      className={cn('text-xs font-semibold leading-[18px]', className)}
      style={{ color: use(Palette).subtextColor }}
    >
      {children}
    </Label>
  );
}

/**
 * `Pill` leaves `icon` out of its props, so passing one there is a type error instead of an icon
 * that never shows.
 */
type PillProps = { label: string; icon?: IconComponent; className?: string };

export function Pill({ label, className }: Omit<PillProps, 'icon'>) {
  const { chipBg, chipText } = use(Palette);
  return (
    <View
      className={cn('max-w-full justify-center rounded-2xl px-2.5 py-1', className)}
      style={{ backgroundColor: chipBg }}
    >
      <Label className="text-center text-[11px] font-bold leading-4" style={{ color: chipText }}>
        {label}
      </Label>
    </View>
  );
}

/** The picture of a widget's main button. */
export function AccentPill({ label, icon, className }: PillProps) {
  const { accentColor } = use(Palette);
  // Derived from the accent, not stored in the palette, so the label and the icon share one colour
  // that goes with whichever accent is chosen.
  const ink = inkOn(accentColor);
  return (
    <View
      className={cn('flex-row items-center justify-center gap-1 rounded-2xl px-3 py-2', className)}
      style={{ backgroundColor: accentColor }}
    >
      <Icon icon={icon} size={14} color={ink} />
      <Label className="text-xs font-bold leading-4" style={{ color: ink }}>
        {label}
      </Label>
    </View>
  );
}

/**
 * Expects 0 to 100 and doesn't clamp it. The outer view clips its content, so the fill keeps the
 * rounded ends and can't run past the track.
 */
export function Track({ percent }: { percent: number }) {
  const { cardBorder, accentColor } = use(Palette);
  return (
    <View className="h-1.5 overflow-hidden rounded-full" style={{ backgroundColor: cardBorder }}>
      <View className="h-full rounded-full" style={{ width: `${percent}%`, backgroundColor: accentColor }} />
    </View>
  );
}

/**
 * The coloured arc is half the circle whatever the day is: it decorates the figure and measures
 * nothing. `isEmpty` leaves just the pale ring.
 */
export function Ring({ isEmpty, children }: { isEmpty: boolean; children: ReactNode }) {
  const { cardBorder, accentColor } = use(Palette);
  // The stroke straddles the radius, so the ring reaches 38 + 3.5 = 41.5 from the centre and just
  // fits the 84-wide box. A larger radius or stroke needs a larger box.
  const circle = { cx: 42, cy: 42, r: 38, fill: 'none', strokeWidth: 7 };
  // About 119.4, used for both the dash and the gap, so exactly one dash fits round the circle. A
  // circle's stroke starts at three o'clock; turned back by 135 degrees, it runs from the upper
  // left over the top to the lower right.
  const half = Math.PI * circle.r;
  return (
    <View className="h-[84px] w-[84px]">
      <Svg width={84} height={84}>
        <Circle {...circle} stroke={cardBorder} />
        {!isEmpty && (
          <Circle
            {...circle}
            stroke={accentColor}
            strokeLinecap="round"
            strokeDasharray={[half, half]}
            transform="rotate(-135 42 42)"
          />
        )}
      </Svg>
      <View className="absolute inset-0 items-center justify-center">{children}</View>
    </View>
  );
}

const HOUR_MARKS = Array.from({ length: 12 }, (_, hour) => hour * 30);

/** Stands at 10:42, like the other previews. */
export function ClockFace() {
  const { accentColor, chipBg } = use(Palette);
  // Draws an upright line above the centre, between two distances from it, and then turns it
  // clockwise. A quarter mark from 35 to 40 runs from y 13 to y 8 before the turn.
  const stroke = (degrees: number, from: number, to: number, width: number) => (
    <Line
      key={degrees}
      x1={48}
      x2={48}
      y1={48 - from}
      y2={48 - to}
      stroke={accentColor}
      strokeWidth={width}
      strokeLinecap="round"
      transform={`rotate(${degrees} 48 48)`}
    />
  );
  // At 10:42 the hour hand stands at 10 × 30 + 42 × 0.5 = 321 degrees and the minute hand at 42 ×
  // 6 = 252. Later shapes paint over earlier ones, so the dot comes last to cover the joint of the
  // hands.
  return (
    <Svg width={96} height={96}>
      <Circle cx={48} cy={48} r={46} fill={chipBg} stroke={accentColor} strokeWidth={3} />
      {HOUR_MARKS.map((degrees) => stroke(degrees, degrees % 90 === 0 ? 35 : 39, 40, 2))}
      {stroke(321, 0, 21, 4)}
      {stroke(252, 0, 30, 3)}
      <Circle cx={48} cy={48} r={4} fill={accentColor} />
    </Svg>
  );
}
