import { Dimensions } from 'react-native';
import type { FestivalAnimationType } from '@/theme/festivals';

/** The window as it was at the start, so that the keyboard or a rotation doesn't reshuffle the sky. */
export const SKY_WINDOW = Dimensions.get('window');

const PARTICLE_COUNT = 28;
const MIN_FIRST_FALL_MS = 1200;

/** The kinds of sky that draw something. */
export type SkyType = Exclude<FestivalAnimationType, 'none'>;

const PARTICLE_COLORS: Record<SkyType, string[]> = {
  snow_skyshoot: ['rgba(255,255,255,0.92)', 'rgba(224,242,254,0.88)', 'rgba(251,191,36,0.68)'],
  fireworks: ['rgba(251,191,36,0.8)', 'rgba(244,114,182,0.8)', 'rgba(168,85,247,0.75)'],
  petals: ['rgba(244,114,182,0.7)', 'rgba(251,191,36,0.6)', 'rgba(255,255,255,0.8)'],
};

export type SkyParticleConfig = {
  id: number;
  isCrystal: boolean;
  startX: number;
  /** The share of the fall already done at the start, so that the sky is never empty. */
  startOffsetY: number;
  size: number;
  /** Milliseconds for one whole fall. */
  duration: number;
  drift: number;
  opacity: number;
  color: string | undefined;
};

export function layOutParticles(type: SkyType): SkyParticleConfig[] {
  return Array.from({ length: PARTICLE_COUNT }, (_, id) => {
    const isCrystal = type === 'snow_skyshoot' && id % 3 === 0;
    return {
      id,
      isCrystal,
      startX: (47 * id + 15) % Math.max(300, Math.floor(SKY_WINDOW.width - 24)),
      startOffsetY: (id % 7) * 0.14,
      size: isCrystal ? 13 : 5 + 2 * (id % 4),
      duration: 6000 + 1400 * (id % 5),
      drift: 16 + 8 * (id % 3),
      opacity: isCrystal ? 0.85 : 0.7 + 0.08 * (id % 3),
      color: PARTICLE_COLORS[type][id % 3],
    };
  });
}

export function firstFallMs({ duration, startOffsetY }: Pick<SkyParticleConfig, 'duration' | 'startOffsetY'>): number {
  return Math.max(MIN_FIRST_FALL_MS, Math.round(duration * (1 - startOffsetY)));
}
