/*
 * Draws one card of the deck from its props: a badge, a text area that can open the card, and a
 * bottom row with dots and a button. It keeps no state of its own. Whether controls are handed
 * over decides the rest: with them the card has a shadow, live dots and the button, without them
 * it is a mere picture for a place behind. Presses travel back through those callbacks to the
 * deck, which changes the active index and draws the cards anew.
 */
import { View } from 'react-native';
import { padTwo } from '@/base/text';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { cn } from '@/ui/look/cn';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';

export type DeckCard = {
  /**
   * The deck uses it as the React key and falls back to the card's index, so two cards must not
   * share one.
   */
  id?: string;
  /**
   * Without it the badge tells the card's place: index 1 of 3 reads "02 / 03".
   */
  badge?: string;
  badgeBg?: string;
  badgeTextColor?: string;
  title: string;
  description: string;
  actionText?: string;
  /**
   * A card without it still shows its texts, but they can't be pressed.
   */
  onPressCard?: () => void;
};

/** Only the front card has controls. */
export type CardControls = { onOpen: () => void; onNext: () => void; onChoose: (index: number) => void };

type CardFaceProps = { card: DeckCard; index: number; count: number; accent: string; controls?: CardControls };

export function CardFace({ card, index, count, accent, controls }: CardFaceProps) {
  const { colors, isDark } = useTheme();

  const { isSmallPhone } = useResponsiveLayout();
  const surface = {
    paddingHorizontal: isSmallPhone ? 16 : 20,
    backgroundColor: isDark ? colors.card : '#FFFFFF',
    borderColor: isDark ? 'rgba(255, 255, 255, 0.08)' : 'rgba(0, 0, 0, 0.06)',
    boxShadow: controls ? '0 8px 16px rgba(0, 0, 0, 0.08)' : undefined,
  };
  // Both are needed: a card behind has no controls, and a front card without an action must not
  // react to a press.
  const opens = Boolean(controls && card.onPressCard);

  return (
    <View className="flex-1 rounded-[26px] border pb-3 pt-4" style={surface}>
      <View className="self-start rounded-full px-2.5 py-[3px]" style={{ backgroundColor: card.badgeBg ?? accent }}>
        <Label
          className="text-[10px] font-extrabold uppercase leading-[14px] tracking-widest"
          style={{ color: card.badgeTextColor ?? '#FFFFFF' }}
        >
          {card.badge ?? `${padTwo(index + 1)} / ${padTwo(count)}`}
        </Label>
      </View>
      <Touchable haptic="none" disabled={!opens} className="flex-1 justify-center gap-1" onPress={controls?.onOpen}>
        <FittedLine className="text-[17px] font-extrabold leading-6">{card.title}</FittedLine>
        <Label
          numberOfLines={3}
          className={cn('font-medium', isSmallPhone ? 'text-xs leading-[18px]' : 'text-sm leading-[21px]')}
          style={{ color: colors.textSecondary }}
        >
          {card.description}
        </Label>
      </Touchable>
      <View className="h-9 flex-row items-center justify-between">
        <Dots active={index} count={count} accent={accent} onChoose={controls?.onChoose} />
        {controls && (
          <Touchable
            haptic="none"
            accessibilityLabel="Next card"
            hitSlop={12}
            className="h-9 justify-center rounded-full px-4"
            style={{ backgroundColor: accent }}
            onPress={controls.onNext}
          >
            <Label className="text-xs font-extrabold leading-[18px] text-white">{card.actionText ?? 'Next →'}</Label>
          </Touchable>
        )}
      </View>
    </View>
  );
}

type DotsProps = { active: number; count: number; accent: string; onChoose?: (index: number) => void };

/**
 * The dots belong to the whole deck, so a card lights the dot of its own index.
 */
function Dots({ active, count, accent, onChoose }: DotsProps) {
  const idle = useTheme().isDark ? 'rgba(255, 255, 255, 0.22)' : 'rgba(0, 0, 0, 0.14)';
  const indexes = Array.from({ length: count }, (_, index) => index);
  return (
    <View className="-ml-1 flex-row">
      {indexes.map((index) => {
        const isActive = index === active;
        // The active dot is stretched to 22, the others stay at 6.
        const look = { width: isActive ? 22 : 6, backgroundColor: isActive ? accent : idle };
        const dot = <View key={index} className="mx-1 h-1.5 rounded-full" style={look} />;
        // On a card behind, the bare dots keep the row looking the same, so nothing jumps when it
        // comes to the front.
        if (!onChoose) return dot;
        return (
          <Touchable
            key={index}
            haptic="none"
            accessibilityLabel={`Card ${index + 1}`}
            aria-selected={isActive}
            className="h-9 justify-center"
            onPress={() => onChoose(index)}
          >
            {dot}
          </Touchable>
        );
      })}
    </View>
  );
}
