/*
 * Draws the day's water twice from one set of figures: `waterFigures` turns the millilitres into a
 * level for `Water` and into the litres, percentage and glasses of the text. The card holds no
 * amount of its own; a tap calls back, and the new figures come in with the next `todayWaterMl`.
 */
import { View } from 'react-native';
import { countOf } from '@/base/text';
import { WATER_GOAL_ML } from '@/storage/water';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';
import { Water } from './Water';
import { TILE_HEIGHT, waterFigures } from './waterGauge';

/** Each ink is read both above the water and in it. */
const INKS = {
  light: { text: '#0C4A6E', pill: 'rgba(240, 249, 255, 0.9)', button: '#0369A1', onButton: '#FFFFFF' },
  dark: { text: '#FFFFFF', pill: 'rgba(8, 47, 73, 0.6)', button: '#E0F2FE', onButton: '#075985' },
};

/**
 * Without `onResetWater` there is no reset button; without `goalMl` the goal is `WATER_GOAL_ML`.
 */
type WaterCardProps = {
  todayWaterMl: number;
  goalMl?: number;
  onAddWater: () => void;
  onResetWater?: () => void;
  isHi?: boolean;
};

/** Today's water as numbers, and as water that rises in the tile and tilts with the phone. */
export function GravityWaterCard(props: WaterCardProps) {
  const { todayWaterMl, goalMl = WATER_GOAL_ML, onAddWater, onResetWater, isHi } = props;
  const { colors, isDark } = useTheme();
  const ink = INKS[isDark ? 'dark' : 'light'];
  const text = { color: ink.text };
  // Level and percentage stop at the goal while litres and glasses go on: with a goal of 2000,
  // 1150 ml give 0.575, 58% and 1.2, and 4000 ml give 1, 100% and 4.0.
  const { level, percent, glasses, litres, goalLitres } = waterFigures(todayWaterMl, goalMl);

  // `Water` comes first so that the text and buttons are drawn over it, and the tile cuts off what
  // reaches past its edges, since the water's layer is larger. The height has to be `TILE_HEIGHT`,
  // as the surface depths are measured against it.
  return (
    <View
      className="justify-between overflow-hidden rounded-3xl border p-3"
      style={{ height: TILE_HEIGHT, backgroundColor: colors.card, borderColor: colors.border }}
    >
      <Water fill={level} waterMl={todayWaterMl} />
      <View className="flex-row items-center justify-between gap-1">
        <View className="shrink rounded-full px-2 py-1" style={{ backgroundColor: ink.pill }}>
          <FittedLine className="text-[11px] font-bold leading-4" style={text}>
            {isHi ? 'दैनिक जल' : 'Hydration'}
          </FittedLine>
        </View>
        <Touchable
          accessibilityLabel="Add 250ml water"
          hitSlop={10}
          className="h-9 justify-center rounded-full px-3"
          style={{ backgroundColor: ink.button }}
          onPress={() => onAddWater()}
        >
          <Label className="text-xs font-extrabold leading-4" style={{ color: ink.onButton }}>
            +250ml
          </Label>
        </Touchable>
      </View>
      <Label
        testID="water-amount"
        aria-live="polite"
        className="px-1 text-[28px] font-extrabold leading-9"
        style={text}
      >
        {`${litres}L`}
        <Label className="text-[13px] font-bold" style={text}>{` / ${goalLitres}L`}</Label>
      </Label>
      <View className="flex-row items-center gap-2 px-1">
        <FittedLine className="flex-1 text-xs font-bold leading-[18px]" style={text}>
          {`${percent}% • ${isHi ? `${glasses} गिलास` : countOf(glasses, 'glass', 'glasses')}`}
        </FittedLine>
        {onResetWater && todayWaterMl > 0 && (
          <Touchable hitSlop={6} onPress={() => onResetWater()}>
            <Label underline className="text-xs font-bold leading-[18px]" style={text}>
              {isHi ? 'रीसेट' : 'Reset'}
            </Label>
          </Touchable>
        )}
      </View>
    </View>
  );
}
