import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { cn } from '../look/cn';
import { Card, type CardProps } from './Card';

/** A rounded card for one block of a page. It keeps its content clear of the snow. */
export function PanelCard({ className, ...rest }: CardProps) {
  const { isSmallPhone } = useResponsiveLayout();
  const { isSnowActive } = useTheme();
  const look = cn('gap-3 rounded-3xl', isSmallPhone ? 'p-3' : 'p-4', className, isSnowActive && 'pt-5');
  return <Card {...rest} className={look} />;
}
