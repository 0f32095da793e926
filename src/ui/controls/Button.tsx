/*
 * Draws a labelled button whose look is worked out from three things: the variant sets the scheme,
 * the tone its colours, and the size its measures. While busy it takes no taps and shows a
 * spinner, either over the hidden label or beside a label for the wait. Touchable receives the
 * remaining props.
 */
import { ActivityIndicator, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconSource } from '../display/Icon';
import { cn, variants } from '../look/cn';
import { inkOn, type Tone, useTone } from '../look/tones';
import { Label } from '../text/Label';
import { Touchable, type TouchableProps } from './Touchable';

const buttonStyle = variants('flex-row items-center justify-center gap-2 border py-1.5 active:opacity-80', {
  size: { sm: 'min-h-9 rounded-xl px-3', md: 'min-h-11 rounded-2xl px-4', lg: 'min-h-12 rounded-2xl px-4' },
  flush: 'px-0',
  dimmed: 'opacity-50',
  busy: 'opacity-60',
});

/**
 * A border in this colour still takes up its width, so variants with and without an outline
 * measure the same.
 */
const CLEAR = 'transparent';

export type ButtonProps = Omit<TouchableProps, 'children'> & {
  label: string;
  variant?: 'primary' | 'destructive' | 'soft' | 'secondary' | 'outline' | 'ghost' | 'link';
  size?: 'sm' | 'md' | 'lg';
  /** Colours the button in place of the accent. */
  tone?: Tone;
  /**
   * Gives way to the spinner when `busyLabel` is shown; `trailingIcon` stays.
   */
  icon?: IconSource;
  trailingIcon?: IconSource;
  /** Shows a spinner and takes no taps. */
  busy?: boolean;
  /** Shown beside the spinner; without it the spinner stands alone. */
  busyLabel?: string;
  labelClassName?: string;
};

export function Button(props: ButtonProps) {
  const {
    label,
    variant = 'primary',
    size = 'md',
    tone,
    icon,
    trailingIcon,
    busy = false,
    busyLabel,
    ...other
  } = props;
  // `rest` is spread before `disabled`, so a caller can replace the accessibility label,
  // `aria-busy` and `hitSlop` but can't make a busy button tappable. `disabled` is taken out
  // because it also dims the button.
  const { disabled, className, labelClassName, style, ...rest } = other;
  const { colors } = useTheme();
  // An explicit tone wins even over the destructive variant, which then differs in nothing from
  // "primary".
  const tint = useTone(tone ?? (variant === 'destructive' ? 'destructive' : 'accent'));
  // The ink of the quieter variants: ordinary text colour until a tone is asked for. "soft" and
  // "link" take the tint's text colour either way.
  const plainInk = tone ? tint.text : colors.textPrimary;
  const { fill, border, ink } = {
    primary: { fill: tint.strong, border: CLEAR, ink: inkOn(tint.strong) },
    destructive: { fill: tint.strong, border: CLEAR, ink: inkOn(tint.strong) },
    soft: { fill: tint.soft, border: CLEAR, ink: tint.text },
    secondary: { fill: colors.cardSecondary, border: colors.border, ink: plainInk },
    outline: { fill: CLEAR, border: tone ? tint.border : colors.border, ink: plainInk },
    ghost: { fill: CLEAR, border: CLEAR, ink: plainInk },
    link: { fill: CLEAR, border: CLEAR, ink: tint.text },
  }[variant];
  const iconSize = size === 'sm' ? 15 : 18;
  // The label keeps its room under a lone spinner, so that the button doesn't change its width.
  const spinsAlone = busy && !busyLabel;

  return (
    <Touchable
      accessibilityLabel={(busy && busyLabel) || label}
      aria-busy={busy}
      hitSlop={size === 'sm' ? 4 : undefined}
      {...rest}
      disabled={Boolean(disabled) || busy}
      className={buttonStyle({ size, flush: variant === 'link', dimmed: Boolean(disabled), busy }, className)}
      style={[{ backgroundColor: fill, borderColor: border }, style]}
    >
      {busy && (
        <ActivityIndicator aria-hidden size="small" color={ink} className={spinsAlone ? 'absolute inset-0' : ''} />
      )}
      <View className={cn('shrink flex-row items-center gap-2', spinsAlone && 'opacity-0')}>
        {(!busy || spinsAlone) && <Icon icon={icon} size={iconSize} color={ink} />}
        <Label
          className={cn('shrink text-center font-bold', size === 'sm' && 'text-[13px]', labelClassName)}
          style={{ color: ink }}
        >
          {(busy && busyLabel) || label}
        </Label>
        <Icon icon={trailingIcon} size={iconSize} color={ink} />
      </View>
    </Touchable>
  );
}
