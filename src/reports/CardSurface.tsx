import { useResponsiveLayout } from '@/theme/responsive';
import { Card, type CardProps } from '@/ui/display/Card';
import { cn } from '@/ui/look/cn';

/** The card on which the reports and the wellness guide are set. */
export function CardSurface({ className, style, ...rest }: CardProps) {
  const { cardPadding } = useResponsiveLayout();
  return <Card {...rest} className={cn('gap-4 rounded-3xl', className)} style={[{ padding: cardPadding }, style]} />;
}
