/*
 * Wraps the shared field in two forms: a password with a reveal button, or a plain field with an
 * optional button at its right end.
 */
import { useTheme } from '@/theme/ThemeProvider';
import { Field, type FieldProps } from '@/ui/controls/Field';
import { Touchable } from '@/ui/controls/Touchable';
import { Icon, type IconSource } from '@/ui/display/Icon';

const REVEAL_LABELS = { show: 'Show value', hide: 'Hide value' };

type FieldInputProps = FieldProps & {
  isPassword?: boolean;
  /** A button at the right end of a field that isn't a password. */
  rightSlotIcon?: IconSource;
  rightSlotLabel?: string;
  onRightSlotPress?: () => void;
};

export function FieldInput({ isPassword, rightSlotIcon, rightSlotLabel, onRightSlotPress, ...field }: FieldInputProps) {
  const { colors } = useTheme();
  // Returns early, so a password field ignores the right slot. The spread comes last, letting the
  // caller's props win.
  if (isPassword) return <Field secureTextEntry revealLabels={REVEAL_LABELS} {...field} />;

  // Needs both an icon and a handler; the press event isn't handed on.
  const button = rightSlotIcon && onRightSlotPress && (
    <Touchable
      accessibilityLabel={rightSlotLabel}
      className="-mr-3 h-11 w-11 items-center justify-center"
      onPress={() => onRightSlotPress()}
    >
      <Icon icon={rightSlotIcon} size={18} color={colors.primary} />
    </Touchable>
  );
  return <Field trailing={button} {...field} />;
}
