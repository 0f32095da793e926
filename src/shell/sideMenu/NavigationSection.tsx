/*
 * Provides the two building blocks of the side menu: a titled card and the pressable row that goes
 * inside it. The section just lays out the children it is given, while the row switches its
 * colours, weight and trailing mark on isActive. Neither keeps state or knows about routes, so the
 * caller decides what is active and what a press does.
 */
import { ChevronRight, type LucideIcon } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Touchable } from '@/ui/controls/Touchable';
import { Card } from '@/ui/display/Card';
import { IconTile } from '@/ui/display/IconTile';
import { cn } from '@/ui/look/cn';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';

type NavigationSectionProps = { title: string; style?: StyleProp<ViewStyle>; children: ReactNode };

/**
 * The title has the role of a heading, so a screen reader can announce it as one. The style goes
 * on the outer view, around both the title and the card.
 */
export function NavigationSection({ title, style, children }: NavigationSectionProps) {
  const { colors } = useTheme();
  return (
    <View className="gap-2" style={style}>
      <Label
        role="heading"
        className="px-2 text-[11px] font-bold uppercase tracking-widest"
        style={{ color: colors.textMuted }}
      >
        {title}
      </Label>
      <Card className="gap-0.5 rounded-3xl p-1.5">{children}</Card>
    </View>
  );
}

/**
 * iconColor and iconBg apply to an inactive row; an active one uses white on the accent instead.
 */
type NavigationItemProps = {
  label: string;
  icon: LucideIcon;
  iconColor: string;
  iconBg: string;
  isActive: boolean;
  onPress: () => void;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
};

export function NavigationItem(props: NavigationItemProps) {
  // The icon is renamed because JSX takes a lower-case tag for a built-in element. The spoken
  // label falls back on the visible one when it is undefined.
  const { label, icon: Icon, iconColor, iconBg, isActive, onPress, accessibilityLabel = label, style } = props;
  const { colors, isDark } = useTheme();
  const { accent, tint } = useAccent();
  // The caller's style comes last and so wins over the active tint, which is stronger in dark mode
  // (0.2 against 0.08). The height is a minimum, so a label on two lines can make the row taller.
  return (
    <Touchable
      accessibilityLabel={accessibilityLabel}
      aria-selected={isActive}
      className="min-h-[46px] flex-row items-center gap-3 rounded-[18px] py-1.5 pl-2 pr-3"
      style={[isActive && { backgroundColor: tint(isDark ? 0.2 : 0.08) }, style]}
      onPress={() => onPress()}
    >
      <IconTile
        size={34}
        background={isActive ? accent : iconBg}
        icon={<Icon size={17} color={isActive ? '#FFFFFF' : iconColor} strokeWidth={isActive ? 2.25 : 1.9} />}
      />
      {/* The second line is for large text on a narrow phone. */}
      <Text
        numberOfLines={2}
        className={cn('flex-1 text-[14.5px] leading-5', isActive ? 'font-bold' : 'font-medium')}
        style={{ color: isActive ? accent : colors.textPrimary }}
      >
        {label}
      </Text>
      {isActive ? (
        <View className="mx-1 h-2 w-2 rounded-full bg-primary" />
      ) : (
        <ChevronRight size={16} color={colors.textMuted} opacity={0.6} />
      )}
    </Touchable>
  );
}
