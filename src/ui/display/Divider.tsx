import { View } from 'react-native';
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
      aria-orientation={orientation}
      className={dividerStyle({ orientation }, className)}
      style={[{ backgroundColor: colors.border }, style]}
    />
  );
}
