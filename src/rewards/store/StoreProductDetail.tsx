import { Baby, Check, Copy, Share2, ShieldCheck, Sparkles } from 'lucide-react-native';
import { useEffect } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { StoreCatalogItem } from '@/partner/gifts/storeCatalog';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { MiravelIconButton } from '@/ui/controls/MiravelIconButton';
import { Badge } from '@/ui/display/Badge';
import { Divider } from '@/ui/display/Divider';
import { Notice } from '@/ui/display/Notice';
import { PanelCard } from '@/ui/display/PanelCard';
import { useTone } from '@/ui/look/tones';
import { springTo, timeTo, useMotionValue } from '@/ui/motion/motion';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';
import { useSheetBackHandler } from '@/ui/overlays/useSheetBackHandler';
import { Page } from '@/ui/page/Page';
import { SidewaysRow } from '@/ui/page/SidewaysRow';
import { FittedLine } from '@/ui/text/FittedLine';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { SectionTitle } from '@/ui/text/SectionTitle';
import { Text } from '@/ui/text/Text';
import { similarTo } from './browsing';
import { ProductVisualStage } from './ProductVisualStage';
import { FitReason, SimilarCard } from './productCards';
import { BuyButton, CouponChip, FavoriteHeartButton, type ProductProps } from './productControls';
import { highlightOf, needsOf, priceOf } from './productTexts';

type DetailProps = ProductProps & {
  /** The whole catalogue, whatever the filters. */
  items: StoreCatalogItem[];
  copiedCode?: string;
  onShare: (item: StoreCatalogItem) => void;
};

/** Covers the store's page. Keyed by its product, it enters anew and starts at the top for each. */
export function StoreProductDetail(props: DetailProps) {
  const { item, items, onOpenDetails, onShare } = props;
  const { t } = useLanguage();
  const opacity = useMotionValue(0);
  const offset = useMotionValue(useReducedMotion() ? 0 : 18);
  const similar = similarTo(item, items);
  const close = () => onOpenDetails();
  useSheetBackHandler(true, close);

  useEffect(() => {
    const entrance = Animated.parallel([timeTo(opacity, 1, 180), springTo(offset, 0, { speed: 24, bounciness: 4 })]);
    entrance.start();
    return () => entrance.stop();
  }, [opacity, offset]);

  return (
    <Animated.View style={[StyleSheet.absoluteFill, { opacity, transform: [{ translateY: offset }] }]}>
      <Page
        title={t('store.detailTitle')}
        onBack={close}
        rightSlot={
          <MiravelIconButton
            icon={Share2}
            variant="soft"
            accessibilityLabel={t('store.shareItem')}
            className="-my-0.5"
            onPress={() => onShare(item)}
          />
        }
        footer={<BuyBar {...props} />}
        bottomSpace={20}
      >
        <Showcase {...props} />
        <Summary {...props} />
        <About item={item} />
        {similar.length > 0 && (
          <View className="gap-2.5">
            <SectionTitle>{t('store.similarTitle')}</SectionTitle>
            <SidewaysRow gap={12}>
              {similar.map((other) => (
                <SimilarCard key={other.id} item={other} onOpenDetails={onOpenDetails} />
              ))}
            </SidewaysRow>
          </View>
        )}
      </Page>
    </Animated.View>
  );
}

function Showcase({ item, isSaved, onToggleFavorite }: ProductProps) {
  const { colors } = useTheme();
  const { isTablet } = useResponsiveLayout();
  return (
    <View>
      <ProductVisualStage item={item} height={isTablet ? 268 : 216} iconSize={64} borderRadius={20} />
      <View className="absolute left-3 right-3 top-3 flex-row items-start gap-2">
        {item.badgeText ? (
          <Badge
            label={item.badgeText}
            variant="solid"
            tone={item.isRecommendedMatch ? 'accent' : colors.card}
            className="shrink"
          />
        ) : null}
        <FavoriteHeartButton size={40} saved={isSaved} className="ml-auto" onPress={() => onToggleFavorite(item)} />
      </View>
    </View>
  );
}

function Summary({ item, copiedCode, onCopyCode }: DetailProps) {
  const { t, language } = useLanguage();
  const { colors } = useTheme();
  const green = useTone('success');
  return (
    <PanelCard>
      <View className="gap-1">
        {item.isRecommendedMatch && item.fitReason ? (
          <View className="flex-row items-center gap-1.5">
            <Sparkles size={13} color={colors.primary} />
            <FitReason reason={item.fitReason} />
          </View>
        ) : null}
        <Heading size="md">{item.title}</Heading>
        <Text className="text-sm text-muted-foreground">{item.subtitle || highlightOf(item, language).perk}</Text>
      </View>
      <View className="gap-1 rounded-2xl p-3" style={{ backgroundColor: colors.cardSecondary }}>
        <View className="flex-row flex-wrap items-center justify-between gap-2">
          <FittedLine className="max-w-full text-xl font-extrabold">{priceOf(item)}</FittedLine>
          <CouponChip
            code={item.discountCode}
            icon={copiedCode === item.discountCode ? Check : Copy}
            onCopy={onCopyCode}
          />
        </View>
        <View className="flex-row items-center gap-1.5">
          <ShieldCheck size={14} color={green.strong} />
          <Label className="shrink text-xs font-semibold leading-[18px]" style={{ color: green.text }}>
            {`${t('store.sellerLabel')} ${item.sponsorName}`}
          </Label>
        </View>
      </View>
      {item.pregnancyOnly && <Notice icon={Baby} tone="purple" message={t('store.maternityOnlyNote')} />}
    </PanelCard>
  );
}

function About({ item }: { item: StoreCatalogItem }) {
  const { t, language } = useLanguage();
  const needs = needsOf(item, language);
  return (
    <PanelCard>
      <View className="gap-1">
        <Heading size="sm">{t('store.aboutTitle')}</Heading>
        <Text className="text-sm leading-[22px] text-muted-foreground">{item.description}</Text>
      </View>
      {needs.length > 0 && (
        <>
          <Divider />
          <Heading size="xs">{t('store.idealForTitle')}</Heading>
          <View className="flex-row flex-wrap gap-2">
            {needs.map((need) => (
              <Badge key={need} label={need} variant="outline" />
            ))}
          </View>
        </>
      )}
    </PanelCard>
  );
}

function BuyBar({ item, isSaved, onToggleFavorite, onBuyNow }: ProductProps) {
  const { t, pick } = useLanguage();
  return (
    <View className="flex-row items-center gap-2">
      <FavoriteHeartButton size={48} saved={isSaved} onPress={() => onToggleFavorite(item)} />
      <View className="max-w-[36%]">
        <Label className="text-[11px] leading-4 text-muted-foreground">{pick('Price', 'कीमत')}</Label>
        <FittedLine className="text-[13px] font-extrabold">{priceOf(item)}</FittedLine>
      </View>
      <BuyButton
        size="lg"
        label={item.ctaText || t('store.buyOnAmazon')}
        className="flex-1 px-1"
        labelClassName="text-[13px]"
        onPress={() => onBuyNow(item)}
      />
    </View>
  );
}
