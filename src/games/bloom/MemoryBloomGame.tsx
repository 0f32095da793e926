import { Brain } from 'lucide-react-native';
import { useState } from 'react';
import { formatClock } from '@/base/timeFormats';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useAccent } from '@/theme/useAccent';
import { useClock, useTimer } from '@/ui/lifecycle/clock';
import { Haptics } from '@/ui/motion/haptics';
import { GAME_SCENES } from '../gameArt';
import { useGameColors } from '../gameColors';
import { MemoryControls, PauseCover } from '../play/controls';
import { GameResultModal } from '../play/GameResultModal';
import { ChoiceRow, HeaderCard } from '../play/HeaderCard';
import { BoardCard, type GameProps, PieceGrid, Stage, useWideStageWidth } from '../play/Stage';
import { useFinish } from '../play/useFinish';
import { useGameState, usePauseWhenAway } from '../play/useGameState';
import { BloomSequenceTile } from './BloomSequenceTile';
import { SequenceStrip, StatusBadge } from './BloomStatus';
import {
  accuracyOf,
  advance,
  type BloomGame,
  canReplay,
  MEMORY_BLOOM_DIFFICULTIES,
  MEMORY_BLOOM_PADS,
  type MemoryBloomDifficulty,
  newGame,
  padCount,
  padGeometry,
  pause,
  replay,
  resume,
  takesTaps,
  tapPad,
  waitMs,
} from './bloomRules';

const DIFFICULTIES = Object.values(MEMORY_BLOOM_DIFFICULTIES);
const FLASH_MS = 210;

export function MemoryBloomGame({ onExitGame }: GameProps) {
  const { pick } = useLanguage();
  const { tint } = useAccent();
  const { shade } = useGameColors();
  const width = useWideStageWidth(400);
  const [state, game] = useGameState(() => newGame(MEMORY_BLOOM_DIFFICULTIES.easy));
  /** The pad of her last right tap, lit for a moment. */
  const [flash, setFlash] = useState<{ pad: number }>();
  const { finish, result, hideResult, startOver, best } = useFinish('memory_bloom');
  const { difficulty, sequence, round, phase, shown, score, isPaused } = state;
  const clock = useClock(!isPaused && phase !== 'completed');

  function startGame(wanted: MemoryBloomDifficulty) {
    game.set(newGame(wanted));
    clock.reset();
    startOver();
  }

  function startWithHaptic(wanted: MemoryBloomDifficulty) {
    Haptics.medium();
    startGame(wanted);
  }

  function finishGame(done: BloomGame) {
    const { key, gridLabel } = done.difficulty;
    const accuracyPercent = accuracyOf(done);
    const accuracy = `${accuracyPercent}%`;
    const label = pick('Accuracy', 'सटीकता');
    const seconds = clock.seconds();
    Haptics.success();
    finish({
      session: {
        score: done.score,
        durationSeconds: seconds,
        secondaryStatLabel: label,
        secondaryStatValue: accuracy,
        difficulty: key,
        levelReached: done.round,
        accuracyPercent,
      },
      summary: {
        title: pick('Pattern Mastered!', 'क्रम स्मृति पूर्ण!'),
        subtitle: pick(
          `${gridLabel} · ${done.round} rounds · ${accuracy} accuracy`,
          `${gridLabel} · ${done.round} राउंड · ${accuracy} सटीकता`,
        ),
        primaryStatLabel: label,
        primaryStatValue: accuracy,
        timeTakenFormatted: formatClock(seconds),
      },
      unsavedSubtitle: `${gridLabel} · ${accuracy}`,
    });
  }

  function handlePadPress(pad: number) {
    if (!takesTaps(game.get())) return;
    const tapped = tapPad(game.get(), pad);
    game.set(tapped);
    if (tapped.phase === 'mistake') return Haptics.error();
    Haptics.light();
    setFlash({ pad });
    if (tapped.phase === 'success') Haptics.selection();
    if (tapped.phase === 'completed') finishGame(tapped);
  }

  function goOn() {
    const next = advance(game.get());
    game.set(next);
    if (next.shown?.isLit) Haptics.selection();
  }

  function replayPattern() {
    Haptics.selection();
    game.set(replay(game.get()));
  }

  function leave() {
    hideResult();
    if (onExitGame) onExitGame();
    else startGame(difficulty);
  }

  useTimer(goOn, waitMs(state), { key: state });
  useTimer(() => setFlash(undefined), flash ? FLASH_MS : null, { key: flash });
  usePauseWhenAway(() => phase !== 'completed' && game.set(pause(game.get())));

  const playedPad = shown?.isLit ? sequence[shown.step] : undefined;
  const litPad = phase === 'watching' || isPaused ? playedPad : flash?.pad;
  const roundsDone = phase === 'completed' ? round : round - 1;
  const { gap, ...size } = padGeometry(width, difficulty.cols);
  const togglePause = () => game.set((isPaused ? resume : pause)(game.get()));
  const pausing = { isPaused, onToggle: togglePause };

  return (
    <Stage width={width}>
      <HeaderCard
        icon={Brain}
        label={pick('Round', 'राउंड')}
        value={`${round}/${difficulty.targetRounds}`}
        badge={<StatusBadge game={state} />}
        best={Math.max(best, score)}
        percent={Math.round((roundsDone * 100) / difficulty.targetRounds)}
        progressText={`${score} pts`}
      >
        <ChoiceRow choices={DIFFICULTIES} chosen={difficulty} onChoose={startWithHaptic} />
      </HeaderCard>
      <SequenceStrip game={state} />
      <BoardCard
        scene={GAME_SCENES.memory_bloom}
        sceneLabel={pick('Memory bloom sanctuary backdrop', 'मेमोरी ब्लूम बगीचे की पृष्ठभूमि')}
        className="py-3.5"
      >
        <PieceGrid key={difficulty.key} columns={difficulty.cols} size={size.size} gap={gap}>
          {MEMORY_BLOOM_PADS.slice(0, padCount(difficulty)).map((pad, index) => (
            <BloomSequenceTile
              key={pad.flowerKey}
              pad={pad}
              index={index}
              {...size}
              isLit={index === litPad}
              isError={index === state.errorPad}
              disabled={!takesTaps(state)}
              defaultBorderColor={tint(shade(0.22, 0.3))}
              onPress={handlePadPress}
            />
          ))}
        </PieceGrid>
        <PauseCover {...pausing} />
      </BoardCard>
      <MemoryControls
        {...pausing}
        look={{
          label: pick('Replay', 'फिर देखें'),
          left: state.replaysLeft,
          isAllowed: canReplay(state),
          onPress: replayPattern,
        }}
        restartLabel={pick('Restart', 'फिर से')}
        onRestart={() => startGame(difficulty)}
      />
      <GameResultModal
        comesUnasked
        visible
        result={result}
        onPlayAgain={() => startWithHaptic(difficulty)}
        onBackToGames={leave}
      />
    </Stage>
  );
}
