import { useDeferredValue, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { AdMobBannerCard } from '@/ads/AdMobBannerCard';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { StoreCatalogItem } from '@/partner/gifts/storeCatalog';
import { cn } from '@/ui/look/cn';
import { Haptics } from '@/ui/motion/haptics';
import { ModernToast } from '@/ui/overlays/ModernToast';
import { useToast } from '@/ui/overlays/useToast';
import { Box } from '@/ui/page/Box';
import { Page } from '@/ui/page/Page';
import { Text } from '@/ui/text/Text';
import { LoadingView } from '../parts/LoadingView';
import { browse, type CategoryKey, categoryChips, type SortKey } from './browsing';
import { CategoryRow, ResultsBar, SearchBox } from './filters';
import { NoProducts, ProductGrid } from './ProductGrid';
import { StoreSpotlightCard } from './productCards';
import { StoreHeader } from './StoreHeader';
import { StoreProductDetail } from './StoreProductDetail';
import { useProductActions } from './useProductActions';
import { useStoreCatalog } from './useStoreCatalog';

type StoreScreenProps = Pick<ScreenNavigationProps, 'onOpenSidebar'> & { initialCategory?: CategoryKey };

export function StoreScreen({ onOpenSidebar, initialCategory = 'all' }: StoreScreenProps) {
  const { t, pick } = useLanguage();
  const toast = useToast();
  const { show: showToast } = toast;
  const { items, savedIds, isPartnerMode, isLoading, reload, toggleSaved } = useStoreCatalog();
  const { copiedCode, onCopyCode, onBuyNow, onShare } = useProductActions(showToast);
  const [typed, setTyped] = useState('');
  const [category, setCategory] = useState(initialCategory);
  const [sort, setSort] = useState<SortKey>('recommended');
  const [openItem, setOpenItem] = useState<StoreCatalogItem>();
  // A letter shows at once; the cards follow.
  const search = useDeferredValue(typed);
  const { count, spotlight, grid } = browse(items, savedIds, { search, category, sort });
  const showsSaved = category === 'saved';

  function onOpenDetails(item?: StoreCatalogItem) {
    Keyboard.dismiss();
    setOpenItem(item);
  }

  async function onToggleFavorite({ id }: StoreCatalogItem) {
    const isSaved = await toggleSaved(id);
    showToast(
      isSaved ? pick('Saved for later', 'पसंदीदा में सहेजा गया') : pick('Removed from Saved', 'पसंदीदा से हटाया गया'),
      'info',
    );
  }

  function showAll() {
    setTyped('');
    setCategory('all');
  }

  function refresh() {
    Haptics.selection();
    return reload();
  }

  const actions = { onOpenDetails, onToggleFavorite, onCopyCode, onBuyNow };

  if (isLoading) {
    return (
      <Page>
        <LoadingView message={pick('Curating your picks...', 'केयर स्टोर तैयार हो रहा है...')} />
      </Page>
    );
  }

  return (
    <Box className="flex-1 bg-background">
      {/* It stays under the details, so that she comes back to where she was. */}
      <View aria-hidden={Boolean(openItem)} className={cn('flex-1', openItem && 'web:invisible')}>
        <Page onRefresh={refresh} className="gap-3.5">
          <StoreHeader
            isPartnerMode={isPartnerMode}
            savedCount={savedIds.length}
            showsSaved={showsSaved}
            onToggleSaved={() => setCategory(showsSaved ? 'all' : 'saved')}
            onOpenSidebar={onOpenSidebar}
          />
          <SearchBox value={typed} onChange={setTyped} />
          <CategoryRow chips={categoryChips(items, savedIds)} active={category} onSelect={setCategory} />
          {spotlight && <StoreSpotlightCard item={spotlight} isSaved={savedIds.includes(spotlight.id)} {...actions} />}
          <ResultsBar count={count} sort={sort} onSort={setSort} />
          {count > 0 ? (
            <>
              <ProductGrid items={grid} savedIds={savedIds} {...actions} />
              <Text className="text-center text-[11px] leading-4 text-muted-foreground">{t('store.disclosure')}</Text>
            </>
          ) : (
            <NoProducts
              nothingSaved={showsSaved && !items.some(({ id }) => savedIds.includes(id))}
              onShowAll={showAll}
            />
          )}
          <AdMobBannerCard compact />
        </Page>
      </View>
      {openItem && (
        <StoreProductDetail
          key={openItem.id}
          item={openItem}
          items={items}
          isSaved={savedIds.includes(openItem.id)}
          copiedCode={copiedCode}
          onShare={onShare}
          {...actions}
        />
      )}
      <ModernToast toast={toast} onHide={toast.hide} />
    </Box>
  );
}
