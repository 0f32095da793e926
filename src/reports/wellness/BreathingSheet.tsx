/*
 * Guides a paced breathing exercise in a sheet. Opening it starts a clock, whose elapsed seconds
 * are mapped to the current step and the seconds left in it, and the sheet draws both. The open
 * flag drives the clock, the reset and the keep-awake hook alike, so closing the sheet ends the
 * session without a separate stop call.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { useClock, useSeconds } from '@/ui/lifecycle/clock';
import { useKeepAwake } from '@/ui/lifecycle/useKeepAwake';
import { useTone } from '@/ui/look/tones';
import { Haptics } from '@/ui/motion/haptics';
import { PlainSheet } from '@/ui/overlays/PlainSheet';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';
import { breathAt } from './breathingSteps';

type BreathingSheetProps = { isPregnant: boolean; isOpen: boolean; onClose: () => void };

/** Counts while it runs, ticks at each change of step, and starts afresh the next time. */
function usePacer(isRunning: boolean) {
  const clock = useClock(isRunning);
  const elapsedSeconds = useSeconds(clock);
  const breath = breathAt(elapsedSeconds);
  // True during the first second of a step, when its full length is still left: in a step of 4
  // seconds, at 4 and not at 3, 2 or 1. Second 0 is excluded, so opening the sheet gives no tick.
  const hasChangedStep = elapsedSeconds > 0 && breath.secondsLeft === breath.step.seconds;

  useEffect(() => {
    if (!isRunning) clock.reset();
  }, [clock, isRunning]);

  // Fires when the flag turns true, not on each second. It has to fall back to false in between,
  // so a step must last longer than one second for the next one to be felt.
  useEffect(() => {
    if (hasChangedStep) Haptics.selection();
  }, [hasChangedStep]);

  return breath;
}

/**
 * Stays usable while closed: the hooks run either way and take isOpen as their switch, which lets
 * the pacer see the closing and reset itself.
 */
export function BreathingSheet({ isPregnant, isOpen, onClose }: BreathingSheetProps) {
  const { pick, language } = useLanguage();
  const accent = useTone();
  const { step, secondsLeft } = usePacer(isOpen);
  const wakefulness = useKeepAwake(isOpen);
  const { label, guidance } = step[language];

  return (
    <PlainSheet isOpen={isOpen} onClose={onClose} className="px-5" {...wakefulness}>
      <Heading isTitle className="text-center font-extrabold">
        {isPregnant ? pick('4-7-8 Relaxation', 'सुकून श्वास गाइड') : pick('4-7-8 Cramp Relaxation', 'क्रैम्प राहत श्वास गाइड')}
      </Heading>
      <View className="grow items-center justify-center gap-5 pb-3 pt-6">
        <View
          accessible
          className="h-48 w-48 items-center justify-center rounded-full border-[6px]"
          style={{ borderColor: accent.strong, backgroundColor: accent.soft }}
        >
          <Label className="font-extrabold uppercase tracking-widest" style={{ color: accent.text }}>
            {label}
          </Label>
          <Label className="text-[56px] font-extrabold leading-[68px]">{`${secondsLeft}s`}</Label>
        </View>
        {/* Spoken at each step, unlike the seconds. Two lines high, so that the sheet stands still. */}
        <Text accessibilityLiveRegion="polite" className="min-h-[60px] text-center text-[15px] leading-6">
          {guidance}
        </Text>
      </View>
      <Button label={pick('Finish Session', 'समाप्त करें')} size="lg" className="w-full" onPress={onClose} />
    </PlainSheet>
  );
}
