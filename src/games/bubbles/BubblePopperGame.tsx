import { CircleCheck, Trophy } from 'lucide-react-native';
import { startTransition, useState } from 'react';
import { Animated } from 'react-native';
import { randomBelow } from '@/base/random';
import { countOf } from '@/base/text';
import { formatClock } from '@/base/timeFormats';
import { useLanguage } from '@/i18n/LanguageProvider';
import { hexWithAlpha } from '@/theme/themes';
import { Badge } from '@/ui/display/Badge';
import { useClock, useTimer } from '@/ui/lifecycle/clock';
import { Haptics } from '@/ui/motion/haptics';
import { timeTo, useMotionValue } from '@/ui/motion/motion';
import { GAME_SCENES } from '../gameArt';
import { AMBER, SKY, useGameColors } from '../gameColors';
import { Control, ControlRow, PauseControl, PauseCover } from '../play/controls';
import { GameResultModal } from '../play/GameResultModal';
import { ChoiceRow, HeaderCard } from '../play/HeaderCard';
import { HintLine } from '../play/HintLine';
import { BoardCard, type GameProps, Stage, useWideStageWidth } from '../play/Stage';
import { useFinish } from '../play/useFinish';
import { useGameState, usePauseWhenAway } from '../play/useGameState';
import {
  BUBBLE_AFFIRMATIONS,
  BUBBLE_PACE_MODES,
  COMBO_WINDOW_MS,
  NO_POPS,
  ORBS_PER_WAVE,
  pop,
  waveOf,
} from './bubbleRules';
import { OrbField } from './OrbField';
import type { BubbleOrb } from './orbLayout';

const LEAST_SECONDS = 10;

export function BubblePopperGame({ onExitGame }: GameProps) {
  const { pick, language } = useLanguage();
  const { shade, ink } = useGameColors();
  const width = useWideStageWidth();
  const [{ score, popped, combo }, tally] = useGameState(() => NO_POPS);
  const [pace, setPace] = useState<(typeof BUBBLE_PACE_MODES)[number]>(BUBBLE_PACE_MODES[0]);
  const [isPaused, setPaused] = useState(false);
  const [plays, setPlays] = useState(0);
  const [affirmation, setAffirmation] = useState({ language, line: 0 });
  const affirmationOpacity = useMotionValue(1);
  const { finish, hasEnded, hasEndedByNow, result, hideResult, startOver, best } = useFinish('bubbles');
  const clock = useClock(!isPaused);

  usePauseWhenAway(() => setPaused(true));
  useTimer(() => tally.set({ ...tally.get(), combo: 0 }), combo > 0 ? COMBO_WINDOW_MS : null, { key: popped });

  function handlePop({ isBonus }: BubbleOrb) {
    // The orb answers at once; the figures may take a frame longer.
    startTransition(() => {
      tally.set(pop(tally.get(), isBonus));
      setAffirmation({ language, line: randomBelow(BUBBLE_AFFIRMATIONS[language].length) });
    });
    Animated.sequence([timeTo(affirmationOpacity, 0.35, 100), timeTo(affirmationOpacity, 1, 240)]).start();
  }

  function handleFinishGame() {
    if (hasEndedByNow()) return;
    const final = tally.get();
    const seconds = clock.seconds();
    Haptics.celebrate();
    setPaused(true);
    finish({
      session: {
        score: final.score,
        durationSeconds: Math.max(LEAST_SECONDS, seconds),
        secondaryStatLabel: pick('Total', 'कुल'),
        secondaryStatValue: final.popped,
        bubblesCount: final.popped,
        levelReached: waveOf(final.popped),
      },
      summary: {
        title: pick('Session Complete!', 'सत्र पूरा हुआ!'),
        subtitle: pick(
          `${countOf(final.popped, 'orb')} · Best ${final.bestCombo}× streak`,
          `${countOf(final.popped, 'बुलबुला', 'बुलबुले')} · सर्वश्रेष्ठ ${final.bestCombo}× स्ट्रीक`,
        ),
        primaryStatLabel: pick('Orbs', 'बुलबुले'),
        primaryStatValue: final.popped,
        timeTakenFormatted: formatClock(seconds),
      },
    });
  }

  function playAgain() {
    Haptics.medium();
    tally.set(NO_POPS);
    setPaused(false);
    setPlays(plays + 1);
    clock.reset();
    startOver();
  }

  function leave() {
    hideResult();
    (onExitGame ?? playAgain)();
  }

  const inWave = popped % ORBS_PER_WAVE;
  const pause = { isPaused, disabled: hasEnded, onToggle: () => setPaused(!isPaused) };
  const finishLabel = pick('Finish', 'समाप्त करें');

  return (
    <Stage width={width}>
      <HeaderCard
        icon={Trophy}
        label={pick('Score', 'स्कोर')}
        value={score}
        badge={
          combo >= 2 ? (
            <Badge variant="solid" tone={AMBER} label={`${combo}×`} />
          ) : (
            <Badge tone={ink(SKY)} label={`${pick('Wave', 'लहर')} ${waveOf(popped)}`} />
          )
        }
        best={Math.max(best, score)}
        percent={Math.round((inWave / ORBS_PER_WAVE) * 100)}
        progressText={`${inWave}/${ORBS_PER_WAVE}`}
        trackColor={hexWithAlpha(SKY, 0.16)}
      >
        <ChoiceRow
          choices={BUBBLE_PACE_MODES}
          chosen={pace}
          onChoose={(chosen) => {
            Haptics.selection();
            setPace(chosen);
          }}
        />
      </HeaderCard>
      <HintLine
        text={`“${BUBBLE_AFFIRMATIONS[language][affirmation.language === language ? affirmation.line : 0]}”`}
        opacity={affirmationOpacity}
      />
      <BoardCard
        scene={GAME_SCENES.bubbles}
        sceneLabel={pick('Pearl orb arena backdrop', 'मोती बुलबुलों की पृष्ठभूमि')}
        sceneOpacity={0.12}
        style={{ backgroundColor: shade('#FDF8FF', '#1A1426') }}
      >
        <OrbField key={plays} width={width} paceMode={pace.key} isPaused={isPaused} onPop={handlePop} />
        <PauseCover {...pause} />
      </BoardCard>
      <ControlRow>
        <PauseControl {...pause} />
        <Control
          variant="primary"
          tone={popped > 0 ? 'success' : 'accent'}
          icon={CircleCheck}
          label={popped > 0 ? `${finishLabel} (${popped})` : finishLabel}
          haptic="none"
          disabled={popped === 0 || hasEnded}
          onPress={handleFinishGame}
        />
      </ControlRow>
      <GameResultModal visible result={result} onPlayAgain={playAgain} onBackToGames={leave} />
    </Stage>
  );
}
