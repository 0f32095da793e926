import type { GameId } from '../gameRegistry';
import { GameService } from '../gameService';

/** Stands for "none yet" in older records. */
const NO_BEST_MOVES = 9999;

export const loadHighScore = async (gameId: GameId) => (await GameService.getPerformance())[gameId].highScore;

/** The fewest moves of a game; 0 while there is no best. */
export const shownBestMoves = (stored = 0) => (stored < NO_BEST_MOVES ? stored : 0);

export async function loadBestMoves(gameId: GameId) {
  return shownBestMoves((await GameService.getPerformance())[gameId].bestMoves);
}
