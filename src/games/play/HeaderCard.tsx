import { Crown } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { Card } from '@/ui/display/Card';
import { Icon, type IconSource } from '@/ui/display/Icon';
import { ProgressBar } from '@/ui/display/ProgressBar';
import { cn } from '@/ui/look/cn';
import { useTone } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';
import { GOLD } from '../gameColors';

type HeaderCardProps = {
  icon: IconSource;
  label: string;
  value: string | number;
  badge: ReactNode;
  /** Undefined while there is none. */
  best: string | number | undefined;
  percent: number;
  progressText: string;
  trackColor?: string;
  /** A row of choices. */
  children: ReactNode;
};

/** How a game stands: its main figure, a badge, the best, a bar, and the choice of pace or difficulty. */
export function HeaderCard({
  icon,
  label,
  value,
  badge,
  best,
  percent,
  progressText,
  trackColor,
  children,
}: HeaderCardProps) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { text } = useTone();
  return (
    <Card size="sm" className="gap-2 rounded-3xl">
      <View className="flex-row items-center gap-2">
        <Corner icon={icon} label={label} value={value} color={text} />
        {badge}
        <Corner
          isAtEnd
          icon={Crown}
          label={pick('Best', 'सर्वश्रेष्ठ')}
          value={best ?? '—'}
          color={best === undefined ? colors.textMuted : GOLD}
        />
      </View>
      <View className="flex-row items-center gap-2">
        <ProgressBar
          value={percent}
          accessibilityLabel={pick('Progress', 'प्रगति')}
          className="h-1.5 w-auto flex-1"
          style={trackColor ? { backgroundColor: trackColor } : undefined}
        />
        <Label className="min-w-9 text-right text-xs font-bold" style={{ color: colors.textSecondary }}>
          {progressText}
        </Label>
      </View>
      {children}
    </Card>
  );
}

type CornerProps = { icon: IconSource; label: string; value: string | number; color: string; isAtEnd?: boolean };

function Corner({ icon, label, value, color, isAtEnd }: CornerProps) {
  const { colors } = useTheme();
  const { isSmallPhone } = useResponsiveLayout();
  return (
    <View accessible className={cn('flex-1 items-center gap-2 px-1', isAtEnd ? 'flex-row-reverse' : 'flex-row')}>
      {!isSmallPhone && <Icon icon={icon} size={20} color={color} />}
      <View className={isAtEnd ? 'items-end' : 'items-start'}>
        <Label className="text-[11px] font-semibold leading-4" style={{ color: colors.textSecondary }}>
          {label}
        </Label>
        <Label className="text-[19px] font-extrabold leading-6" style={{ color }}>
          {value}
        </Label>
      </View>
    </View>
  );
}

type Choice = { key: string; labelEn: string; labelHi: string; gridLabel?: string };

type ChoiceRowProps<One> = { choices: readonly One[]; chosen: One; onChoose: (choice: One) => void };

/** Chips of equal width. The chosen one takes no second tap; the caller plays the haptic. */
export function ChoiceRow<One extends Choice>({ choices, chosen, onChoose }: ChoiceRowProps<One>) {
  const { pick } = useLanguage();
  return (
    <View accessibilityRole="radiogroup" className="flex-row gap-1.5">
      {choices.map((choice) => (
        <Chip
          key={choice.key}
          label={`${pick(choice.labelEn, choice.labelHi)} ${choice.gridLabel ?? ''}`.trim()}
          selected={choice === chosen}
          accessibilityRole="radio"
          aria-selected={undefined}
          aria-checked={choice === chosen}
          variant="soft"
          size="sm"
          haptic="none"
          className="flex-auto basis-1/4 px-1"
          onPress={() => choice !== chosen && onChoose(choice)}
        />
      ))}
    </View>
  );
}
