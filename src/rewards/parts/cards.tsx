import { Children, type ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/display/Card';
import { Glow } from '@/ui/display/Glow';
import { Icon, type IconSource } from '@/ui/display/Icon';
import { Skeleton } from '@/ui/display/Skeleton';
import { cn } from '@/ui/look/cn';
import { type Tone, useTone } from '@/ui/look/tones';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { Heading } from '@/ui/text/Heading';

/** The card that opens a page, lit in the accent colour. */
export function HeroCard({ delay = 40, children }: { delay?: number; children: ReactNode }) {
  const { isDark } = useTheme();
  const { strong, border } = useTone();
  const { cardPadding } = useResponsiveLayout();
  return (
    <Animated3DEntrance delay={delay} distance={12}>
      <Card className="gap-4 rounded-[28px]" style={{ padding: cardPadding, borderColor: border }}>
        <Glow color={strong} opacity={isDark ? 0.3 : 0.2} />
        {children}
      </Card>
    </Animated3DEntrance>
  );
}

type SectionProps = { title: string; icon: IconSource; tone?: Tone; trailing?: ReactNode; children: ReactNode };

export function SectionCard({ title, icon, tone, trailing, children }: SectionProps) {
  const { strong } = useTone(tone);
  return (
    <Card className="gap-3 rounded-3xl">
      <View className="flex-row items-center gap-2">
        <Icon icon={icon} size={18} color={strong} />
        <Heading size="sm" aria-level={2} className="flex-1">
          {title}
        </Heading>
        {trailing}
      </View>
      {children}
    </Card>
  );
}

/** Sets a rule between its children. */
export function RuledRows({ children }: { children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <View className="-my-2">
      {Children.map(children, (row, index) => (
        <View className={cn('py-3', index > 0 && 'border-t')} style={{ borderColor: colors.border }}>
          {row}
        </View>
      ))}
    </View>
  );
}

/** One thing at each end of a line; when they don't fit, the second goes below. */
export function Ends({ className, ...rest }: ViewProps) {
  return (
    <View {...rest} className={cn('flex-row flex-wrap items-center justify-between gap-x-3 gap-y-1', className)} />
  );
}

export function PlaceholderCard() {
  return (
    <Card testID="placeholder" className="gap-3 rounded-3xl">
      <Skeleton className="mb-1 h-6 w-1/2" />
      <Skeleton />
      <Skeleton />
      <Skeleton className="w-2/3" />
    </Card>
  );
}
