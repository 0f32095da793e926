import { AdMobBannerCard } from '@/ads/AdMobBannerCard';
import { DirectPromoAdCard } from '@/ads/DirectPromoAdCard';
import { RewardedAdOffer } from '@/ads/RewardedAdCard';
import { Specimen } from './Specimen';

export function Ads({ onMessage }: { onMessage: (message: string) => void }) {
  return (
    <>
      <Specimen name="RewardedAdCard">
        <RewardedAdOffer
          titleEn="A treat for your companion"
          titleHi="आपके पालतू के लिए दावत"
          subtitleEn="Watch a short ad and make her day a little brighter."
          subtitleHi="छोटा विज्ञापन देखें और उसका दिन थोड़ा और खुशनुमा बनाएं।"
          rewardBadgeEn="+25 XP"
          rewardBadgeHi="+25 XP"
          onRewardEarned={() => {}}
          onStatusMessage={onMessage}
        />
      </Specimen>
      <Specimen name="AdMobBannerCard">
        <AdMobBannerCard />
        <AdMobBannerCard compact />
      </Specimen>
      <Specimen name="DirectPromoAdCard">
        <DirectPromoAdCard preferredAdId="miravel-calm-games" onAdPress={(ad) => onMessage(ad.actionUrl)} />
        <DirectPromoAdCard compact preferredAdId="miravel-calm-games" onAdPress={(ad) => onMessage(ad.actionUrl)} />
      </Specimen>
    </>
  );
}
