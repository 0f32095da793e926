/*
 * Gives `Card` the calendar's spacing, tighter on a small phone.
 */
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Card, type CardProps } from '@/ui/display/Card';
import { cn } from '@/ui/look/cn';

export function CalendarCard({ className, ...rest }: CardProps) {
  const { isSmallPhone } = useResponsiveLayout();
  const { isSnowActive } = useTheme();
  // A caller's classes come after the defaults, and the extra top padding for snow after both.
  const look = cn('gap-3 rounded-3xl', isSmallPhone ? 'p-3' : 'p-4', className, isSnowActive && 'pt-5');
  return <Card {...rest} className={look} />;
}
