import { Check, Pause, Play, RotateCcw, Wind } from 'lucide-react-native';
import { useState, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { ignoreFailure } from '@/base/failures';
import { countOf } from '@/base/text';
import { formatClock } from '@/base/timeFormats';
import { useLanguage } from '@/i18n/LanguageProvider';
import { petCompanionService } from '@/pet/petCompanionService';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { MiravelIconButton } from '@/ui/controls/MiravelIconButton';
import { Badge } from '@/ui/display/Badge';
import { type Clock, useClock, useSeconds, useTimer } from '@/ui/lifecycle/clock';
import { useKeepAwake } from '@/ui/lifecycle/useKeepAwake';
import { useTone } from '@/ui/look/tones';
import { Haptics } from '@/ui/motion/haptics';
import { Label } from '@/ui/text/Label';
import { ControlRow } from '../play/controls';
import { Figure, Figures } from '../play/Figures';
import { GameResultModal } from '../play/GameResultModal';
import { Stage, useColumnWidth } from '../play/Stage';
import { useFinish } from '../play/useFinish';
import { useGameState, usePauseWhenAway } from '../play/useGameState';
import { BREATHING_PATTERNS, calmScore, endPhase, IDLE, pause, recordedScore, run } from './breathingRules';
import { LotusCard } from './LotusCard';
import { PatternRow, PhaseStrip } from './PatternRows';

const PLAY_AGAIN_DELAY_MS = 300;

export function BreathingGardenGame() {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const accent = useTone();
  const success = useTone('success');
  const [pattern, setPattern] = useState(BREATHING_PATTERNS[0]);
  const [{ status, phase, breaths }, session] = useGameState(() => IDLE);
  const { finish, hasEnded, hasEndedByNow, result, startOver } = useFinish('breathing');
  const isRunning = status === 'running';
  const clock = useClock(isRunning);
  const hasBegun = useSyncExternalStore(clock.subscribe, () => clock.seconds() > 0);
  const touches = useKeepAwake(isRunning);

  const handlePause = () => session.set(pause(session.get()));
  const handleStart = () => {
    if (!hasEndedByNow()) session.set(run(session.get()));
  };
  const handleStartPause = isRunning ? handlePause : handleStart;

  usePauseWhenAway(handlePause);
  useTimer(handleStart, status === 'starting' ? PLAY_AGAIN_DELAY_MS : null);
  useTimer(() => session.set(endPhase(session.get())), isRunning ? pattern[phase] * 1000 : null, {
    key: `${pattern.id}:${phase}`,
  });

  function handleRestart() {
    session.set(IDLE);
    clock.reset();
    startOver();
  }

  function handlePlayAgain() {
    handleRestart();
    session.set({ ...IDLE, status: 'starting' });
  }

  function handleCompleteSession() {
    if (hasEndedByNow()) return;
    handlePause();
    // Without a breath there is nothing to praise or to record.
    if (breaths === 0) return;
    const seconds = clock.seconds();
    Haptics.success();
    finish({
      session: {
        score: recordedScore(breaths),
        durationSeconds: seconds,
        secondaryStatLabel: pick('Breaths', 'सांसें'),
        secondaryStatValue: breaths,
        breathsCount: breaths,
      },
      summary: {
        title: pick('Breathing Session Complete!', 'ब्रीदिंग सत्र पूरा हुआ!'),
        subtitle: pick(
          'Beautiful work. Your breathing session is complete and tension is released.',
          'बहुत सुंदर। आपका सत्र पूरा हुआ और तनाव हल्का हो गया।',
        ),
        primaryStatLabel: pick('Total Breaths', 'कुल सांसें'),
        primaryStatValue: pick(countOf(breaths, 'breath'), countOf(breaths, 'सांस', 'सांसें')),
        timeTakenFormatted: formatClock(seconds),
      },
      onRecorded() {
        petCompanionService.recordWellnessActivity('breathing', { durationSeconds: seconds }).catch(ignoreFailure);
      },
    });
  }

  const startLabel = hasBegun ? pick('Resume Session', 'सत्र जारी रखें') : pick('Start Session', 'सत्र शुरू करें');

  return (
    <Stage width={useColumnWidth()} {...touches}>
      <View className="flex-row items-center gap-2">
        <Badge icon={Wind} label={pick(pattern.nameEn, pattern.nameHi)} />
        <Label className="text-[13px] font-bold" style={{ color: colors.textSecondary }}>
          {pattern.ratioText}
        </Label>
      </View>
      <LotusCard pattern={pattern} phase={phase} status={status} onBegin={handleStart} />
      <PhaseStrip pattern={pattern} phase={phase} />
      <Figures>
        <SessionTime clock={clock} />
        <Figure label={pick('Breaths', 'सांसें')} value={breaths} color={accent.text} />
        <Figure label={pick('Calm Score', 'सुकून स्कोर')} value={calmScore(breaths)} color={success.text} />
      </Figures>
      <PatternRow chosen={pattern} onChoose={setPattern} />
      <ControlRow>
        <Button
          size="lg"
          className="flex-1 px-2"
          icon={isRunning ? Pause : Play}
          label={isRunning ? pick('Pause Session', 'सत्र रोकें') : startLabel}
          disabled={hasEnded}
          onPress={() => handleStartPause()}
        />
        {hasBegun && (
          <>
            <MiravelIconButton
              variant="outline"
              size={48}
              icon={RotateCcw}
              accessibilityLabel={pick('Reset', 'रीसेट करें')}
              onPress={handleRestart}
            />
            <MiravelIconButton
              variant="outline"
              size={48}
              icon={<Check size={22} color={success.strong} strokeWidth={2.5} />}
              accessibilityLabel={pick('Complete Session', 'सत्र पूरा करें')}
              haptic="none"
              disabled={hasEnded}
              style={{ backgroundColor: success.soft, borderColor: success.border }}
              onPress={handleCompleteSession}
            />
          </>
        )}
      </ControlRow>
      <Label className="text-center text-xs leading-[18px]" style={{ color: colors.textSecondary }}>
        {pick('Breathe with the flower and feel more calm.', 'फूल के साथ सांस लें और सुकून महसूस करें।')}
      </Label>
      <GameResultModal visible result={result} onPlayAgain={handlePlayAgain} onBackToGames={handleRestart} />
    </Stage>
  );
}

function SessionTime({ clock }: { clock: Clock }) {
  const { pick } = useLanguage();
  return <Figure label={pick('Session', 'सत्र')} value={formatClock(useSeconds(clock))} />;
}
