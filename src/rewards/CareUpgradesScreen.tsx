/*
 * Shows a page where watching a rewarded ad gives the companion a fixed bonus. The ad card calls
 * back when the reward is earned, and the screen passes the TREAT constant on to the pet provider.
 * Messages from the ad card go to the toast that the page displays. Where the native ad module is
 * unavailable, a notice takes the place of the ad card, so there is no way to earn the bonus
 * there.
 */
import { HeartHandshake, Sparkles, VideoOff } from 'lucide-react-native';
import { View } from 'react-native';
import { AdMobBannerCard } from '@/ads/AdMobBannerCard';
import { isAdMobNativeAvailable } from '@/ads/adNetwork';
import { RewardedAdCard } from '@/ads/RewardedAdCard';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { usePetCompanion } from '@/pet/PetCompanionProvider';
import type { CompanionBonusReward } from '@/pet/types';
import { useTheme } from '@/theme/ThemeProvider';
import { Badge } from '@/ui/display/Badge';
import { IconTile } from '@/ui/display/IconTile';
import { Notice } from '@/ui/display/Notice';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { Caption } from '@/ui/text/Caption';
import { Heading } from '@/ui/text/Heading';
import { Ends, HeroCard } from './parts/cards';

/**
 * Handed over whole for each rewarded ad. The numbers 30 and 15 are written out again in both
 * messages here, in the badge texts of the ad card and in the screen's test, so a change to
 * xpDelta or affectionDelta has to be made in all of them. The happiness and energy gains of 10
 * each are given as well, though the texts don't mention them.
 */
const TREAT: CompanionBonusReward = {
  xpDelta: 30,
  affectionDelta: 15,
  happinessDelta: 10,
  energyDelta: 10,
  messageEn: '+30 XP & +15 Love gifted!',
  messageHi: '+30 XP और +15 स्नेह मिला!',
};

export function CareUpgradesScreen({ onBack }: Pick<ScreenNavigationProps, 'onBack'>) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  // This comes from the pet provider's context, which is why the test wraps the screen in
  // PetCompanionProvider.
  const { grantBonusReward } = usePetCompanion();
  const toast = useToast();

  // The availability check covers the rewarded card alone; the banner card at the bottom is
  // rendered either way and has to cope by itself.
  return (
    <Page title={pick('Care Perks & Upgrades', 'केयर पर्क्स व अपग्रेड्स')} onBack={onBack} toast={toast} bounces={false}>
      <HeroCard delay={0}>
        <View className="flex-row items-center gap-3">
          <IconTile icon={HeartHandshake} size={48} />
          <Ends className="flex-1">
            <Heading size="sm" aria-level={2} className="shrink font-extrabold">
              {pick('Optional Care Boosts & Perks', 'वैकल्पिक केयर बूस्ट व पर्क्स')}
            </Heading>
            <Badge label={pick('Optional', 'ऐच्छिक')} />
          </Ends>
        </View>
      </HeroCard>
      <Animated3DEntrance delay={80} distance={12}>
        {isAdMobNativeAvailable() ? (
          <RewardedAdCard
            titleEn="Watch Ad for Companion Treat"
            titleHi="पालतू की ट्रीट के लिए विज्ञापन देखें"
            subtitleEn="Watch a short ad to gift your Miravel companion extra XP & affection."
            subtitleHi="अपने पालतू को अतिरिक्त XP व स्नेह देने के लिए एक छोटा विज्ञापन देखें।"
            rewardBadgeEn="+30 XP • +15 Love"
            rewardBadgeHi="+30 XP • +15 स्नेह"
            onRewardEarned={() => grantBonusReward(TREAT)}
            onStatusMessage={toast.show}
          />
        ) : (
          <Notice
            icon={VideoOff}
            message={pick(
              "Treats for watching an ad aren't available on this device.",
              'इस डिवाइस पर विज्ञापन देखकर ट्रीट नहीं मिल सकती।',
            )}
          />
        )}
      </Animated3DEntrance>
      <View className="items-center gap-1.5 px-6 py-2">
        <Sparkles size={16} color={colors.textMuted} />
        <Caption className="text-center">
          {pick(
            'All core cycle, pregnancy, and wellness tools stay open to everyone.',
            'मिरावेल केयर की सभी मुख्य स्वास्थ्य सुविधाएं हमेशा सभी के लिए उपलब्ध हैं।',
          )}
        </Caption>
      </View>
      <AdMobBannerCard compact />
    </Page>
  );
}
