import { Eye, EyeOff } from 'lucide-react-native';
import { type ReactNode, type Ref, useState } from 'react';
import { TextInput, type TextInputProps, View } from 'react-native';
import { withLatinDigits } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { DEFAULT_MAX_FONT_MULTIPLIER } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { useTypography } from '@/theme/typography';
import { Icon, type IconSource } from '../display/Icon';
import { cn } from '../look/cn';
import { FieldLabel } from '../text/FieldLabel';
import { Text } from '../text/Text';
import { Touchable } from './Touchable';

/** The keyboards of fields that hold a number. */
const NUMBER_KEYBOARD = /^(num|decimal|phone)/;

type RevealLabels = { show: string; hide: string };

export type FieldProps = TextInputProps & {
  label?: string;
  /** A line of help below the field; an `error` takes its place. */
  hint?: string;
  error?: string | null;
  /** Marks the field like an `error`, for a message that stands elsewhere. */
  isInvalid?: boolean;
  icon?: IconSource;
  /** At the right end: a unit, a clear button. A secret field has its own show-and-hide button there. */
  trailing?: ReactNode;
  /** The names of that button, in place of "Show" and "Hide". */
  revealLabels?: RevealLabels;
  /** Classes of the text entry; `className` is for the whole field. */
  inputClassName?: string;
  ref?: Ref<TextInput>;
};

/** A text field with its label; `multiline` makes it a text area. */
export function Field(props: FieldProps) {
  const { label, hint, error, isInvalid, icon, trailing, revealLabels, className, inputClassName, style, ...input } =
    props;
  const { colors, theme } = useTheme();
  const { font } = useTypography();
  const [isFocused, setFocused] = useState(false);
  const [isRevealed, setRevealed] = useState(false);
  const { destructive } = theme.semantics;
  const highlight = ((error || isInvalid) && destructive) || (isFocused && colors.primary) || undefined;

  return (
    <View className={cn('gap-1.5', className)}>
      {label ? <FieldLabel>{label}</FieldLabel> : null}
      <View
        className={cn(
          'flex-row items-center gap-2.5 rounded-2xl border px-3.5',
          input.editable === false && 'opacity-60',
        )}
        style={{ backgroundColor: isFocused ? colors.card : colors.inputBg, borderColor: highlight ?? colors.border }}
      >
        <Icon icon={icon} size={18} color={highlight ?? colors.textMuted} />
        <TextInput
          accessibilityLabel={label ?? input.placeholder}
          aria-invalid={Boolean(error || isInvalid)}
          placeholderTextColor={colors.textMuted}
          cursorColor={colors.primary}
          maxFontSizeMultiplier={DEFAULT_MAX_FONT_MULTIPLIER}
          textAlignVertical={input.multiline ? 'top' : 'center'}
          // Once revealed, a secret would otherwise be corrected and learned by the keyboard.
          {...(input.secureTextEntry && { autoCorrect: false, autoCapitalize: 'none' })}
          {...input}
          secureTextEntry={input.secureTextEntry && !isRevealed}
          className={cn(
            'min-h-12 min-w-0 flex-1 px-0 py-2.5 text-[15px] web:outline-none',
            input.multiline && 'min-h-24 py-3',
            inputClassName,
          )}
          style={[font('medium'), { color: colors.textPrimary }, style]}
          onChangeText={(text) =>
            input.onChangeText?.(NUMBER_KEYBOARD.test(input.keyboardType ?? '') ? withLatinDigits(text) : text)
          }
          onFocus={(event) => {
            setFocused(true);
            input.onFocus?.(event);
          }}
          onBlur={(event) => {
            setFocused(false);
            input.onBlur?.(event);
          }}
        />
        {trailing === undefined && input.secureTextEntry ? (
          <RevealButton labels={revealLabels} isRevealed={isRevealed} onPress={() => setRevealed(!isRevealed)} />
        ) : (
          trailing
        )}
      </View>
      {error || hint ? (
        <Text
          accessibilityLiveRegion="polite"
          className="text-xs leading-[18px] text-muted-foreground"
          style={error ? { color: destructive } : undefined}
        >
          {error || hint}
        </Text>
      ) : null}
    </View>
  );
}

type RevealButtonProps = { labels?: RevealLabels; isRevealed: boolean; onPress: () => void };

export function RevealButton({ labels, isRevealed, onPress }: RevealButtonProps) {
  const { colors } = useTheme();
  const { pick } = useLanguage();
  const { show, hide } = labels ?? { show: pick('Show', 'दिखाएं'), hide: pick('Hide', 'छिपाएं') };
  return (
    <Touchable
      accessibilityLabel={isRevealed ? hide : show}
      className="-ml-2.5 -mr-3 h-11 w-11 items-center justify-center"
      onPress={onPress}
    >
      <Icon icon={isRevealed ? EyeOff : Eye} size={18} color={colors.textMuted} />
    </Touchable>
  );
}
