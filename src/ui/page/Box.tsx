import type { Ref } from 'react';
import { View, type ViewProps } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import type { ThemeColors } from '@/theme/themes';

export type BoxProps = ViewProps & { ref?: Ref<View> };

function surface(className: string, colors: ThemeColors) {
  if (className.includes('bg-background')) return { backgroundColor: colors.background };
  if (className.includes('bg-card')) return { backgroundColor: colors.card, borderColor: colors.border };
  return undefined;
}

export function Box({ className = '', style, ...rest }: BoxProps) {
  const { colors } = useTheme();
  return <View {...rest} className={className} style={[surface(className, colors), style]} />;
}
