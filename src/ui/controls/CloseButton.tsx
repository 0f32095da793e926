/*
 * Draws a round button with an X, built on Touchable. The caller's props can replace its `hitSlop`
 * and its spoken name, which is otherwise the word for closing in the user's language.
 */
import { X } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { cn } from '../look/cn';
import { Touchable, type TouchableProps } from './Touchable';

export function CloseButton({ color, className, ...rest }: Omit<TouchableProps, 'children'> & { color?: string }) {
  const { colors } = useTheme();
  const { pick } = useLanguage();
  return (
    <Touchable
      hitSlop={6}
      {...rest}
      accessibilityLabel={rest.accessibilityLabel ?? pick('Close', 'बंद करें')}
      className={cn('h-9 w-9 items-center justify-center rounded-full bg-secondary', className)}
    >
      <X size={16} color={color ?? colors.textSecondary} />
    </Touchable>
  );
}
