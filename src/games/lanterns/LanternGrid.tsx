/*
 * Draws the lantern board as a square of pressable tiles and reports taps by row and column. The
 * grid works out one tile size from the width of the layout, flattens the board into cells and
 * gives each to a tile of its own. A tile fades between its dim and lit pictures when its state
 * changes, and a hint recolours its rim and badge. Nothing here changes the board: a tap goes up
 * through `onTap`, and a new board comes back down as a prop.
 */
import { memo } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { clamp } from '@/base/rounding';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { Card } from '@/ui/display/Card';
import { Animated3DPressCard } from '@/ui/motion/Animated3DPressCard';
import { timeTo, useMotionValue } from '@/ui/motion/motion';
import { Label } from '@/ui/text/Label';
import { LANTERN_TILE_IMAGES } from '../gameArt';
import { AMBER, useGameColors } from '../gameColors';
import { Picture, PieceGrid } from '../play/Stage';
import { useCue } from '../play/useCue';
import type { Cell } from '../puzzles/grid';
import type { LanternBoard } from '../puzzles/lantern';

type Taps = { isLocked: boolean; onTap: (row: number, column: number) => void };

export function LanternGrid({ board, hint, ...taps }: Taps & { board: LanternBoard; hint?: Cell }) {
  const { shade } = useGameColors();
  const width = clamp(useResponsiveLayout().contentMaxWidth - 48, 248, 336);
  // The board is taken to be square, so its number of rows serves as the number of columns.
  const columns = board.length;
  const gap = columns === 5 ? 6 : 8;
  // Rounded down so that tiles and gaps never outgrow `width`: at 336, three columns give (336 -
  // 16) / 3, so 106, and five give (336 - 24) / 5, so 62.
  const size = Math.floor((width - gap * (columns - 1)) / columns);
  // Each tile is keyed by its place, so it stays mounted from tap to tap and can fade from its
  // last state. A new grid size changes the key of `PieceGrid` as well, and all tiles are built
  // anew.
  const cells = board.flatMap((lanterns, row) => lanterns.map((isLit, column) => ({ row, column, isLit })));

  return (
    <Card
      noSnow
      className="self-center rounded-3xl border-b-4 p-1.5"
      style={{ backgroundColor: shade('#EDE9FE', '#1A1326'), borderColor: shade('#C4B5FD', '#4C1D95') }}
    >
      <PieceGrid key={columns} columns={columns} size={size} gap={gap}>
        {cells.map((cell) => (
          <Lantern
            key={`${cell.row}-${cell.column}`}
            size={size}
            isHinted={hint?.[0] === cell.row && hint[1] === cell.column}
            {...cell}
            {...taps}
          />
        ))}
      </PieceGrid>
    </Card>
  );
}

type LanternProps = Taps & { row: number; column: number; size: number; isLit: boolean; isHinted: boolean };

const Lantern = memo(function Lantern({ row, column, size, isLit, isHinted, isLocked, onTap }: LanternProps) {
  const { pick } = useLanguage();
  const { shade } = useGameColors();
  // Starts at the tile's present state, so a tile that is first drawn lit needs no fade to get
  // there.
  const light = useMotionValue(isLit ? 1 : 0);
  useCue(isLit, () => timeTo(light, isLit ? 1 : 0, 220).start());

  // Both pictures are mounted, the lit one over the dim one with its opacity doing the fade. Only
  // the picture that matches the state carries this text, so it is not announced for both.
  const description = isLit ? 'Lit Lotus Lantern' : 'Dim Moonstone Lantern';
  const look = isLit
    ? { fill: '#FDF2F8', rim: '#F472B6', badge: 'rgba(219, 39, 119, 0.85)' }
    : { fill: '#EDE9FE', rim: shade('#C4B5FD', '#4C3D63'), badge: 'rgba(15, 23, 42, 0.58)' };
  // A fifth of the tile, within limits: a tile of 106 would get 21.2 and is held to 18, and one of
  // 44 would get 8.8 and is raised to 12.
  const shape = { borderRadius: clamp(size * 0.2, 12, 18) };

  return (
    <Animated3DPressCard
      accessibilityLabel={`Grid cell ${row + 1}-${column + 1}`}
      accessibilityHint={isHinted ? `${description}. ${pick('Hint', 'संकेत')}` : description}
      pressedScale={0.95}
      disabled={isLocked}
      onPress={() => onTap(row, column)}
    >
      <View className="overflow-hidden" style={[shape, { width: size, height: size, backgroundColor: look.fill }]}>
        <Picture source={LANTERN_TILE_IMAGES.off} accessibilityLabel={isLit ? undefined : description} />
        <Animated.View style={[StyleSheet.absoluteFill, { opacity: light }]}>
          <Picture source={LANTERN_TILE_IMAGES.on} accessibilityLabel={isLit ? description : undefined} />
        </Animated.View>
        <View
          className="absolute inset-0"
          style={[
            shape,
            { borderWidth: isHinted ? 2.5 : 1.5, borderBottomWidth: 4, borderColor: isHinted ? AMBER : look.rim },
          ]}
        />
        <View
          className="absolute left-1 top-1 h-[18px] w-[18px] items-center justify-center rounded-full"
          style={{ backgroundColor: isHinted ? AMBER : look.badge }}
        >
          <Label
            className="text-[10px] font-extrabold leading-[14px]"
            style={{ color: isHinted ? '#1C1C1E' : '#FFFFFF' }}
          >
            {isLit ? '1' : '0'}
          </Label>
        </View>
      </View>
    </Animated3DPressCard>
  );
});
