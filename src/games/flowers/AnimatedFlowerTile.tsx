/*
 * Draws one card of the memory game with both pictures stacked and switches between them by
 * opacity. Which side shows, the border and the motion all follow from the card and the round's
 * flags, so the tile keeps no state of its own about the game. A press only reports the index; the
 * parent decides what it means and passes the card back changed.
 */
import { Check } from 'lucide-react-native';
import { memo } from 'react';
import { Animated, Easing, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { springTo, timeTo, useMotionValue } from '@/ui/motion/motion';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';
import { FLOWER_CARD_BACK_IMAGE, getFlowerCardImage } from '../gameArt';
import { MISS_RED } from '../gameColors';
import { BLEED, disc, Picture } from '../play/Stage';
import { useCue } from '../play/useCue';
import type { FlowerMatchCard } from './flowerRules';

type FlowerTileProps = {
  card: FlowerMatchCard;
  index: number;
  width: number;
  height: number;
  radius: number;
  /**
   * Decides the size of the check mark, which is smaller on a board of six columns.
   */
  cols: number;
  isPaused: boolean;
  /**
   * True for the whole board at once, so a card can show its face without being flipped.
   */
  isPeeking: boolean;
  isMismatched: boolean;
  accentHex: string;
  successHex: string;
  onPrimaryHex: string;
  /** The border of a card that lies face down. */
  borderDefaultHex: string;
  /**
   * Takes the index, so one handler can serve the whole deck.
   */
  onPress: (index: number) => void;
};

/**
 * Runs three separate motions on two values: turning up and matching share the scale, and a miss
 * shakes sideways. With reduced motion none of them plays.
 */
function useTileMotion(showsFace: boolean, isMatched: boolean, isMismatched: boolean) {
  const isCalm = useReducedMotion();
  const scale = useMotionValue(1);
  const translateX = useMotionValue(0);

  useCue(showsFace, () => {
    // Turning face down again has no motion.
    if (isCalm || !showsFace) return;
    // Shrinks at once and springs back to full size, which stands in for a turn of the card.
    scale.setValue(0.88);
    springTo(scale, 1, { friction: 6, tension: 150 }).start();
  });
  useCue(isMatched, () => {
    // Plays when the card becomes matched, by which time its face is already up.
    if (isCalm || !isMatched) return;
    const swell = timeTo(scale, 1.09, 130, { easing: Easing.out(Easing.quad) });
    Animated.sequence([swell, springTo(scale, 1, { friction: 5, tension: 130 })]).start();
  });
  useCue(isMismatched, () => {
    // Runs when the miss is over too, and setting the value also stops a shake that is still
    // going.
    if (isCalm || !isMismatched) return translateX.setValue(0);
    // Four swings of 55 ms and a return of 50 ms make 270 ms, and the last step lands exactly on
    // 0.
    Animated.sequence([...[5, -5, 4, -4].map((to) => timeTo(translateX, to, 55)), timeTo(translateX, 0, 50)]).start();
  });
  return [{ translateX }, { scale }];
}

export const AnimatedFlowerTile = memo(function AnimatedFlowerTile(props: FlowerTileProps) {
  const { card, index, width, height, radius, cols, isPaused, isPeeking, isMismatched, onPress } = props;
  const { accentHex, successHex, onPrimaryHex, borderDefaultHex } = props;
  const { pick } = useLanguage();
  // An open card is also disabled below, so it cannot be pressed a second time.
  const showsFace = card.isFlipped || card.isMatched || isPeeking;
  const transform = useTileMotion(showsFace, card.isMatched, isMismatched);
  const name = pick(card.nameEn, card.nameHi);

  // The order matters because several flags can hold at once. A missed card is also flipped, so
  // the red has to be tested before the card's own colour.
  function borderColor() {
    if (card.isMatched) return successHex;
    if (isMismatched) return MISS_RED;
    if (isPeeking) return accentHex;
    return card.isFlipped ? card.accentHex : borderDefaultHex;
  }

  return (
    <Touchable
      accessibilityLabel={showsFace ? name : pick('Hidden bloom card', 'छिपा हुआ फूल कार्ड')}
      haptic="none"
      hitSlop={3}
      disabled={isPaused || showsFace}
      onPress={() => onPress(index)}
    >
      <Animated.View style={{ opacity: card.isMatched ? 0.94 : 1, transform }}>
        <View
          className="overflow-hidden"
          style={{ width, height, borderRadius: radius, borderWidth: showsFace ? 2 : 1.5, borderColor: borderColor() }}
        >
          {/* Both sides are there from the deal on, so that no turn waits for a picture. */}
          <Picture
            source={getFlowerCardImage(card.flowerKey)}
            accessibilityLabel={showsFace ? name : undefined}
            style={[BLEED, { opacity: showsFace ? 1 : 0 }]}
          />
          <Picture
            source={FLOWER_CARD_BACK_IMAGE}
            accessibilityLabel={showsFace ? undefined : pick('Botanical card back', 'कार्ड का पिछला भाग')}
            style={[BLEED, { opacity: showsFace ? 0 : 1 }]}
          />
          {card.isMatched && (
            <View
              className="absolute right-0.5 top-0.5 items-center justify-center border border-white"
              style={[disc(cols === 6 ? 16 : 20), { backgroundColor: successHex }]}
            >
              <Check size={cols === 6 ? 9 : 11} strokeWidth={3} color={onPrimaryHex} />
            </View>
          )}
        </View>
      </Animated.View>
    </Touchable>
  );
});
