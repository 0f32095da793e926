/*
 * Shows how many PIN digits are in, as a row of dots that grow when filled and turn their rims to
 * the error colour. The row is read out as one image with a count, so the digits themselves aren't
 * given away.
 */
import { useEffect } from 'react';
import { Animated } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { springTo, useMotionValue } from '@/ui/motion/motion';
import { PIN_LENGTH } from './lockRules';

/**
 * With a length of 4 this is 0, 1, 2, 3; a count of 2 fills places 0 and 1.
 */
const PLACES = Array.from({ length: PIN_LENGTH }, (_, place) => place);

/**
 * `shake` belongs to the caller, which runs the animation; here it only shifts the row sideways.
 */
type PinDotsProps = { enteredCount: number; hasError: boolean; shake: Animated.Value };

export function PinDots({ enteredCount, hasError, shake }: PinDotsProps) {
  const { pick } = useLanguage();
  return (
    <Animated.View
      accessible
      role="img"
      aria-label={pick(`${enteredCount} of ${PIN_LENGTH} digits entered`, `${PIN_LENGTH} में से ${enteredCount} अंक दर्ज`)}
      style={{ flexDirection: 'row', gap: 20, paddingVertical: 2, transform: [{ translateX: shake }] }}
    >
      {PLACES.map((place) => (
        <Dot key={place} isFilled={place < enteredCount} hasError={hasError} />
      ))}
    </Animated.View>
  );
}

function Dot({ isFilled, hasError }: { isFilled: boolean; hasError: boolean }) {
  const { colors, theme } = useTheme();
  const scale = useMotionValue(1);
  // Runs again only when the dot is filled or emptied, so a change of `hasError` doesn't restart
  // the spring.
  useEffect(() => springTo(scale, isFilled ? 1.25 : 1, { speed: 30, bounciness: 6 }).start(), [isFilled, scale]);

  const rim = isFilled ? colors.primary : colors.textMuted;
  return (
    <Animated.View
      style={{
        width: 14,
        height: 14,
        borderRadius: 7,
        borderWidth: 1.5,
        borderColor: hasError ? theme.semantics.destructive : rim,
        backgroundColor: isFilled ? colors.primary : 'transparent',
        transform: [{ scale }],
      }}
    />
  );
}
