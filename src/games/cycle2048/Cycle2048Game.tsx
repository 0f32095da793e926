/*
 * Runs a 2048 session around the pure rules: a swipe becomes a move, the new state is stored, and
 * the best tile and the end of the game are checked against it. Handlers read the state through
 * game.get(), while the markup draws from shown. A session ends when no move is left or when the
 * player saves it, and both ways go through finish2048Session. Restarting replaces the board, the
 * clock and the result together.
 */
import { RotateCcw, Sparkles, Undo2 } from 'lucide-react-native';
import { useEffect } from 'react';
import { countOf } from '@/base/text';
import { formatWithUnits } from '@/base/timeFormats';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Card } from '@/ui/display/Card';
import { useClock } from '@/ui/lifecycle/clock';
import { useTone } from '@/ui/look/tones';
import { Haptics } from '@/ui/motion/haptics';
import { Control, ControlRow } from '../play/controls';
import { Figure, Figures } from '../play/Figures';
import { GameResultModal } from '../play/GameResultModal';
import { type GameProps, Stage, useColumnWidth } from '../play/Stage';
import { useFinish } from '../play/useFinish';
import { useGameState } from '../play/useGameState';
import { canMove2048, createInitial2048Board, type Direction2048, getMax2048Tile } from '../puzzles/cycle2048';
import { CYCLE_2048_TIERS, getCycle2048Chapter } from '../puzzles/cycle2048Story';
import { loadLogicStoryProgress, saveLogicStoryProgress } from '../puzzles/storyProgress';
import { canUndo, move, newGame, undo } from './rules2048';
import { TileBoard } from './TileBoard';

/**
 * A shorter session is recorded as this long.
 */
const LEAST_SECONDS = 10;
const CELEBRATED_TILE = 32;

/**
 * Takes the higher of the stored and the given tile, so a weaker game cannot lower the record.
 */
const saveBestTile = (tile: number) =>
  saveLogicStoryProgress((progress) => ({ ...progress, cycle2048MaxTile: Math.max(progress.cycle2048MaxTile, tile) }));

/** The highest tile that she has ever reached. */
function useBestTile() {
  // Starts at 2 until the stored record has loaded.
  const [best, latest] = useGameState(() => 2);

  useEffect(() => {
    // A tile reached while the record was loading is kept if it is the higher one.
    loadLogicStoryProgress().then(({ cycle2048MaxTile }) => latest.set(Math.max(latest.get(), cycle2048MaxTile)));
  }, [latest]);

  function reach(tile: number) {
    // Most moves bring no new record, and this spares them a write to storage.
    if (tile <= latest.get()) return;
    latest.set(tile);
    saveBestTile(tile);
  }
  return [best, reach] as const;
}

export function Cycle2048Game({ onGestureActiveChange, onExitGame }: GameProps) {
  const { pick } = useLanguage();
  const accent = useTone();
  const [shown, game] = useGameState(() => newGame());
  const [bestTile, reachTile] = useBestTile();
  const { finish, hasEnded, hasEndedByNow, result, hideResult, startOver } = useFinish('cycle_2048');
  // Time stops with the session, and also on a board that has no move left.
  const clock = useClock(!hasEnded && canMove2048(shown.board));

  function finish2048Session() {
    // Read from the store rather than from shown, because handleMove calls this right after
    // setting the last board, before a new render.
    const { board, score, moves } = game.get();
    const highest = getMax2048Tile(board);
    // A tile without a tier is shown below by its number alone.
    const tier = CYCLE_2048_TIERS[highest];
    const chapter = getCycle2048Chapter(highest);
    const seconds = Math.max(LEAST_SECONDS, Math.round(clock.elapsedMs() / 1000));
    saveBestTile(highest);
    finish({
      session: {
        score,
        durationSeconds: seconds,
        movesCount: moves,
        levelReached: highest,
        secondaryStatLabel: pick('Top Tier', 'शीर्ष टाइल'),
        secondaryStatValue: tier ? `${highest} (${pick(tier.labelEn, tier.labelHi)})` : String(highest),
      },
      summary: {
        title: pick('Session Complete!', 'सत्र पूर्ण!'),
        subtitle: pick(
          `${chapter.titleEn} • ${countOf(moves, 'move')}`,
          `${chapter.titleHi} • ${countOf(moves, 'चाल', 'चालें')}`,
        ),
        primaryStatLabel: pick('Highest Tier', 'शीर्ष हार्मोन टाइल'),
        primaryStatValue: String(highest),
        timeTakenFormatted: formatWithUnits(seconds),
      },
    });
  }

  function handleMove(direction: Direction2048) {
    // Asked as the swipe arrives, whereas hasEnded is a value from the last render.
    if (hasEndedByNow()) return;
    const moved = move(game.get(), direction);
    // A blocked swipe still gives the light tick. The stronger one needs a merge that made at
    // least 32.
    (moved && moved.mergedMax >= CELEBRATED_TILE ? Haptics.success : Haptics.selection)();
    if (!moved) return;
    // Must come before the check for the end, since finish2048Session reads the board from here.
    game.set(moved.game);
    reachTile(getMax2048Tile(moved.game.board));
    if (!canMove2048(moved.game.board)) finish2048Session();
  }

  function handleUndo() {
    // The best tile stays as it was, even if the undone move had set it.
    if (!hasEndedByNow()) game.set(undo(game.get()));
  }

  function handleRestart() {
    // The ids count on from the old game. If they began at 0 again, React would take new tiles for
    // old ones with the same key and slide them across the board.
    game.set(newGame(createInitial2048Board(), game.get().nextId));
    clock.reset();
    startOver();
  }

  function leave() {
    // The result is put away first, so that it does not stay open over the screen that follows.
    hideResult();
    // Without a screen to go back to, leaving deals a new board instead.
    (onExitGame ?? handleRestart)();
  }

  return (
    <Stage width={useColumnWidth()}>
      <Figures>
        <Figure label={pick('Score', 'स्कोर')} value={shown.score} />
        <Figure label={pick('Moves', 'चालें')} value={shown.moves} />
        <Figure
          label={pick('Best', 'सर्वश्रेष्ठ')}
          value={Math.max(bestTile, getMax2048Tile(shown.board))}
          color={accent.text}
        />
      </Figures>
      <Card noSnow className="items-center self-center rounded-3xl p-0.5">
        <TileBoard
          board={shown.board}
          tiles={shown.tiles}
          onMove={handleMove}
          onGestureActiveChange={onGestureActiveChange}
        />
      </Card>
      <ControlRow>
        <Control
          icon={Undo2}
          label={`${pick('Undo', 'वापस लें')} (${shown.undosLeft})`}
          purpose="undo"
          disabled={hasEnded || !canUndo(shown)}
          onPress={handleUndo}
        />
        <Control icon={RotateCcw} label={pick('Restart', 'फिर से')} onPress={handleRestart} />
        <Control
          variant="primary"
          icon={Sparkles}
          label={pick('Save XP', 'XP सहेजें')}
          disabled={hasEnded || shown.score === 0}
          onPress={finish2048Session}
        />
      </ControlRow>
      <GameResultModal visible result={result} onPlayAgain={handleRestart} onBackToGames={leave} />
    </Stage>
  );
}
