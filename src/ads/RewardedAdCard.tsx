/*
 * Offers an ad in exchange for a bonus and turns each outcome into a message in the user's
 * language. A press passes the one-at-a-time guard and reaches the ad layer; an earned reward goes
 * to the caller's callback, and the success message follows only when that callback has finished.
 * The outer component renders nothing where the ad SDK can't be used, while the inner one draws
 * the card without asking.
 */
import { CirclePlay, Sparkles } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { IconTile } from '@/ui/display/IconTile';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { Haptics } from '@/ui/motion/haptics';
import { Text } from '@/ui/text/Text';
import { isAdMobNativeAvailable } from './adNetwork';
import { showRewardedInterstitialAd } from './rewardedAds';

export type RewardedAdCardProps = {
  titleEn: string;
  titleHi: string;
  subtitleEn: string;
  subtitleHi: string;
  rewardBadgeEn: string;
  rewardBadgeHi: string;
  /**
   * May return a promise, which the card awaits. A throw or a rejection is told as a bonus that
   * couldn't be saved.
   */
  onRewardEarned: () => unknown;
  /**
   * Optional: without it the ad still runs and the reward is still granted, but no outcome is put
   * into words.
   */
  onStatusMessage?: (message: string, kind: 'info' | 'success' | 'error') => void;
};

export function RewardedAdCard(props: RewardedAdCardProps) {
  // The SDK is probed once per process, so the answer stays the same from one render to the next.
  return isAdMobNativeAvailable() ? <RewardedAdOffer {...props} /> : null;
}

/** The card without the look for the ad network, so that the gallery can show it in a browser. */
export function RewardedAdOffer({ onRewardEarned, onStatusMessage, ...texts }: RewardedAdCardProps) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const [isBusy, run] = useOneAtATime();

  async function runAd() {
    const { rewarded, status } = await showRewardedInterstitialAd();
    if (rewarded) {
      Haptics.celebrate();
      // Awaited before the message, so that a rejected grant skips the success text and ends in
      // tellNotSaved.
      await onRewardEarned();
      onStatusMessage?.(pick('Bonus reward unlocked!', 'बोनस इनाम सफलतापूर्वक जोड़ा गया!'), 'success');
    } else if (status === 'closed_early') {
      onStatusMessage?.(
        pick('Watch the full ad to claim your bonus reward.', 'इनाम पाने के लिए कृपया पूरा विज्ञापन देखें।'),
        'info',
      );
    } else {
      // The result's own message comes from the ad network, in English and for developers.
      onStatusMessage?.(
        pick(
          'Ad is currently unavailable. Please try again in a moment.',
          'अभी कोई विज्ञापन उपलब्ध नहीं है। थोड़ी देर बाद प्रयास करें।',
        ),
        'info',
      );
    }
  }

  // Only the reward can fail: the ad layer answers with a result whatever happens.
  const tellNotSaved = () =>
    onStatusMessage?.(
      pick("Your bonus couldn't be saved. Please try again.", 'आपका बोनस सहेजा नहीं जा सका। कृपया फिर से कोशिश करें।'),
      'error',
    );
  // The catch belongs to the guarded task: a failed grant is reported while the card still counts
  // as busy, and the task then ends normally.
  const watch = () => run(() => runAd().catch(tellNotSaved));

  return (
    <Card size="sm" className="rounded-3xl p-4">
      <View className="flex-row items-start gap-3">
        <IconTile icon={CirclePlay} size={44} />
        <View className="flex-1 gap-1">
          <View className="flex-row flex-wrap items-center gap-x-2 gap-y-1">
            <Text className="shrink font-bold text-[15px] leading-[22px]">{pick(texts.titleEn, texts.titleHi)}</Text>
            <Badge variant="outline" className="max-w-full" label={pick(texts.rewardBadgeEn, texts.rewardBadgeHi)} />
          </View>
          <Text className="text-xs leading-[18px]" style={{ color: colors.textSecondary }}>
            {pick(texts.subtitleEn, texts.subtitleHi)}
          </Text>
        </View>
      </View>
      <Button
        icon={Sparkles}
        label={pick('Watch Short Ad for Free Bonus', 'छोटा विज्ञापन देखें और मुफ़्त बोनस पाएं')}
        busy={isBusy}
        busyLabel={pick('Loading Ad...', 'विज्ञापन लोड हो रहा है...')}
        onPress={watch}
      />
    </Card>
  );
}
