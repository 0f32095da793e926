import { type Ref, useImperativeHandle, useState } from 'react';
import { Animated, Easing, Platform, Pressable, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { glyph } from '@/ui/display/glyphs';
import { Icon } from '@/ui/display/Icon';
import { useTimer } from '@/ui/lifecycle/clock';
import { BurstMotion } from '@/ui/motion/BurstMotion';
import { EndlessMotion } from '@/ui/motion/EndlessMotion';
import { Haptics } from '@/ui/motion/haptics';
import { OWN_LAYER, springTo, timeTo, useMotionValue } from '@/ui/motion/motion';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';
import { INTERACTIVE_GAME_ASSETS } from '../gameArt';
import { AMBER } from '../gameColors';
import { disc, Picture } from '../play/Stage';
import { useGameState } from '../play/useGameState';
import type { BubblePaceMode } from './bubbleRules';
import type { BubbleOrb } from './orbLayout';

// biome-ignore format: a list of points reads best on one line
export const POP_PARTICLE_OFFSETS = [[-22, -12], [0, -24], [22, -12], [-20, 14], [0, 24], [20, 14]] as const;

const BURST_MS = 240;
// biome-ignore format: a list of points reads best on one line
const DOT_FLIGHT = { durationMs: BURST_MS, curve: 'quad', opacity: [[0, 0], [0.25, 0.95], [1, 0]], scale: [[0, 1], [1, 0.35]] } as const;
const RE_FORM_DELAY_MS = 1200;
const DOT = 6;
const EASE_OUT = { easing: Easing.out(Easing.quad) };

export type OrbHandle = { pop: () => void };

type BubbleItemProps = {
  bubble: BubbleOrb;
  isPaused: boolean;
  paceMode: BubblePaceMode;
  onPop: (orb: BubbleOrb) => void;
  ref?: Ref<OrbHandle>;
};

export function FloatingBubbleItem({ bubble, isPaused, paceMode, onPop, ref }: BubbleItemProps) {
  const { pick } = useLanguage();
  const isCalm = useReducedMotion();
  const [isPopped, popped] = useGameState(() => false);
  const scale = useMotionValue(1);
  const opacity = useMotionValue(1);
  const [pops, setPops] = useState(0);
  const { size, isBonus } = bubble;
  const rim = isBonus ? AMBER : bubble.colorScheme.border;
  const [reach, wayMs] = paceMode === 'slow' ? [5, 2100] : [6, 1450];

  function handlePress() {
    if (isPaused || popped.get()) return;
    popped.set(true);
    Haptics.light();
    onPop(bubble);
    timeTo(opacity, 0, 140).start();
    if (isCalm) return;
    timeTo(scale, 1.36, 130, EASE_OUT).start();
    setPops(pops + 1);
  }

  function reForm() {
    popped.set(false);
    scale.setValue(isCalm ? 1 : 0.3);
    springTo(scale, 1, { friction: 6, tension: 48 }).start();
    timeTo(opacity, 1, 260).start();
  }

  useTimer(reForm, isPopped ? BURST_MS + RE_FORM_DELAY_MS : null);
  useImperativeHandle(ref, () => ({ pop: handlePress }));

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={isBonus ? pick('Bonus crystal orb', 'बोनस क्रिस्टल बुलबुला') : pick('Pearl orb', 'मोती बुलबुला')}
      disabled={isPopped || isPaused}
      className="absolute web:touch-none"
      style={{ left: bubble.leftPx, top: bubble.topPx, width: size, height: size }}
      // A finger pops it on landing; the press is for keys and screen readers.
      onPointerDown={Platform.OS === 'web' ? handlePress : undefined}
      onPress={handlePress}
    >
      <EndlessMotion
        swings
        translateY={[reach, -reach]}
        durationMs={wayMs}
        waitMs={bubble.floatDelayMs}
        isHeld={isPaused}
      >
        <Animated.View style={[OWN_LAYER, { opacity, transform: [{ scale }] }]}>
          <OrbFace bubble={bubble} rim={rim} />
        </Animated.View>
      </EndlessMotion>
      <Burst cue={pops} color={rim} middle={Math.round(size / 2)} />
    </Pressable>
  );
}

function OrbFace({ bubble, rim }: { bubble: BubbleOrb; rim: string }) {
  const { pick } = useLanguage();
  const { size, isBonus, artSource } = bubble;
  const shell = { borderWidth: isBonus ? 2 : 1.5, borderColor: rim, backgroundColor: bubble.colorScheme.tintBg };
  const emblem = {
    borderWidth: isBonus ? 1.5 : 1,
    borderColor: isBonus ? AMBER : 'rgba(255, 255, 255, 0.9)',
    backgroundColor: 'rgba(255, 255, 255, 0.84)',
  };
  return (
    <View
      className="items-center justify-center"
      style={[disc(size), shell, { boxShadow: '0 2px 5px rgba(0, 0, 0, 0.14)' }]}
    >
      <Picture source={INTERACTIVE_GAME_ASSETS.bubble} accessibilityLabel={pick('Pearl orb', 'मोती बुलबुला')} />
      <View className="items-center justify-center" style={[disc(Math.round(size * 0.56)), emblem]}>
        {artSource ? (
          <Picture source={artSource} accessibilityLabel={pick('Crystal emblem', 'क्रिस्टल प्रतीक')} />
        ) : (
          <Icon icon={glyph(bubble.iconName)} size={Math.round(size * 0.34)} color={bubble.iconColor} />
        )}
      </View>
    </View>
  );
}

function Burst({ cue, color, middle }: { cue: number; color: string; middle: number }) {
  const corner = middle - DOT / 2;
  const dot = { ...disc(DOT), position: 'absolute', left: corner, top: corner, backgroundColor: color } as const;
  return POP_PARTICLE_OFFSETS.map((to) => (
    <BurstMotion key={to.join()} {...DOT_FLIGHT} cue={cue} to={to} style={dot} />
  ));
}
