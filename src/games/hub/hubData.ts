/*
 * Gathers what the games hub shows and words it in the chosen language. One loader runs six reads
 * of `GameService` side by side and returns them as a `HubData`; a constant of the same shape
 * holds the zero values. From such an object `bestsOf` makes a badge and a line for one game,
 * while `whenPlayed` describes a single history entry. Both turn seconds into minutes by the same
 * rounding, so a session has the same length in either text.
 */
import { type DateKey, daysBetween, formatDate } from '@/base/dates';
import type { Bilingual } from '@/base/text';
import { formatClock } from '@/base/timeFormats';
import type { AppLanguage } from '@/storage/types';
import type { GameId } from '../gameRegistry';
import { GameService } from '../gameService';
import { shownBestMoves } from '../play/bests';
import { LANTERN_CHAPTERS } from '../puzzles/lanternChapters';
import { type GameProgress, levelOf } from '../sessionRules';
import type { GameHistoryEntry, GamePerformance, GameUserLevel } from '../types';

export type HubData = Pick<GameProgress, 'streak' | 'history' | 'achievements'> & {
  goal: Pick<GameProgress['goal'], 'targetMinutes' | 'minutesPlayedToday'>;
  level: GameUserLevel;
  performance?: GamePerformance;
};

/**
 * Leaves `performance` out, which `bestsOf` takes as zero scores, levels and times.
 */
export const NOT_LOADED: HubData = {
  streak: { currentStreak: 0, bestStreak: 0, daysPlayed: [] },
  goal: { targetMinutes: 5, minutesPlayedToday: 0 },
  level: levelOf(0),
  achievements: [],
  history: [],
};

export async function loadDashboardData(): Promise<HubData> {
  // The names on the left must keep the order of the calls on the right. One failed read rejects
  // the whole load, so a caller never gets a half-filled result.
  const [performance, streak, goal, level, achievements, history] = await Promise.all([
    GameService.getPerformance(),
    GameService.getDailyStreak(),
    GameService.getDailyGoal(),
    GameService.getUserLevel(),
    GameService.getAchievements(),
    GameService.getHistory(),
  ]);
  return { performance, streak, goal, level, achievements, history };
}

/**
 * Rounds to the nearest minute but never below one: 20 seconds give 1, 89 give 1 and 90 give 2.
 */
const wholeMinutes = (seconds: number) => Math.max(1, Math.round(seconds / 60));

const MINUTES = { en: 'min', hi: 'मिनट' };

/** A game's best, as its card and as its row of the statistics tell it. */
export function bestsOf(gameId: GameId, { performance, history }: HubData, language: AppLanguage) {
  const { highScore = 0, highestLevel = 0, bestTimeSeconds = 0 } = performance?.[gameId] ?? {};
  const bestMoves = shownBestMoves(performance?.[gameId]?.bestMoves);
  const say = (text: Bilingual) => text[language];
  // Zero and an empty text both count as no best and print as a dash, so the cases below may pass
  // either of them on.
  const named = (name: Bilingual, figure: string | number) => `${say(name)}: ${figure || '—'}`;
  const best = (figure: string | number) => named({ en: 'Best', hi: 'सर्वश्रेष्ठ' }, figure);
  const bestScore = named({ en: 'Best Score', hi: 'सर्वश्रेष्ठ स्कोर' }, highScore);
  const chapters = LANTERN_CHAPTERS.length;

  switch (gameId) {
    case 'cycle_2048': {
      const tier = { en: `Tier ${highestLevel}`, hi: `टाइल ${highestLevel}` };
      return { badge: say(highestLevel ? tier : { en: 'New • 2048', hi: 'नया • 2048' }), line: bestScore };
    }
    case 'lantern_matrix': {
      const reached = { en: `Ch ${highestLevel}/${chapters}`, hi: `अध्याय ${highestLevel}/${chapters}` };
      const unplayed = { en: `New • ${chapters} Ch`, hi: `नया • ${chapters} अध्याय` };
      return { badge: say(highestLevel ? reached : unplayed), line: bestScore };
    }
    case 'bubbles':
      return { badge: best(highScore), line: bestScore };
    case 'flower_match':
      return {
        badge: best(bestMoves && `${bestMoves} ${say({ en: 'moves', hi: 'चालें' })}`),
        line: named({ en: 'Best Moves', hi: 'सबसे कम चालें' }, bestMoves),
      };
    case 'breathing': {
      // This best comes from the history and not from `performance`, so it reaches back only as
      // far as the entries given.
      const lengths = history
        .filter((entry) => entry.gameId === gameId)
        .map((entry) => wholeMinutes(entry.durationSeconds));
      // `Math.max` of nothing is -Infinity. With no session the text stays empty instead, and
      // `named` prints the dash.
      const longest = lengths.length > 0 ? `${Math.max(...lengths)} ${say(MINUTES)}` : '';
      return { badge: best(longest), line: named({ en: 'Longest Session', hi: 'सबसे लंबा सत्र' }, longest) };
    }
    case 'memory_bloom': {
      // A time of 0 skips the clock format and stays falsy, so it shows as a dash.
      const time = bestTimeSeconds && formatClock(bestTimeSeconds);
      return { badge: best(time), line: named({ en: 'Best Time', hi: 'सर्वश्रेष्ठ समय' }, time) };
    }
  }
}

const NEAR_DAYS: Bilingual[] = [
  { en: 'Today', hi: 'आज' },
  { en: 'Yesterday', hi: 'कल' },
];

/** "Yesterday · 3 min". The label stored with a session says "Today" for ever, and in English. */
export function whenPlayed({ date, durationSeconds }: GameHistoryEntry, today: DateKey, language: AppLanguage): string {
  const moment = new Date(date);
  // The difference in days is the index: 0 gives "Today" and 1 "Yesterday". Any other number, a
  // negative one included, finds no entry and falls through to the written date.
  const day =
    NEAR_DAYS[daysBetween(moment, today)]?.[language] ??
    formatDate(moment, language === 'hi' ? 'd MMM' : 'MMM d', language);
  return `${day} · ${wholeMinutes(durationSeconds)} ${MINUTES[language]}`;
}
