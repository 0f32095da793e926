/*
 * Runs the flower memory game on top of rules that hold a whole deal as one value. A press opens a
 * card through pickCard; when the showing has had its time, handleShown lets the rules judge it,
 * plays the fitting haptic and ends the game once all cards are open. Glimpses and pauses change
 * the same deal, and the clock and timer follow from it. Each new deal goes through startDeal,
 * which resets the clock and the result as well.
 */
import { Layers } from 'lucide-react-native';
import { useState } from 'react';
import { type Bilingual, countOf } from '@/base/text';
import { formatDuration } from '@/base/timeFormats';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Badge } from '@/ui/display/Badge';
import { useClock, useTimer } from '@/ui/lifecycle/clock';
import { Haptics } from '@/ui/motion/haptics';
import { timeTo, useMotionValue } from '@/ui/motion/motion';
import { GAME_SCENES } from '../gameArt';
import { AMBER, useGameColors } from '../gameColors';
import { loadBestMoves } from '../play/bests';
import { MemoryControls, PauseCover } from '../play/controls';
import { GameResultModal } from '../play/GameResultModal';
import { ChoiceRow, HeaderCard } from '../play/HeaderCard';
import { HintLine } from '../play/HintLine';
import { BoardCard, type GameProps, PieceGrid, Stage, useWideStageWidth } from '../play/Stage';
import { useCue } from '../play/useCue';
import { useFinish } from '../play/useFinish';
import { useGameState, usePauseWhenAway } from '../play/useGameState';
import { AnimatedFlowerTile } from './AnimatedFlowerTile';
import {
  canGlimpse,
  cardGeometry,
  type Deal,
  endShowing,
  FLOWER_MATCH_DIFFICULTIES,
  type FlowerHint,
  type FlowerMatchDifficulty,
  glimpse,
  isAllOpen,
  newDeal,
  pairsFound,
  pickCard,
  scoreDeal,
  showingMs,
  streakBonus,
  withPause,
} from './flowerRules';

const DIFFICULTIES = Object.values(FLOWER_MATCH_DIFFICULTIES);

/**
 * Words for the hints that name no flower, looked up by the hint's kind.
 */
const HINTS = {
  opening: { en: 'Tap any two ceramic tiles to awaken matching blooms.', hi: 'एक जैसे फूल खोजने के लिए कोई दो टाइल छुएं।' },
  glimpse: { en: 'Garden glimpse — savor the blooms for a moment…', hi: 'बगीचे की झलक — पल भर फूलों को निहारें…' },
  recall: { en: 'Now match the flowers from calm memory.', hi: 'अब शांत मन से याद करके फूल मिलाएं।' },
};

function wordsOf(hint: FlowerHint): Bilingual {
  // A hint without a flower has a fixed text. This check also lets TypeScript treat the rest as
  // hints with one.
  if (!('flower' in hint)) return HINTS[hint.kind];
  const { nameEn, nameHi, noteEn, noteHi } = hint.flower;
  // An opened flower gets its note. What is left after this is a match, which shows the streak and
  // its bonus.
  if (hint.kind === 'flower') return { en: `${nameEn} — ${noteEn}`, hi: `${nameHi} — ${noteHi}` };
  // Asks the rules for the bonus, so that the number in the text is not worked out a second time
  // here.
  const gain = streakBonus(hint.streak);
  return {
    en: `${nameEn} matched! ${hint.streak}× bloom streak (+${gain})`,
    hi: `${nameHi} की जोड़ी मिली! ${hint.streak}× ब्लूम स्ट्रीक (+${gain})`,
  };
}

export function FlowerMemoryGame({ onExitGame }: GameProps) {
  const { pick, language } = useLanguage();
  const { success, onPrimary } = useTheme().theme.semantics;
  const { accent, tint } = useAccent();
  const { shade } = useGameColors();
  const width = useWideStageWidth();
  const [shown, deal] = useGameState(() => newDeal(FLOWER_MATCH_DIFFICULTIES.easy));
  // Counts the deals and is the key of the card grid. A new number makes React build fresh tiles,
  // so none carries a half-finished motion into the next deal.
  const [deals, setDeals] = useState(0);
  const hintOpacity = useMotionValue(1);
  const { finish, result, hideResult, startOver, best } = useFinish('flower_match', loadBestMoves);
  const { difficulty, showing, isPaused } = shown;
  // A glimpse does not stop the clock: only a pause or a board with all cards open does.
  const clock = useClock(!isPaused && !isAllOpen(shown));

  // The deal, the grid's key, the clock and the result have to change together, or a new board
  // would start with the old time or result.
  function startDeal(wanted: FlowerMatchDifficulty) {
    deal.set(newDeal(wanted));
    setDeals(deals + 1);
    clock.reset();
    startOver();
  }

  // For the difficulty choice and for playing again. The restart button and leave call startDeal
  // directly.
  function dealWithHaptic(wanted: FlowerMatchDifficulty) {
    Haptics.medium();
    startDeal(wanted);
  }

  // Takes the judged deal as an argument, because shown still holds the one from the last render.
  function finishDeal(done: Deal) {
    const { score, accuracy } = scoreDeal(done);
    // Read once, so that the saved session and the summary give the same time.
    const seconds = clock.seconds();
    // Also the whole subtitle for a result that is not saved.
    const brief = `${difficulty.gridLabel} · ${accuracy}%`;
    // A streak of one is just a single pair, so it is not mentioned.
    const streak = done.bestStreak >= 2 ? ` · ${done.bestStreak}× ${pick('streak', 'स्ट्रीक')}` : '';
    Haptics.success();
    finish({
      session: {
        score,
        durationSeconds: seconds,
        secondaryStatLabel: pick('Moves', 'चालें'),
        secondaryStatValue: done.moves,
        movesCount: done.moves,
        difficulty: difficulty.key,
        accuracyPercent: accuracy,
      },
      summary: {
        title: pick('Garden in Full Bloom!', 'फूलों का उद्यान पूर्ण!'),
        subtitle: `${brief} ${pick('accuracy', 'सटीकता')}${streak}`,
        primaryStatLabel: pick('Total Moves', 'कुल चालें'),
        primaryStatValue: done.moves,
        timeTakenFormatted: formatDuration(seconds),
      },
      unsavedSubtitle: brief,
    });
  }

  function handleCardPress(index: number) {
    // The rules hand back the very same deal when a press does not count, and comparing the two is
    // enough to tell.
    const picked = pickCard(deal.get(), index);
    if (picked === deal.get()) return;
    Haptics.light();
    deal.set(picked);
  }

  // Called by the timer when the time of the present showing is over.
  function handleShown() {
    const judged = endShowing(deal.get());
    // Stored before the end is checked, so the last pair is already on the board when the result
    // comes.
    deal.set(judged);
    // Uses the showing from the render, which says what has just ended; the judged deal has moved
    // on from it.
    if (showing === 'miss') Haptics.error();
    if (showing === 'pair') Haptics.selection();
    if (isAllOpen(judged)) finishDeal(judged);
  }

  function startGlimpse() {
    Haptics.medium();
    // Nothing here closes the cards again. The timer below does, through handleShown.
    deal.set(glimpse(deal.get()));
  }

  function showHint() {
    // Dims the line at once and lets it fade back, so that a change of words is noticed.
    hintOpacity.setValue(0.35);
    timeTo(hintOpacity, 1, 280).start();
  }

  function leave() {
    hideResult();
    // With no screen to return to, the same difficulty is dealt again.
    if (onExitGame) onExitGame();
    else startDeal(difficulty);
  }

  // The length comes from the deal, so a pick, a pair, a miss or a glimpse needs no timer of its
  // own. The deck is the timer's key.
  useTimer(handleShown, showingMs(shown), { key: shown.deck });
  // A finished board is left alone, since a pause would put its cover over the open flowers.
  usePauseWhenAway(() => !isAllOpen(deal.get()) && deal.set(withPause(deal.get(), true)));
  // Tied to the hint itself, so other changes of the deal leave the line steady.
  useCue(shown.hint, showHint);

  const found = pairsFound(shown);
  // Rounded to a whole number: 3 of 8 pairs would be 37.5 and show as 38%.
  const percent = Math.round((found * 100) / difficulty.pairs);
  // The gap goes to the grid, and the rest, width, height and radius, is spread into each tile.
  const { gap, ...size } = cardGeometry(width, difficulty);
  // Starts from the latest deal, so a card opened since the last render is not lost.
  const togglePause = () => deal.set(withPause(deal.get(), !isPaused));
  // Shared by the cover and the controls, so both show and switch the same pause.
  const pause = { isPaused, onToggle: togglePause };

  return (
    <Stage width={width}>
      <HeaderCard
        icon={Layers}
        label={pick('Pairs', 'जोड़े')}
        value={`${found}/${difficulty.pairs}`}
        badge={
          shown.streak >= 2 ? (
            <Badge variant="solid" tone={AMBER} label={`${shown.streak}× ${pick('Bloom', 'ब्लूम')}`} />
          ) : (
            <Badge label={pick(countOf(shown.moves, 'Move'), countOf(shown.moves, 'चाल', 'चालें'))} />
          )
        }
        best={best > 0 ? `${best}m` : undefined}
        percent={percent}
        progressText={`${percent}%`}
      >
        <ChoiceRow choices={DIFFICULTIES} chosen={difficulty} onChoose={dealWithHaptic} />
      </HeaderCard>
      <HintLine text={wordsOf(shown.hint)[language]} opacity={hintOpacity} />
      <BoardCard
        scene={GAME_SCENES.flower_match}
        sceneLabel={pick('Botanical sanctuary backdrop', 'फूलों के बगीचे की पृष्ठभूमि')}
        className="py-3"
      >
        <PieceGrid key={deals} columns={difficulty.cols} size={size.width} gap={gap}>
          {shown.deck.map((card, index) => (
            <AnimatedFlowerTile
              key={card.id}
              card={card}
              index={index}
              {...size}
              cols={difficulty.cols}
              isPaused={isPaused}
              isPeeking={showing === 'glimpse'}
              isMismatched={showing === 'miss' && card.isFlipped}
              accentHex={accent}
              successHex={success}
              onPrimaryHex={onPrimary}
              borderDefaultHex={tint(shade(0.24, 0.34))}
              onPress={handleCardPress}
            />
          ))}
        </PieceGrid>
        <PauseCover {...pause} />
      </BoardCard>
      <MemoryControls
        {...pause}
        look={{
          label: pick('Glimpse', 'झलक'),
          left: shown.glimpsesLeft,
          isAllowed: canGlimpse(shown),
          onPress: startGlimpse,
        }}
        restartLabel={pick('New Deal', 'नई बाज़ी')}
        onRestart={() => startDeal(difficulty)}
      />
      <GameResultModal
        comesUnasked
        visible
        result={result}
        onPlayAgain={() => dealWithHaptic(difficulty)}
        onBackToGames={leave}
      />
    </Stage>
  );
}
