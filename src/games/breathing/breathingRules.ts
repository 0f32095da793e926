import type { Bilingual } from '@/base/text';

export type BreathPhase = 'inhale' | 'hold' | 'exhale';

export const PHASE_NAMES = {
  inhale: { en: 'Inhale', hi: 'सांस लें' },
  hold: { en: 'Hold', hi: 'रोकें' },
  exhale: { en: 'Exhale', hi: 'छोड़ें' },
} satisfies Record<BreathPhase, Bilingual>;

/** The phases last so many seconds. */
export type BreathingPattern = Record<BreathPhase, number> & {
  id: string;
  nameEn: string;
  nameHi: string;
  ratioText: string;
};

export const BREATHING_PATTERNS: readonly [BreathingPattern, ...BreathingPattern[]] = [
  { id: 'calm', nameEn: 'Calm', nameHi: 'शांत', inhale: 4, hold: 2, exhale: 6, ratioText: '4–2–6' },
  { id: 'relax', nameEn: 'Relax', nameHi: 'आराम', inhale: 4, hold: 4, exhale: 6, ratioText: '4–4–6' },
  { id: 'deep_calm', nameEn: 'Deep Calm', nameHi: 'गहरा सुकून', inhale: 5, hold: 5, exhale: 7, ratioText: '5–5–7' },
];

export type Breathing = {
  /** "starting" is the moment in which the result sheet slides away. */
  status: 'idle' | 'starting' | 'running' | 'paused';
  phase: BreathPhase;
  breaths: number;
};

export const IDLE: Breathing = { status: 'idle', phase: 'inhale', breaths: 0 };

const NEXT_PHASE = { inhale: 'hold', hold: 'exhale', exhale: 'inhale' } as const;
const POINTS_PER_BREATH = 15;
const LEAST_SCORE = 50;

/** Always with a fresh in-breath: the interrupted breath is dropped. */
export const run = (session: Breathing): Breathing => ({ ...session, status: 'running', phase: 'inhale' });

export const pause = (session: Breathing): Breathing =>
  session.status === 'idle' ? session : { ...session, status: 'paused' };

export const endPhase = (session: Breathing): Breathing => ({
  ...session,
  phase: NEXT_PHASE[session.phase],
  breaths: session.breaths + (session.phase === 'exhale' ? 1 : 0),
});

export const calmScore = (breaths: number) => breaths * POINTS_PER_BREATH;

export const recordedScore = (breaths: number) => Math.max(calmScore(breaths), LEAST_SCORE);
