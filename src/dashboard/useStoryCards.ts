/*
 * Puts together the payloads of the two share cards out of the cycle and counts handed in and two
 * extras that it reads itself, the festival and the bonus coins. The extras begin as null and 0,
 * so both cards are complete from the first render and are built again when a read ends; a failed
 * read leaves its extra as it was.
 */
import { useEffect, useState } from 'react';
import { ignoreFailure } from '@/base/failures';
import type { StoryCardPayload } from '@/cycle/storyCard/payload';
import { PREGNANCY } from '@/cycle/wording';
import { useLanguage } from '@/i18n/LanguageProvider';
import { isCyclePaused } from '@/prediction/cyclePause';
import { type FestivalEvent, FestivalService } from '@/theme/festivals';
import { useTheme } from '@/theme/ThemeProvider';
import { AdventGiftService } from './adventGiftService';
import type { HomeCycle } from './homeData';
import type { HomeCounts } from './useHome';

/** The two cards that she can share from the home. */
export function useStoryCards(cycle: HomeCycle, counts: HomeCounts): Record<'care' | 'streak', StoryCardPayload> {
  const { pick } = useLanguage();
  const { themeMode } = useTheme();
  const [festival, setFestival] = useState<FestivalEvent | null>(null);
  const [bonusCoins, setBonusCoins] = useState(0);

  useEffect(() => {
    FestivalService.getActiveEvent(themeMode).then(setFestival, ignoreFailure);
    AdventGiftService.getStatus().then((status) => setBonusCoins(status.totalBonusCoins), ignoreFailure);
  }, [themeMode]);

  const { isPregnant, prediction } = cycle;
  // A paused cycle gets a name for its phase but no `cycleDay`, as there is no day to count.
  const standing = isCyclePaused(cycle)
    ? { phaseName: isPregnant ? pick(PREGNANCY.en, PREGNANCY.hi) : pick('Gentle Care', 'कोमल देखभाल') }
    : { phaseName: prediction.phaseDisplayName, cycleDay: prediction.currentCycleDay };

  // Spreading a null `festival` adds nothing, so without one the card has no `festivalGreeting`
  // key at all.
  return {
    care: {
      type: 'partner',
      ...standing,
      careTip: pick(
        'A little extra warmth, something to drink and some patience go a long way today.',
        'आज थोड़ा ज़्यादा अपनापन, पीने को कुछ गरम और थोड़ा सब्र बहुत काम आएगा।',
      ),
      ...(festival && { festivalGreeting: pick(festival.greetingEn, festival.greetingHi) }),
    },
    streak: { type: 'streak', streakDays: counts.currentStreak, completedTodos: counts.completedTodos, bonusCoins },
  };
}
