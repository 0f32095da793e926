import { ArrowUpRight, Heart, ShoppingBag, Tag } from 'lucide-react-native';
import { Animated } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { StoreCatalogItem } from '@/partner/gifts/storeCatalog';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import type { IconComponent } from '@/ui/display/Icon';
import { cn } from '@/ui/look/cn';
import { useTone } from '@/ui/look/tones';
import { springTo, useMotionValue } from '@/ui/motion/motion';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';

/** What every view of a product is handed. */
export type ProductProps = {
  item: StoreCatalogItem;
  isSaved: boolean;
  /** Without an item, it closes the details. */
  onOpenDetails: (item?: StoreCatalogItem) => void;
  onToggleFavorite: (item: StoreCatalogItem) => void;
  onCopyCode: (code: string) => void;
  onBuyNow: (item: StoreCatalogItem) => void;
};

const TOUCH_TARGET = 44;

type HeartProps = {
  saved: boolean;
  onPress: () => void;
  accessibilityLabel?: string;
  size?: number;
  className?: string;
};

export function FavoriteHeartButton({ saved, onPress, accessibilityLabel, size = 34, className }: HeartProps) {
  const { t } = useLanguage();
  const { colors, isDark } = useTheme();
  const red = useTone('destructive');
  const scale = useMotionValue(1);
  const isCalm = useReducedMotion();

  function press() {
    if (!isCalm) Animated.sequence([springTo(scale, 1.24, { speed: 42 }), springTo(scale, 1, { speed: 30 })]).start();
    onPress();
  }

  return (
    <Touchable
      accessibilityLabel={accessibilityLabel ?? t('store.saveLabel')}
      aria-selected={saved}
      hitSlop={Math.max(0, (TOUCH_TARGET - size) / 2)}
      className={className}
      onPress={press}
    >
      <Animated.View
        style={{
          width: size,
          height: size,
          alignItems: 'center',
          justifyContent: 'center',
          borderRadius: size / 2,
          borderWidth: 1,
          borderColor: saved ? red.border : colors.border,
          backgroundColor: saved ? red.soft : hexWithAlpha(colors.card, isDark ? 0.9 : 0.94),
          transform: [{ scale }],
        }}
      >
        <Heart
          size={Math.round(size * 0.46)}
          color={saved ? red.strong : colors.textSecondary}
          fill={saved ? red.strong : 'none'}
        />
      </Animated.View>
    </Touchable>
  );
}

type CouponProps = { code?: string; icon?: IconComponent; onCopy: (code: string) => void };

export function CouponChip({ code, icon = Tag, onCopy }: CouponProps) {
  const { border } = useTone('success');
  if (!code) return null;
  return (
    <Touchable accessibilityLabel={code} haptic="none" hitSlop={8} className="max-w-full" onPress={() => onCopy(code)}>
      <Badge
        label={code}
        icon={icon}
        tone="success"
        className="min-h-7 rounded-lg border-dashed"
        style={{ borderColor: border }}
      />
    </Touchable>
  );
}

/** On a small phone the words need the room of the bag. */
export function BuyButton({ label, className, ...rest }: Partial<ButtonProps>) {
  const { t } = useLanguage();
  const { isSmallPhone } = useResponsiveLayout();
  return (
    <Button
      size="sm"
      haptic="light"
      icon={isSmallPhone ? undefined : ShoppingBag}
      trailingIcon={ArrowUpRight}
      {...rest}
      label={label ?? t('store.buyNow')}
      className={cn('px-2', className)}
    />
  );
}
