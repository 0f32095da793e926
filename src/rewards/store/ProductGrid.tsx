import { Heart, ShoppingBag } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { StoreCatalogItem } from '@/partner/gifts/storeCatalog';
import { useResponsiveLayout } from '@/theme/responsive';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/display/EmptyState';
import { PanelCard } from '@/ui/display/PanelCard';
import { useSlices } from '@/ui/lifecycle/useSlices';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { StoreGridCard } from './productCards';
import type { ProductProps } from './productControls';

type GridProps = Omit<ProductProps, 'item' | 'isSaved'> & { items: StoreCatalogItem[]; savedIds: string[] };

/** One wrapping row rather than many, so that a card which a search moves isn't built again. */
export function ProductGrid({ items, savedIds, ...actions }: GridProps) {
  const { isTablet, isSmallPhone } = useResponsiveLayout();
  const columns = isTablet ? 3 : 2;
  const stageHeight = isTablet ? 156 : isSmallPhone ? 124 : 142;
  const halfGap = isSmallPhone ? 6 : 7;
  const drawn = useSlices(items, columns);
  return (
    <View className="flex-row flex-wrap" style={{ margin: -halfGap }}>
      {drawn.map((item, place) => (
        <Animated3DEntrance
          key={item.id}
          delay={Math.min(Math.floor(place / columns) * 55 + (place % columns) * 25, 220)}
          distance={10}
          containerStyle={{ width: isTablet ? '33.3%' : '50%', padding: halfGap }}
        >
          <StoreGridCard item={item} isSaved={savedIds.includes(item.id)} stageHeight={stageHeight} {...actions} />
        </Animated3DEntrance>
      ))}
    </View>
  );
}

export function NoProducts({ nothingSaved, onShowAll }: { nothingSaved: boolean; onShowAll: () => void }) {
  const { t } = useLanguage();
  return (
    <Animated3DEntrance delay={40} distance={10}>
      <PanelCard className="p-0">
        <EmptyState
          icon={nothingSaved ? Heart : ShoppingBag}
          tone={nothingSaved ? 'destructive' : 'accent'}
          title={t(nothingSaved ? 'store.emptySavedTitle' : 'store.emptyTitle')}
          message={t(nothingSaved ? 'store.emptySavedDesc' : 'store.emptyDesc')}
        >
          <Button label={t('store.clearFilters')} onPress={onShowAll} />
        </EmptyState>
      </PanelCard>
    </Animated3DEntrance>
  );
}
