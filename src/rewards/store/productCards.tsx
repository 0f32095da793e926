import { Sparkles } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { PanelCard } from '@/ui/display/PanelCard';
import { cn } from '@/ui/look/cn';
import { inkOn, useTone } from '@/ui/look/tones';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';
import { ProductVisualStage } from './ProductVisualStage';
import { BuyButton, CouponChip, FavoriteHeartButton, type ProductProps } from './productControls';
import { highlightOf, priceOf } from './productTexts';

export function StoreGridCard({ item, isSaved, stageHeight, ...actions }: ProductProps & { stageHeight: number }) {
  const { t, pick, language } = useLanguage();
  const { colors } = useTheme();
  const { tint } = useAccent();
  const accent = useTone();
  const { isSmallPhone } = useResponsiveLayout();
  const reason = item.isRecommendedMatch && item.fitReason;

  return (
    <Card
      testID="product-card"
      noSnow
      className="grow gap-2 rounded-3xl p-1.5"
      style={item.isRecommendedMatch && { borderColor: tint(0.36) }}
    >
      <Touchable accessibilityLabel={item.title} className="grow gap-2" onPress={() => actions.onOpenDetails(item)}>
        <ProductVisualStage item={item} height={stageHeight} iconSize={34} />
        {item.isRecommendedMatch && (
          <View className="absolute left-1.5 right-10 top-2 items-start">
            <View className="max-w-full rounded-[10px] px-1.5 py-0.5" style={{ backgroundColor: accent.strong }}>
              <FittedLine
                className={cn('font-bold leading-[14px]', isSmallPhone ? 'text-[8.5px]' : 'text-[10px]')}
                style={{ color: inkOn(accent.strong) }}
              >
                {item.badgeText}
              </FittedLine>
            </View>
          </View>
        )}
        <View className="gap-0.5 px-1.5">
          <Text numberOfLines={isSmallPhone ? 3 : 2} className="text-[13px] font-bold leading-[19px]">
            {item.title}
          </Text>
          <Label
            numberOfLines={2}
            className="text-[11px] font-medium leading-4"
            style={{ color: reason ? accent.text : colors.textSecondary }}
          >
            {reason || highlightOf(item, language).perk}
          </Label>
        </View>
      </Touchable>
      <FavoriteHeartButton
        size={30}
        saved={isSaved}
        accessibilityLabel={t(isSaved ? 'store.savedLabel' : 'store.saveLabel')}
        className="absolute right-3 top-3"
        onPress={() => actions.onToggleFavorite(item)}
      />
      <View className="gap-2 px-1.5 pb-1.5">
        <View className="flex-row flex-wrap-reverse items-center justify-between gap-1.5">
          <FittedLine className="max-w-full text-sm font-extrabold">
            {item.priceDisplay || pick('Check Price', 'कीमत देखें')}
          </FittedLine>
          <CouponChip code={item.discountCode} onCopy={actions.onCopyCode} />
        </View>
        <BuyButton onPress={() => actions.onBuyNow(item)} />
      </View>
    </Card>
  );
}

export function StoreSpotlightCard({ item, isSaved, ...actions }: ProductProps) {
  const { t, language } = useLanguage();
  const { isDark } = useTheme();
  const { tint } = useAccent();
  const { isSmallPhone } = useResponsiveLayout();
  const side = isSmallPhone ? 106 : 122;

  return (
    <Animated3DEntrance delay={20} distance={12}>
      <PanelCard
        testID="spotlight"
        className="shadow-none"
        style={{ backgroundColor: tint(isDark ? 0.12 : 0.04), borderColor: tint(0.34) }}
      >
        <View className="flex-row items-center justify-between gap-2">
          <Badge label={t('store.spotlightLabel')} icon={Sparkles} variant="solid" />
          <FavoriteHeartButton size={32} saved={isSaved} onPress={() => actions.onToggleFavorite(item)} />
        </View>
        <Touchable
          accessibilityLabel={item.title}
          className="flex-row items-center gap-3"
          onPress={() => actions.onOpenDetails(item)}
        >
          <View style={{ width: side }}>
            <ProductVisualStage item={item} height={side} iconSize={42} borderRadius={20} wrapsTag />
          </View>
          <View className="flex-1 gap-1">
            <FitReason reason={item.fitReason} />
            <Text numberOfLines={isSmallPhone ? 3 : 2} className="text-[15px] font-extrabold leading-[22px]">
              {item.title}
            </Text>
            <Text numberOfLines={2} className="text-xs leading-[18px] text-muted-foreground">
              {item.description || highlightOf(item, language).perk}
            </Text>
          </View>
        </Touchable>
        <View className="flex-row items-center gap-3">
          <View className="flex-1 items-start gap-1">
            <FittedLine className="max-w-full text-base font-extrabold">{priceOf(item)}</FittedLine>
            <CouponChip code={item.discountCode} onCopy={actions.onCopyCode} />
          </View>
          <BuyButton size="md" className="rounded-full px-4" onPress={() => actions.onBuyNow(item)} />
        </View>
      </PanelCard>
    </Animated3DEntrance>
  );
}

export function SimilarCard({ item, onOpenDetails }: Pick<ProductProps, 'item' | 'onOpenDetails'>) {
  const accent = useTone();
  return (
    <Touchable accessibilityLabel={item.title} className="w-[158px]" onPress={() => onOpenDetails(item)}>
      <Card noSnow className="grow gap-1.5 rounded-[20px] p-2">
        <ProductVisualStage item={item} height={94} iconSize={30} borderRadius={14} showMicroTag={false} />
        <Text numberOfLines={2} className="text-xs font-bold leading-[18px]">
          {item.title}
        </Text>
        <FittedLine className="mt-auto text-[13px] font-extrabold" style={{ color: accent.text }}>
          {priceOf(item)}
        </FittedLine>
      </Card>
    </Touchable>
  );
}

export function FitReason({ reason }: { reason?: string }) {
  const accent = useTone();
  if (!reason) return null;
  return (
    <Label className="shrink text-[10px] font-extrabold uppercase leading-4" style={{ color: accent.text }}>
      {reason}
    </Label>
  );
}
