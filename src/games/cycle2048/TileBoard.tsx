/*
 * Shows the board and turns each kind of input into one of four directions for onMove. It holds no
 * game state: the tiles come from the parent, and a move shows when the parent passes new ones.
 * Empty cells lie in a grid underneath, and the sliding tiles are placed over them by the same
 * size and gap. For a screen reader the whole board is one element with a spoken label and four
 * actions.
 */
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { isOwnKey } from '@/base/guards';
import { clamp } from '@/base/rounding';
import { useLanguage } from '@/i18n/LanguageProvider';
import { listenToArrowKeys } from '@/platform/keys';
import { useResponsiveLayout } from '@/theme/responsive';
import { useIsInFront } from '@/ui/lifecycle/useIsInFront';
import { useDragGesture } from '@/ui/motion/useDragGesture';
import { useGameColors } from '../gameColors';
import { type GameProps, PieceGrid } from '../play/Stage';
import type { Board2048, Direction2048 } from '../puzzles/cycle2048';
import { directionOfSwipe, type Tile } from './rules2048';
import { SlidingTile, TILE_RADIUS } from './SlidingTile';

const GAP = 8;
const PLACES = Array.from({ length: 16 }, (_, place) => place);

/**
 * The keys serve both as directions and as names of the accessibility actions, so an action name
 * found here can go straight to onMove.
 */
const MOVES = {
  left: { en: 'Slide left', hi: 'बाईं ओर खिसकाएं' },
  right: { en: 'Slide right', hi: 'दाईं ओर खिसकाएं' },
  up: { en: 'Slide up', hi: 'ऊपर खिसकाएं' },
  down: { en: 'Slide down', hi: 'नीचे खिसकाएं' },
};

type TileBoardProps = GameProps & { board: Board2048; tiles: Tile[]; onMove: (direction: Direction2048) => void };

/** Takes its moves from a finger, a mouse, the arrow keys and a screen reader's actions. */
export function TileBoard({ board, tiles, onMove, onGestureActiveChange }: TileBoardProps) {
  const { pick, language } = useLanguage();
  const { shade } = useGameColors();
  // Follows the content width, but stays between 264 and 344.
  const width = clamp(useResponsiveLayout().contentMaxWidth - 36, 264, 344);
  // Three gaps take 24 of the 42, and the rest is margin. A board of 344 gets cells of 75, which
  // fill 324 with their gaps, and column 2 starts at 2 × 83 = 166.
  const size = Math.floor((width - 42) / 4);
  const isInFront = useIsInFront();

  // Calls the latest onMove, so the key listener need not be set up again when the parent renders.
  const onArrow = useEffectEvent(onMove);
  // A board behind another screen must not react to the arrows. What listenToArrowKeys returns is
  // the effect's cleanup.
  useEffect(() => (isInFront ? listenToArrowKeys((arrow) => onArrow(arrow)) : undefined), [isInFront]);

  const swipes = useDragGesture({
    onStart: () => onGestureActiveChange?.(true),
    // A cancelled drag has to report its end as well, or the parent would go on believing that a
    // finger is down.
    onCancel: () => onGestureActiveChange?.(false),
    onRelease(drag) {
      onGestureActiveChange?.(false);
      // Undefined for a drag too short to count as a swipe, and then no move is made.
      const direction = directionOfSwipe(drag);
      if (direction) onMove(direction);
    },
  });

  // A zero is read out as empty, so a row may sound like "2, empty, empty, 4".
  const rows = board.map((values) => values.map((value) => value || pick('empty', 'खाली')).join(', '));

  return (
    <View
      {...swipes}
      accessible
      accessibilityRole="image"
      accessibilityLabel={`${pick('Board', 'बोर्ड')}: ${rows.join('; ')}`}
      accessibilityActions={Object.entries(MOVES).map(([name, label]) => ({ name, label: label[language] }))}
      onAccessibilityAction={({ nativeEvent: { actionName } }) => isOwnKey(MOVES, actionName) && onMove(actionName)}
      className="items-center justify-center rounded-[21px] web:cursor-grab web:touch-none web:select-none"
      style={{ width, height: width, backgroundColor: shade('#FCE7F3', '#2B1824') }}
    >
      <View pointerEvents="none">
        <EmptyCells size={size} />
        {tiles.map(({ id, value, cell: [row, column], isAbsorbed = false }) => (
          <SlidingTile
            key={id}
            value={value}
            x={column * (size + GAP)}
            y={row * (size + GAP)}
            size={size}
            isAbsorbed={isAbsorbed}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * Drawn apart from the tiles, so that a bare cell shows while a tile slides off it.
 */
function EmptyCells({ size }: { size: number }) {
  const { shade } = useGameColors();
  const look = { width: size, height: size, borderRadius: TILE_RADIUS, backgroundColor: shade('#FDF2F8', '#3A2232') };
  return (
    <PieceGrid columns={4} size={size} gap={GAP}>
      {PLACES.map((place) => (
        <View key={place} style={look} />
      ))}
    </PieceGrid>
  );
}
