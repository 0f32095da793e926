import { createListeners } from '@/base/listeners';
import { SKY_WINDOW } from '@/ui/sky/skyLayout';

/** The centre of a burst in window points, and the number of its sparks (at most 100). */
export type SkyBurstOptions = { x?: number; y?: number; count?: number };

const listeners = createListeners<[options?: SkyBurstOptions]>();

function burstAt(shareOfWidth: number, shareOfHeight: number, count: number): void {
  FestivalSkyEvents.triggerBurst({ x: shareOfWidth * SKY_WINDOW.width, y: shareOfHeight * SKY_WINDOW.height, count });
}

/** Lets any component ask the sky for sparks. While the sky is off, nothing happens. */
export const FestivalSkyEvents = {
  triggerBurst(options?: SkyBurstOptions): void {
    listeners.notify(options);
  },

  triggerCelebration(): void {
    burstAt(0.25, 0.18, 16);
    setTimeout(() => burstAt(0.75, 0.22, 16), 180);
    setTimeout(() => burstAt(0.5, 0.14, 20), 360);
  },

  subscribe: listeners.subscribe,
};
