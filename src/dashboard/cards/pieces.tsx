/*
 * Supplies the small parts the dashboard cards are built from: the navigation prop, a pressable
 * tile, a section title row and a text link. They hold no state and know nothing about cycles or
 * pets. The tile and the link call their handlers without arguments, so a press event doesn't leak
 * into a callback.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { RouteName } from '@/base/routeNames';
import { useResponsiveLayout } from '@/theme/responsive';
import { Touchable } from '@/ui/controls/Touchable';
import { Card } from '@/ui/display/Card';
import { cn } from '@/ui/look/cn';
import { useTone } from '@/ui/look/tones';
import { Animated3DPressCard } from '@/ui/motion/Animated3DPressCard';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';

/**
 * Cards combine this with their own props, so they all share one navigation signature.
 */
export type Navigate = { onNavigate: (route: RouteName) => void };

type TileProps = {
  onPress: () => void;
  accessibilityLabel?: string;
  borderColor?: string;
  className?: string;
  children: ReactNode;
};

/** A tappable card that shares its row equally with its neighbours. */
export function Tile({ onPress, accessibilityLabel, borderColor, className, children }: TileProps) {
  // The padding comes before className in the list, so a caller's own classes, such as
  // QuickChip's, come last.
  const padding = useResponsiveLayout().isSmallPhone ? 'p-3' : 'p-3.5';
  // The outer flex of 1 gives neighbours equal widths, and grow makes the card fill its container.
  return (
    <Animated3DPressCard accessibilityLabel={accessibilityLabel} containerStyle={{ flex: 1 }} onPress={() => onPress()}>
      <Card
        className={cn('grow gap-0 rounded-3xl', padding, className)}
        style={borderColor ? { borderColor } : undefined}
      >
        {children}
      </Card>
    </Animated3DPressCard>
  );
}

/** A section's title, with a hint or a link at its right. */
export function TitleRow({ title, className, children }: { title: string; className?: string; children: ReactNode }) {
  // Wrapping lets the hint or link drop below a long title.
  return (
    <View className={cn('flex-row flex-wrap items-center justify-between gap-x-3', className)}>
      <Heading size="md" aria-level={2} className="font-extrabold">
        {title}
      </Heading>
      {children}
    </View>
  );
}

/**
 * Plain links leave isExpanded undefined, so no open or closed state is announced; LateCard passes
 * a boolean for its toggle.
 */
export function TextLink({ label, isExpanded, onPress }: { label: string; isExpanded?: boolean; onPress: () => void }) {
  const { text } = useTone();
  return (
    <Touchable aria-expanded={isExpanded} hitSlop={12} className="py-1" onPress={() => onPress()}>
      <Label className="text-[13px] font-bold leading-5" style={{ color: text }}>
        {label}
      </Label>
    </Touchable>
  );
}
