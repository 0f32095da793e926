import { useTheme } from '@/theme/ThemeProvider';
import { cn } from '../look/cn';
import { Text } from './Text';

/** Stands above a field, or above a choice among fields. */
export function FieldLabel({ className, children }: { className?: string; children: string }) {
  const { colors } = useTheme();
  return (
    <Text className={cn('text-[13px] font-semibold leading-5', className)} style={{ color: colors.textSecondary }}>
      {children}
    </Text>
  );
}
