import { createContext, use, useState } from 'react';
import { ignoreFailure } from '@/base/failures';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useStoreReload } from '@/storage/useStoreReload';
import type { GameId } from '../gameRegistry';
import { GameService } from '../gameService';
import type { GameSessionInput } from '../types';
import { loadHighScore } from './bests';
import type { GameResult } from './GameResultModal';
import { useGameState } from './useGameState';

/** The studio's error toast. */
export const ShowErrorContext = createContext<(message: string) => void>(() => {});

type Ending = {
  session: Omit<GameSessionInput, 'gameId'>;
  summary: Pick<GameResult, 'title' | 'subtitle' | 'primaryStatLabel' | 'primaryStatValue' | 'timeTakenFormatted'>;
  /** For a game that can't be finished a second time: when the recording fails, its sheet opens all the same. */
  unsavedSubtitle?: string;
  onRecorded?: () => void;
};

type Progress = { hasEnded: boolean; result?: GameResult };

/** The end of a game: records it once, and holds what the result sheet shows. */
export function useFinish(gameId: GameId, loadBest = loadHighScore) {
  const { t } = useLanguage();
  const showError = use(ShowErrorContext);
  const [{ hasEnded, result }, progress] = useGameState<Progress>(() => ({ hasEnded: false }));
  const [recordings, setRecordings] = useState(0);
  const best = useStoreReload(() => loadBest(gameId), recordings) ?? 0;

  async function record({ session, summary, onRecorded }: Ending): Promise<GameResult> {
    const { newlyUnlockedAchievements, ...earned } = await GameService.recordSession({ gameId, ...session });
    onRecorded?.();
    const streak = await GameService.getDailyStreak().catch(ignoreFailure);
    setRecordings((count) => count + 1);
    const unlockedAchievements = newlyUnlockedAchievements;
    return { ...summary, ...earned, score: session.score, streakDays: streak?.currentStreak, unlockedAchievements };
  }

  async function finish(ending: Ending) {
    if (progress.get().hasEnded) return;
    const recording = { hasEnded: true };
    progress.set(recording);
    const recorded = await record(ending).catch(ignoreFailure);
    const result = recorded ?? unsavedResult(ending);
    // She may have begun another game meanwhile.
    const isCurrent = progress.get() === recording;
    if (isCurrent) progress.set({ hasEnded: result !== undefined, result });
    if (!recorded && !(isCurrent && result)) showError(t('errors.notSaved'));
  }

  return {
    finish,
    /** From the call of `finish` until `startOver`, or until a failure gives the game back to her. */
    hasEnded,
    hasEndedByNow: () => progress.get().hasEnded,
    result,
    hideResult: () => progress.set({ hasEnded: true }),
    startOver: () => progress.set({ hasEnded: false }),
    /** The game's stored best; 0 until read, and while there is none. */
    best,
  };
}

function unsavedResult({ session, summary, unsavedSubtitle }: Ending): GameResult | undefined {
  if (unsavedSubtitle === undefined) return undefined;
  return { ...summary, subtitle: unsavedSubtitle, score: session.score, xpEarned: 0, isUnsaved: true };
}
