/*
 * Fetches and shows what opens above the home: the log sheet, the forecast and the story card. The
 * caller owns `overlay`; its kind is split into one condition for each overlay, and
 * `useLazyOverlay` turns that into a component to render, or nothing yet. Shortly after mounting
 * the parts are preloaded, so that a tap seldom has to wait for the import.
 */
import { useEffect } from 'react';
import type { StoryCardPayload } from '@/cycle/storyCard/payload';
import { useLanguage } from '@/i18n/LanguageProvider';
import { LOG_SHEET } from '@/logging/lazyLogSheet';
import type { Opening } from '@/logging/periodLog/entry';
import type { CyclePrediction } from '@/prediction/types';
import { lazyPart, useLazyOverlay } from '@/ui/lifecycle/lazyPart';
import type { Navigate } from './cards/pieces';

export type Overlay =
  { kind: 'log'; opening: Opening } | { kind: 'forecast' } | { kind: 'story'; payload: StoryCardPayload };

/**
 * Made once at module level, so that renders and the preloading share the same part.
 */
const FORECAST = lazyPart(async () => (await import('./ForecastModal')).ForecastModal);
const STORY_CARD = lazyPart(async () => (await import('@/cycle/storyCard/StoryCardModal')).StoryCardModal);

/** Once the entrance has played, and before her finger gets there. */
const PRELOAD_DELAY_MS = 700;

function preloadOverlays() {
  for (const part of [LOG_SHEET, FORECAST, STORY_CARD]) void part.preload();
}

type HomeOverlaysProps = Navigate & {
  overlay: Overlay | null;
  prediction: CyclePrediction;
  onClose: () => void;
  onSaved: () => void;
  onError: (message: string) => void;
};

/** What opens above the home. None of it is fetched for the first picture. */
export function HomeOverlays({ overlay, prediction, onClose, onSaved, onNavigate, onError }: HomeOverlaysProps) {
  const { isHi, pick } = useLanguage();
  const log = overlay?.kind === 'log' ? overlay.opening : null;
  const story = overlay?.kind === 'story' ? overlay.payload : null;
  const isForecastOpen = overlay?.kind === 'forecast';

  // Runs once for each mount. Leaving the home within the 700 ms cancels the preloading.
  useEffect(() => {
    const timer = setTimeout(preloadOverlays, PRELOAD_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);

  // Closing comes first: it sets `overlay` back to null, so that her next tap is a fresh try.
  function giveUp() {
    onClose();
    onError(pick("That couldn't be opened. Please try again.", 'यह खुल नहीं पाया। कृपया फिर से कोशिश करें।'));
  }
  const PeriodLogModal = useLazyOverlay(LOG_SHEET, log !== null, giveUp);
  const ForecastModal = useLazyOverlay(FORECAST, isForecastOpen, giveUp);
  const StoryCardModal = useLazyOverlay(STORY_CARD, story !== null, giveUp);

  // Without the closing, the forecast would still be open on her way back from the reports.
  function viewReports() {
    onClose();
    onNavigate('Reports');
  }

  return (
    <>
      {PeriodLogModal && <PeriodLogModal {...log} visible={log !== null} onClose={onClose} onSaved={onSaved} />}
      {ForecastModal && (
        <ForecastModal visible={isForecastOpen} prediction={prediction} onClose={onClose} onViewReports={viewReports} />
      )}
      {StoryCardModal && <StoryCardModal visible={story !== null} payload={story} isHi={isHi} onClose={onClose} />}
    </>
  );
}
