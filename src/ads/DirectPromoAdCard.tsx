import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { textOf } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { Card } from '@/ui/display/Card';
import { cn } from '@/ui/look/cn';
import { inkOn, useTone } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';
import { type CustomAd, inHindi } from './builtInAds';
import { customAdsService } from './customAdsService';

export type DirectPromoAdCardProps = {
  compact?: boolean;
  /** Shows the active ad of this id instead of rotating. */
  preferredAdId?: string;
  /** The link to where the card stands: an ad for that would pass for one of the screen's own buttons. */
  ownLink?: string;
  /** Replaces the opening of the ad's link. */
  onAdPress?: (ad: CustomAd) => void;
};

const findAd = (id: string | undefined) =>
  id ? customAdsService.getAllActiveAds().find((ad) => ad.id === id) : undefined;

/** Picks at once, so that the slot is never empty, and again when the stored ads have been read. */
function useHouseAd(preferredAdId: string | undefined, ownLink: string | undefined): CustomAd {
  const [ad, setAd] = useState(() => findAd(preferredAdId) ?? customAdsService.getRotatedAd(ownLink));

  useEffect(() => {
    let isShown = true;
    customAdsService.initialize().then(() => {
      if (!isShown) return;
      const next = preferredAdId ? findAd(preferredAdId) : customAdsService.getRotatedAd(ownLink);
      if (next) setAd(next);
    });
    return () => {
      isShown = false;
    };
  }, [preferredAdId, ownLink]);

  return ad;
}

function AdTag() {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  return (
    <View
      className="rounded-md border px-1.5"
      style={{ borderColor: colors.border, backgroundColor: colors.cardSecondary }}
    >
      <Label className="font-bold text-[10px] leading-4" style={{ color: colors.textSecondary }}>
        {pick('Ad', 'विज्ञापन')}
      </Label>
    </View>
  );
}

function SponsorLine({ ad }: { ad: CustomAd }) {
  const { pick } = useLanguage();
  const color = useTheme().colors.textSecondary;
  return (
    <View className="flex-row items-center gap-2">
      <AdTag />
      <Label numberOfLines={1} className="flex-1 text-[11px]" style={{ color }}>
        {`${textOf(ad.displayUrl)} • ${pick('Sponsored', 'प्रायोजित')}`}
      </Label>
      <Label numberOfLines={1} className="max-w-[30%] font-bold text-[10px] uppercase" style={{ color }}>
        {textOf(ad.sponsorName)}
      </Label>
    </View>
  );
}

export function DirectPromoAdCard({ compact = false, preferredAdId, ownLink, onAdPress }: DirectPromoAdCardProps) {
  const { isHi } = useLanguage();
  const { colors } = useTheme();
  const ad = useHouseAd(preferredAdId, ownLink);
  const shown = isHi ? inHindi(ad) : ad;
  const accent = useTone(textOf(ad.accentColor) || 'accent');
  const title = textOf(shown.title);
  const callToAction = textOf(shown.callToAction);
  const initials = textOf(ad.iconText) || Array.from(textOf(ad.sponsorName)).slice(0, 2).join('').toUpperCase();

  return (
    <Touchable
      accessibilityLabel={`${title} - ${callToAction}`}
      onPress={() => (onAdPress ? onAdPress(ad) : customAdsService.openAdUrl(ad))}
    >
      <Card size="sm" className="gap-2.5 rounded-2xl">
        {!compact && <SponsorLine ad={shown} />}
        <View className="flex-row items-center gap-2.5">
          <View
            className={cn('items-center justify-center rounded-xl', compact ? 'h-10 w-10' : 'h-12 w-12')}
            style={{ backgroundColor: accent.soft }}
          >
            <Label size="md" numberOfLines={1} className="font-bold" style={{ color: accent.text }}>
              {initials}
            </Label>
          </View>
          <View className="flex-1 gap-0.5">
            <View className="flex-row items-center gap-1.5">
              {compact && <AdTag />}
              <Label numberOfLines={1} className={cn('flex-1 font-bold', compact && 'text-[13px]')}>
                {title}
              </Label>
            </View>
            <Text size="xs" numberOfLines={compact ? 1 : 2} style={{ color: colors.textSecondary }}>
              {(compact && textOf(shown.tagline)) || textOf(shown.description)}
            </Text>
          </View>
          <View className="max-w-[36%] rounded-full px-3 py-2" style={{ backgroundColor: accent.strong }}>
            <Label size="xs" numberOfLines={1} className="font-bold" style={{ color: inkOn(accent.strong) }}>
              {`${callToAction} →`}
            </Label>
          </View>
        </View>
      </Card>
    </Touchable>
  );
}
