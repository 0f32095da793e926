import { useEffect, useEffectEvent, useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { LOG_SHEET } from '@/logging/lazyLogSheet';
import type { FutureCycleForecast } from '@/prediction/types';
import type { PeriodLog } from '@/storage/types';
import { type LazyPart, lazyPart, useLazyPart } from '@/ui/lazyPart';
import type { Navigate } from './cards/pieces';
import type { StoryCardPayload } from './storyCard/payload';

export type Overlay =
  | { kind: 'log'; includesPeriod: boolean; period?: PeriodLog }
  | { kind: 'forecast' }
  | { kind: 'story'; payload: StoryCardPayload };

const FORECAST = lazyPart(async () => (await import('./ForecastModal')).ForecastModal);
const STORY_CARD = lazyPart(async () => (await import('./storyCard/StoryCardModal')).StoryCardModal);

/** Once the entrance has played, and before her finger gets there. */
const PRELOAD_DELAY_MS = 700;

/** An overlay's component, from the first time that it is opened. */
function useOverlay<Props>(part: LazyPart<Props>, isOpen: boolean, onUnavailable: () => void) {
  const { Component, retry } = useLazyPart(part, isOpen);
  const [wasOpened, setOpened] = useState(false);
  if (isOpen && !wasOpened) setOpened(true);

  const hasFailed = retry !== undefined;
  const giveUp = useEffectEvent(onUnavailable);
  useEffect(() => {
    if (hasFailed) giveUp();
  }, [hasFailed]);

  useEffect(() => {
    const timer = setTimeout(part.preload, PRELOAD_DELAY_MS);
    return () => clearTimeout(timer);
  }, [part]);

  return wasOpened ? Component : undefined;
}

type HomeOverlaysProps = Navigate & {
  overlay: Overlay | null;
  futureCycles: FutureCycleForecast[];
  onClose: () => void;
  onSaved: () => void;
  onError: (message: string) => void;
};

/** What opens above the home. None of it is fetched for the first picture. */
export function HomeOverlays({ overlay, futureCycles, onClose, onSaved, onNavigate, onError }: HomeOverlaysProps) {
  const { isHi, pick } = useLanguage();
  const log = overlay?.kind === 'log' ? overlay : null;
  const story = overlay?.kind === 'story' ? overlay.payload : null;
  const isForecastOpen = overlay?.kind === 'forecast';

  function giveUp() {
    onClose();
    onError(pick("That couldn't be opened. Please try again.", 'यह खुल नहीं पाया। कृपया फिर से कोशिश करें।'));
  }
  const PeriodLogModal = useOverlay(LOG_SHEET, log !== null, giveUp);
  const ForecastModal = useOverlay(FORECAST, isForecastOpen, giveUp);
  const StoryCardModal = useOverlay(STORY_CARD, story !== null, giveUp);

  function viewReports() {
    onClose();
    onNavigate('Reports');
  }

  return (
    <>
      {PeriodLogModal && (
        <PeriodLogModal
          visible={log !== null}
          logToEdit={log?.period}
          initialIncludePeriod={log?.includesPeriod}
          onClose={onClose}
          onSaved={onSaved}
        />
      )}
      {ForecastModal && (
        <ForecastModal visible={isForecastOpen} cycles={futureCycles} onClose={onClose} onViewReports={viewReports} />
      )}
      {StoryCardModal && <StoryCardModal visible={story !== null} payload={story} isHi={isHi} onClose={onClose} />}
    </>
  );
}
