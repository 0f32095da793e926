/*
 * Fills the lower part of the home with shortcuts, water, pet, quick logs, progress and an ad.
 * `useQuickLogs` gives today's `day` and the handlers behind the taps, and `useStoryCards`
 * supplies the two stories that can be shared. A placeholder holds the space until a short delay
 * has passed and `day` is there.
 */
import { useDeferredValue, useEffect, useState } from 'react';
import { View } from 'react-native';
import { AdMobBannerCard } from '@/ads/AdMobBannerCard';
import type { StoryCardPayload } from '@/cycle/storyCard/payload';
import { useLanguage } from '@/i18n/LanguageProvider';
import { glassesOf, WATER_GOAL_ML, waterAmountMl } from '@/storage/water';
import { useResponsiveLayout } from '@/theme/responsive';
import { PetTile } from './cards/PetTile';
import { ProgressCard } from './cards/ProgressCard';
import type { Navigate } from './cards/pieces';
import { QuickChips } from './cards/QuickChips';
import { CommunityLine, MoreForYou, Shortcuts } from './cards/Shortcuts';
import type { HomeCycle } from './homeData';
import { hasSupplement } from './quickLogs';
import type { TodayLog } from './todayLog';
import type { HomeCounts } from './useHome';
import { useQuickLogs } from './useQuickLogs';
import { useStoryCards } from './useStoryCards';
import { GravityWaterCard } from './water/GravityWaterCard';

/** Drawn at once, these many cards would make the ring's entrance stutter. */
const DRAW_DELAY_MS = 250;
/** About their height, so that the page scrolls from the start. */
const RESERVED_HEIGHT = 900;

type DailySectionsProps = Navigate & {
  cycle: HomeCycle;
  counts: HomeCounts;
  todayLog: TodayLog;
  onShare: (story: StoryCardPayload) => void;
  onError: (message: string) => void;
};

/** The lower half of the home. It alone follows today's record, so that a tap here redraws nothing above. */
export function DailySections({ cycle, counts, todayLog, onNavigate, onShare, onError }: DailySectionsProps) {
  const { isHi } = useLanguage();
  const { isSmallPhone } = useResponsiveLayout();
  const { day, handleAddWater, handleResetWater, handleQuickSleep, handleToggleSupplement } = useQuickLogs(
    todayLog,
    onError,
  );
  const { care, streak } = useStoryCards(cycle, counts);
  const [isDue, setDue] = useState(false);
  // The delay runs once per mount, and the cleanup cancels a timer that is still waiting when the
  // sections go away.
  useEffect(() => {
    const timer = setTimeout(() => setDue(true), DRAW_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);

  // In slices, between the frames and her taps.
  const isDrawn = useDeferredValue(isDue && day !== undefined);

  // The deferred flag can lag a render behind and still be true when `day` has just become
  // undefined. So `day` is tested by itself, which also lets the code below read it without
  // checks.
  if (!day || !isDrawn) return <View style={{ height: RESERVED_HEIGHT }} />;
  // One amount feeds both the water card and the glasses in the progress card, so the two agree.
  const waterMl = waterAmountMl(day);

  // On a small phone water and pet are stacked, with the pet tile wide; otherwise they share a row
  // at 1.35 to 1. A day without a sleep entry is passed on as 0 hours. The care story goes out
  // from the chips and the streak from the progress card, both through `onShare`.
  return (
    <>
      <View className="gap-3">
        <Shortcuts onNavigate={onNavigate} />
        <View className={isSmallPhone ? 'gap-3' : 'flex-row gap-3'}>
          <View className={isSmallPhone ? '' : 'flex-[1.35]'}>
            <GravityWaterCard
              todayWaterMl={waterMl}
              goalMl={WATER_GOAL_ML}
              isHi={isHi}
              onAddWater={handleAddWater}
              onResetWater={handleResetWater}
            />
          </View>
          <View className={isSmallPhone ? 'flex-row' : 'flex-1 flex-row'}>
            <PetTile isWide={isSmallPhone} onPress={() => onNavigate('PetCompanion')} />
          </View>
        </View>
        <QuickChips
          sleepHours={day.sleepHours ?? 0}
          isSupplementTaken={hasSupplement(day)}
          onSleep={handleQuickSleep}
          onSupplement={handleToggleSupplement}
          onCareCard={() => onShare(care)}
        />
        <CommunityLine />
      </View>
      <MoreForYou onNavigate={onNavigate} />
      <ProgressCard
        counts={counts}
        glasses={glassesOf(waterMl)}
        onNavigate={onNavigate}
        onShare={() => onShare(streak)}
      />
      <AdMobBannerCard />
    </>
  );
}
