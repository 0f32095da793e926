import { useTheme } from '@/theme/ThemeProvider';
import { cn } from '../look/cn';
import { Text, type TextProps } from './Text';

/** The quiet line under a title or a bar. */
export function Caption({ className, style, ...rest }: TextProps) {
  const { colors } = useTheme();
  return (
    <Text
      {...rest}
      className={cn('text-xs leading-[18px]', className)}
      style={[{ color: colors.textSecondary }, style]}
    />
  );
}
