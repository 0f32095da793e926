import { useEffect, useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/display/Card';
import { Label } from '@/ui/text/Label';
import { AD_REQUEST_OPTIONS, getResolvedBannerUnitId } from './adConfig';
import { getAdsSdk, initializeAdMob } from './adNetwork';
import { DirectPromoAdCard, type DirectPromoAdCardProps } from './DirectPromoAdCard';

const CARD_BORDER = 1;

type BannerCardProps = Pick<DirectPromoAdCardProps, 'compact' | 'ownLink'> & {
  /** Where a house ad would lead her away from what she is doing: the slot then stays empty. */
  networkOnly?: boolean;
  /** For a slot that is not as wide as the page's column. */
  slotWidth?: number;
};

/** A screen's ad slot: the network's banner where one comes, else a house ad. */
export function AdMobBannerCard({ compact = false, ownLink, networkOnly, slotWidth }: BannerCardProps) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { contentMaxWidth, pageHorizontalPadding } = useResponsiveLayout();
  const [banner, setBanner] = useState<'trying' | 'loaded' | 'failed'>('trying');
  const sdk = getAdsSdk();

  useEffect(() => {
    if (!sdk) return;
    initializeAdMob().then((isStarted) => {
      if (!isStarted) setBanner('failed');
    });
  }, [sdk]);

  if (!sdk?.BannerAd || banner === 'failed') {
    return networkOnly ? null : <DirectPromoAdCard compact={compact} ownLink={ownLink} />;
  }

  const { BannerAd, BannerAdSize } = sdk;
  return (
    <Card size="sm" noSnow className="items-center gap-1.5 overflow-hidden rounded-2xl px-0">
      {banner === 'loaded' && (
        <Label className="font-bold text-[10px] uppercase" style={{ color: colors.textSecondary }}>
          {pick('Sponsored Ad', 'प्रायोजित विज्ञापन')}
        </Label>
      )}
      <BannerAd
        unitId={getResolvedBannerUnitId()}
        size={BannerAdSize.ANCHORED_ADAPTIVE_BANNER}
        // Left to itself the banner is as wide as the screen, and the card would cut it.
        width={Math.floor((slotWidth ?? contentMaxWidth - 2 * pageHorizontalPadding) - 2 * CARD_BORDER)}
        requestOptions={AD_REQUEST_OPTIONS}
        onAdLoaded={() => setBanner('loaded')}
        onAdFailedToLoad={() => setBanner('failed')}
      />
    </Card>
  );
}
