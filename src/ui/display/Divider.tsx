import { Platform, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { variants } from '../look/cn';
import type { BoxProps } from '../page/Box';

const dividerStyle = variants('bg-border', { orientation: { vertical: 'w-px h-full', horizontal: 'h-px w-auto' } });

type DividerProps = Omit<BoxProps, 'role' | 'accessibilityRole'> & { orientation?: 'horizontal' | 'vertical' };

export function Divider({ orientation = 'horizontal', className, style, ...rest }: DividerProps) {
  const { colors } = useTheme();
  return (
    <View
      {...rest}
      // A browser takes an orientation only together with a role, and a divider has none.
      aria-orientation={Platform.OS === 'web' ? undefined : orientation}
      className={dividerStyle({ orientation }, className)}
      style={[{ backgroundColor: colors.border }, style]}
    />
  );
}
