import { type Ref, useState } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import { withLatinDigits } from '@/base/text';
import { DEFAULT_MAX_FONT_MULTIPLIER } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { useTypography } from '@/theme/typography';
import { CODE_LENGTH } from './checks';

type CodeInputProps = TextInputProps & { onChangeText: (code: string) => void; ref?: Ref<TextInput> };

/** The six digits from an e-mail, set large. */
export function CodeInput({ onChangeText, onFocus, onBlur, ...input }: CodeInputProps) {
  const { colors } = useTheme();
  const { font } = useTypography();
  const [isFocused, setFocused] = useState(false);
  return (
    <TextInput
      placeholderTextColor={colors.textMuted}
      cursorColor={colors.primary}
      keyboardType="number-pad"
      autoComplete="one-time-code"
      maxFontSizeMultiplier={DEFAULT_MAX_FONT_MULTIPLIER}
      {...input}
      // Not by `maxLength`, which would cut the last digit off a code that is pasted with a blank.
      onChangeText={(text) => onChangeText(withLatinDigits(text).replace(/\D/g, '').slice(0, CODE_LENGTH))}
      onFocus={(event) => {
        setFocused(true);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        setFocused(false);
        onBlur?.(event);
      }}
      className="h-[62px] w-full rounded-2xl border-[1.5px] text-center web:outline-none"
      style={[
        input.value ? { ...font('extrabold'), fontSize: 26, letterSpacing: 10 } : { ...font('medium'), fontSize: 15 },
        {
          color: colors.primary,
          backgroundColor: isFocused ? colors.card : colors.inputBg,
          borderColor: isFocused ? colors.primary : colors.border,
        },
      ]}
    />
  );
}
