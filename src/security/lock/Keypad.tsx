/*
 * Draws the PIN keys and also takes digits and Backspace from a hardware keyboard. Both routes end
 * in the same `onDigit` and `onDelete`, and the typed digits are held by the parent, not here. A
 * lockout stops both routes, while a covering sheet stops only the keyboard.
 */
import { Delete, FingerprintPattern } from 'lucide-react-native';
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { listenToKeys } from '@/platform/keys';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable, type TouchableProps } from '@/ui/controls/Touchable';
import { cn } from '@/ui/look/cn';
import { Label } from '@/ui/text/Label';

/**
 * The 0 isn't listed, as it shares the last row with the biometric key and Backspace.
 */
const DIGIT_ROWS = [
  ['1', '2', '3'],
  ['4', '5', '6'],
  ['7', '8', '9'],
];

type KeypadProps = {
  isCompact: boolean;
  disabled: boolean;
  /** What she types on a keyboard is meant for a sheet above. */
  isCovered: boolean;
  /**
   * False while nothing is typed; it holds back the Backspace key on screen and on the keyboard
   * alike.
   */
  canDelete: boolean;
  onDigit: (digit: string) => void;
  onDelete: () => void;
  /** Without it the biometric key's place stays empty. */
  onBiometrics?: () => void;
};

export function Keypad(props: KeypadProps) {
  const { isCompact, disabled, isCovered, canDelete, onDigit, onDelete, onBiometrics } = props;
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { isTablet } = useResponsiveLayout();
  // Compact wins over tablet: a compact layout gets 58 even where `isTablet` is true.
  const side = isCompact ? 58 : isTablet ? 74 : 66;
  // The empty place of a missing biometric key has this size too, which keeps the 0 in the middle
  // column.
  const size = { width: side, height: side };
  const gap = isCompact ? 'gap-3' : 'gap-4';

  // An effect event sees the current props although the listener is registered once. A plain
  // closure would go on using the `disabled` and `canDelete` of the first render.
  const takeKey = useEffectEvent((key: string) => {
    // Becomes false for a key that has no use here: "5" gives a call of `onDigit`, while "Enter",
    // "12" or Backspace with nothing typed give false.
    const press = key === 'Backspace' ? canDelete && onDelete : /^\d$/.test(key) && (() => onDigit(key));
    // False reports the key as not taken, so what is typed for the sheet isn't claimed by the
    // keypad below it.
    if (!press || disabled || isCovered) return false;
    press();
    return true;
  });
  // What `listenToKeys` returns is handed to React as the effect's cleanup.
  useEffect(() => listenToKeys((key) => takeKey(key)), []);

  const digitKey = (digit: string) => (
    <Key
      key={digit}
      accessibilityLabel={digit}
      className="border"
      style={[size, { backgroundColor: colors.cardSecondary, borderColor: colors.border }]}
      disabled={disabled}
      onPress={() => onDigit(digit)}
    >
      <Label className={cn('font-semibold leading-8', isCompact ? 'text-[22px]' : 'text-[25px]')}>{digit}</Label>
    </Key>
  );

  return (
    <View className={gap}>
      {DIGIT_ROWS.map((digits) => (
        <View key={digits[0]} className={cn('flex-row', gap)}>
          {digits.map(digitKey)}
        </View>
      ))}
      <View className={cn('flex-row', gap)}>
        {onBiometrics ? (
          <Key
            accessibilityLabel={pick('Unlock with Biometrics', 'बायोमेट्रिक से खोलें')}
            haptic="selection"
            style={size}
            onPress={() => onBiometrics()}
          >
            <FingerprintPattern size={28} color={colors.primary} />
          </Key>
        ) : (
          <View style={size} />
        )}
        {digitKey('0')}
        <Key
          accessibilityLabel={pick('Backspace', 'मिटाएं')}
          style={size}
          disabled={disabled || !canDelete}
          onPress={() => onDelete()}
        >
          <Delete size={24} color={colors.textSecondary} />
        </Key>
      </View>
    </View>
  );
}

/**
 * `haptic` stands before the spread so that a caller can replace it, as the biometric key does.
 * `className` stands after it, or the caller's classes would replace the shared look instead of
 * joining it.
 */
function Key({ className, ...rest }: TouchableProps) {
  const look = 'items-center justify-center rounded-full active:opacity-50';
  return <Touchable haptic="none" {...rest} className={cn(look, rest.disabled && 'opacity-35', className)} />;
}
