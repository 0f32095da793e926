/*
 * Shows up to three cards of a deck as a stack and turns drags, presses and dots into a change of
 * the active card. The outer component holds the active index, while the inner one holds a
 * position for each card and the one motion object that moves them. A swipe or the button flies
 * the front card out, and once it is gone the next index is shown and every card takes a new
 * place. A dot changes the index at once, without a flight.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Haptics } from '@/ui/motion/haptics';
import { isSwipe, useDragGesture } from '@/ui/motion/useDragGesture';
import { type CardControls, CardFace, type DeckCard } from './CardFace';
import { createPosition, DeckMotion, poseOf, tintOf } from './deckMotion';

export type { DeckCard };

type DeckProps = { cards: DeckCard[]; accentColor?: string; onCardChange?: (index: number) => void };

const VISIBLE_PLACES = 3;

/** A stack of cards that never runs out: the front one is swiped away and comes round again. */
export function InfinityStackedDeck(props: DeckProps) {
  // Outlives a change in the number of cards, so it can lie past the end: index 4 with 3 cards
  // left shows card 1.
  const [activeIndex, setActiveIndex] = useState(0);
  const count = props.cards.length;
  if (count === 0) return null;

  function show(index: number) {
    setActiveIndex(index);
    props.onCardChange?.(index);
  }
  // Each card has a position of its own, so another number of cards makes another stack.
  return <Stack key={count} {...props} activeIndex={activeIndex % count} onShow={show} />;
}

type StackProps = DeckProps & { activeIndex: number; onShow: (index: number) => void };

function Stack({ cards, accentColor, activeIndex, onShow }: StackProps) {
  const { colors, isDark } = useTheme();
  const { width } = useWindowDimensions();
  // Made once for each mount; the key on the stack keeps their number equal to that of the cards.
  const [positions] = useState(() => cards.map(createPosition));
  const [motion] = useState(() => new DeckMotion());
  // Unmounting clears the timer that would put the card back after a flight.
  useEffect(() => motion.stop, [motion]);

  const accent = accentColor ?? colors.primary;
  const position = positions[activeIndex] ?? new Animated.ValueXY();
  // After the last card comes the first: with 3 cards, index 2 leads to 0.
  const flight = { position, width, onGone: () => onShow((activeIndex + 1) % cards.length) };
  const swipe = useDragGesture({
    claims: isSwipe,
    handsOver: true,
    onMove: (drag) => motion.follow(position, drag),
    onRelease: ({ dx }) => motion.release(flight, dx),
    onCancel: () => motion.release(flight),
  });

  function tap(action?: () => void) {
    // A missing action, such as that of the active dot, gives no haptic either.
    if (!action || !motion.takesTaps()) return;
    Haptics.selection();
    action();
  }
  const controls: CardControls = {
    onOpen: () => tap(cards[activeIndex]?.onPressCard),
    onChoose: (index) => tap(index === activeIndex ? undefined : () => onShow(index)),
    onNext() {
      // Flies to the right. The haptic comes from the flight itself, so this doesn't go through
      // tap.
      if (motion.takesTaps()) motion.flyOut(flight, 1);
    },
  };

  return (
    <View {...swipe} testID="insight-deck" className="mb-2 mt-5 h-[198px] web:touch-pan-y web:select-none">
      {cards.map((card, index) => {
        // Counts from the front card and wraps round: with 3 cards and index 2 active, card 0 gets
        // (0 - 2 + 3) % 3 = 1, right behind it.
        const place = (index - activeIndex + cards.length) % cards.length;
        if (place >= VISIBLE_PLACES) return null;
        const isFront = place === 0;
        return (
          <Animated.View
            key={card.id ?? `card-${index}`}
            aria-hidden={!isFront}
            style={[
              StyleSheet.absoluteFill,
              { zIndex: VISIBLE_PLACES - place, pointerEvents: isFront ? 'auto' : 'none' },
              poseOf(place, position, width, isDark),
            ]}
          >
            <CardFace
              card={card}
              index={index}
              count={cards.length}
              accent={accent}
              controls={isFront ? controls : undefined}
            />
            {!isFront && (
              <Animated.View
                style={[
                  StyleSheet.absoluteFill,
                  { borderRadius: 26, backgroundColor: accent, opacity: tintOf(place, position, width) },
                ]}
              />
            )}
          </Animated.View>
        );
      })}
    </View>
  );
}
