import { useResponsiveLayout } from '@/theme/responsive';
import { Card, type CardProps } from '@/ui/Card';
import { cn } from '@/ui/cn';

export function CalendarCard({ className, ...rest }: CardProps) {
  const { isSmallPhone } = useResponsiveLayout();
  return <Card {...rest} className={cn('gap-3 rounded-3xl', isSmallPhone ? 'p-3' : 'p-4', className)} />;
}
