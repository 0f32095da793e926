/*
 * Runs the lantern puzzle from choosing a chapter to its result. The state is only the chapter,
 * the taps made and perhaps a hint; the board, the lit count, the solved flag and the taps still
 * needed are derived from these on each render. A tap that solves the board leads to
 * `finishChapter`, which marks the chapter cleared and hands score and time to `useFinish`, whose
 * result opens the modal. Picking, resetting, moving on and playing again all go through
 * `startChapter`, so that game, clock and result start over together.
 */
import { ChevronDown, Lightbulb, RotateCcw, Sparkles, Undo2 } from 'lucide-react-native';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { formatWithUnits } from '@/base/timeFormats';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { Notice } from '@/ui/display/Notice';
import { useClock } from '@/ui/lifecycle/clock';
import { Haptics } from '@/ui/motion/haptics';
import { FittedLine } from '@/ui/text/FittedLine';
import { AMBER } from '../gameColors';
import { Control, ControlRow } from '../play/controls';
import { GameResultModal } from '../play/GameResultModal';
import { Stage, useColumnWidth } from '../play/Stage';
import { useFinish } from '../play/useFinish';
import { useGameState } from '../play/useGameState';
import { computeRemainingSolutionTaps, countLitLanternCells, isLanternBoardSolved } from '../puzzles/lantern';
import { LANTERN_CHAPTERS } from '../puzzles/lanternChapters';
import { loadLogicStoryProgress, saveLogicStoryProgress } from '../puzzles/storyProgress';
import { ChapterPicker } from './ChapterPicker';
import { LanternGrid } from './LanternGrid';
import { boardOf, type LanternGame, lanternScore, openChapter } from './lanternRules';

/**
 * A floor for the recorded time: a chapter solved in 3 seconds is recorded with 8.
 */
const LEAST_SECONDS = 8;

function useClearedChapters() {
  const [cleared, setCleared] = useState<number[]>([]);
  // Merging through a set keeps a chapter that is cleared again from being listed twice.
  const add = (chapters: number[]) => setCleared((known) => [...new Set([...known, ...chapters])]);

  useEffect(() => {
    loadLogicStoryProgress().then(({ lanternClearedChapters }) => setCleared(lanternClearedChapters));
  }, []);

  function markCleared(chapter: number) {
    // The new list is built from the stored progress that the updater receives, not from the state
    // of this hook, so the other stored fields and earlier clears are kept. What was saved then
    // flows back into the state.
    saveLogicStoryProgress((progress) => ({
      ...progress,
      lanternClearedChapters: [...new Set([...progress.lanternClearedChapters, chapter])],
    })).then(({ lanternClearedChapters }) => add(lanternClearedChapters));
  }
  return [cleared, markCleared] as const;
}

export function LanternMatrixGame() {
  const { pick } = useLanguage();
  const [shown, game] = useGameState(() => openChapter(0));
  const [cleared, markCleared] = useClearedChapters();
  const [isPickerOpen, setPickerOpen] = useState(false);
  const { finish, result, hideResult, startOver } = useFinish('lantern_matrix');
  const clock = useClock();

  const { chapter, taps, hint } = shown;
  // Works because `openChapter` hands out the list's own objects. A copied chapter would give -1,
  // and "Next" would then open the first chapter.
  const index = LANTERN_CHAPTERS.indexOf(chapter);
  const board = boardOf(shown);
  const isSolved = isLanternBoardSolved(board);
  const { lit, total } = countLitLanternCells(board);
  // Drives the hint and its button: the first of these taps is the one shown, their number stands
  // in the label, and an empty list disables it.
  const remaining = computeRemainingSolutionTaps(chapter.seedTaps, taps);

  // `wanted` may lie one past the end, as it does on "Next" after the last chapter; `openChapter`
  // then starts again from the first.
  function startChapter(wanted: number) {
    game.set(openChapter(wanted));
    setPickerOpen(false);
    // Without this the time spent on the chapter being left would count towards the new one.
    clock.reset();
    startOver();
  }

  // Takes the solved game as an argument because `shown` still belongs to the render before the
  // last tap. Its taps would be one short, and the score would be wrong.
  function finishChapter(solved: LanternGame) {
    const { chapter: number, parMoves, titleEn, titleHi } = solved.chapter;
    const moves = solved.taps.length;
    const seconds = Math.max(LEAST_SECONDS, Math.round(clock.elapsedMs() / 1000));
    const title = pick(titleEn, titleHi);
    Haptics.celebrate();
    markCleared(number);
    finish({
      session: {
        score: lanternScore(solved.chapter, moves),
        durationSeconds: seconds,
        movesCount: moves,
        levelReached: number,
        secondaryStatLabel: pick('Chapter', 'चैप्टर'),
        secondaryStatValue: `${number}/${LANTERN_CHAPTERS.length} (${moves} moves)`,
      },
      summary: {
        title: pick('Matrix Balanced!', 'बिट ग्रिड संतुलित!'),
        subtitle: title,
        primaryStatLabel: pick('Moves / Par', 'चालें / लक्ष्य'),
        primaryStatValue: `${moves} / ${parMoves}`,
        timeTakenFormatted: formatWithUnits(seconds),
      },
      unsavedSubtitle: title,
    });
  }

  function handleTapCell(row: number, column: number) {
    const before = game.get();
    // A solved board takes no more taps, so a quick extra press before the grid is locked cannot
    // finish the chapter twice. The game is read with `game.get()`, since `shown` is only as new
    // as the last render.
    if (isLanternBoardSolved(boardOf(before))) return;
    // The new state is built without a hint, so a tap clears the one on show, whether or not it
    // followed it.
    const after: LanternGame = { chapter: before.chapter, taps: [...before.taps, [row, column]] };
    game.set(after);
    if (isLanternBoardSolved(boardOf(after))) finishChapter(after);
  }

  // Takes the last tap back and drops the hint too, which was worked out for the taps as they
  // were.
  const handleUndo = () => game.set({ chapter, taps: game.get().taps.slice(0, -1) });
  // Adds the hint and leaves the taps alone, so asking for one costs no move and no points.
  const handleHint = () => game.set({ ...game.get(), hint: remaining[0] });

  // Once the board is solved, the grid, Undo and Hint are locked and Reset gives way to Next, so
  // the finished game cannot be changed behind its result. The move badge stays green up to and
  // including par. `GameResultModal` can be left `visible` throughout, because it opens only when
  // there is a result; behind it the solved board and the chapter's fact stay in place.
  return (
    <Stage width={useColumnWidth()}>
      <Card size="sm" className="flex-row items-center gap-1 rounded-3xl px-2.5">
        <Button
          variant="soft"
          size="sm"
          className="rounded-full px-2.5"
          label={`${chapter.size}×${chapter.size} • ${pick('Ch', 'अध्याय')} ${chapter.chapter}`}
          trailingIcon={ChevronDown}
          accessibilityLabel={pick('Select Level', 'स्तर चुनें')}
          onPress={() => setPickerOpen(true)}
        />
        <View className="flex-1">
          <FittedLine
            accessibilityLiveRegion="polite"
            className="text-center text-[13px] font-bold"
          >{`${lit}/${total} ${pick('lit', 'जले')}`}</FittedLine>
        </View>
        <Badge
          variant="solid"
          tone="#0F172A"
          label={`${taps.length}/${chapter.parMoves} ${pick('moves', 'चालें')}`}
          style={{
            backgroundColor: taps.length <= chapter.parMoves ? 'rgba(5, 150, 105, 0.9)' : 'rgba(15, 23, 42, 0.82)',
            borderColor: 'rgba(255, 255, 255, 0.2)',
          }}
        />
      </Card>
      <LanternGrid board={board} hint={hint} isLocked={isSolved} onTap={handleTapCell} />
      <ControlRow>
        <Control
          icon={Undo2}
          label={pick('Undo', 'वापस लें')}
          disabled={isSolved || taps.length === 0}
          onPress={handleUndo}
        />
        <Control
          icon={Lightbulb}
          tone="warning"
          label={`${pick('Hint', 'संकेत')} (${remaining.length})`}
          disabled={isSolved || remaining.length === 0}
          style={{ borderColor: AMBER }}
          onPress={handleHint}
        />
        {isSolved ? (
          <Control
            variant="primary"
            icon={Sparkles}
            label={pick('Next', 'अगला अध्याय')}
            onPress={() => startChapter(index + 1)}
          />
        ) : (
          <Control icon={RotateCcw} label={pick('Reset', 'रीसेट')} onPress={() => startChapter(index)} />
        )}
      </ControlRow>
      {isSolved && (
        <Notice
          tone="success"
          icon={Sparkles}
          title={pick('Wellness Logic Insight:', 'तंत्रिका व हार्मोन तथ्य:')}
          message={pick(chapter.factEn, chapter.factHi)}
        />
      )}
      <ChapterPicker
        visible={isPickerOpen}
        current={chapter}
        cleared={cleared}
        onChoose={startChapter}
        onClose={() => setPickerOpen(false)}
      />
      <GameResultModal
        comesUnasked
        visible
        result={result}
        onPlayAgain={() => startChapter(index)}
        onBackToGames={hideResult}
      />
    </Stage>
  );
}
