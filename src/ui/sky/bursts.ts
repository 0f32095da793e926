import type { SkyBurstOptions } from '@/ui/sky/festivalSkyEvents';
import { SKY_WINDOW, type SkyType } from '@/ui/sky/skyLayout';

export type BurstSpark = {
  /** The burst's number in the hundreds, the spark's below. */
  id: number;
  x: number;
  y: number;
  dx: number;
  dy: number;
  color: string | undefined;
  size: number;
};

const MAX_SPARKS = 100;
const LIFT = 18;
const SNOW_COLORS = ['#FFFFFF', '#FBBF24', '#BAE6FD', '#FDA4AF'];
const FESTIVE_COLORS = ['#FBBF24', '#F472B6', '#A855F7', '#38BDF8'];

/** A ring of sparks, each a little off its place so that no two bursts look alike. */
export function createBurst(burstNumber: number, type: SkyType, options?: SkyBurstOptions): BurstSpark[] {
  const count = Math.min(MAX_SPARKS, options?.count ?? 14);
  const colors = type === 'snow_skyshoot' ? SNOW_COLORS : FESTIVE_COLORS;

  return Array.from({ length: count }, (_, index) => {
    const angle = (2 * Math.PI * index) / count + (Math.random() - 0.5) * 0.25;
    const reach = (count <= 8 ? 34 : 58) + Math.random() * 75;
    return {
      id: MAX_SPARKS * burstNumber + index,
      x: options?.x ?? SKY_WINDOW.width / 2,
      y: options?.y ?? 0.22 * SKY_WINDOW.height,
      dx: Math.cos(angle) * reach,
      dy: Math.sin(angle) * reach - LIFT,
      color: colors[index % 4],
      size: 5 + 2 * (index % 4),
    };
  });
}

export function withoutBurst(sparks: BurstSpark[], burstNumber: number): BurstSpark[] {
  return sparks.filter(({ id }) => Math.floor(id / MAX_SPARKS) !== burstNumber);
}
