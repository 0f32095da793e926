import { clamp } from '@/base/rounding';
import type { DailyLog } from './types';

export const GLASS_ML = 250;
export const WATER_GOAL_ML = 2000;
/** The most that the screens let a day hold. */
export const MAX_WATER_ML = 4000;

type Water = Pick<DailyLog, 'waterMl' | 'waterGlasses'>;

/** A day's water in millilitres; older records hold only glasses. */
export function waterAmountMl(day?: Water | null): number {
  return day?.waterMl ?? (day?.waterGlasses ?? 0) * GLASS_ML;
}

export function glassesOf(waterMl: number): number {
  return Math.round(waterMl / GLASS_ML);
}

/** The widgets know no limit, and a step must not cut off what they have added beyond it. */
export function steppedWater(waterMl: number, stepMl: number): number {
  return clamp(waterMl + stepMl, 0, Math.max(MAX_WATER_ML, waterMl));
}

/** The day with this amount, in both of the fields that hold it. */
export function withWater(day: DailyLog, waterMl: number): DailyLog {
  return { ...day, waterMl, waterGlasses: glassesOf(waterMl) };
}

/** "1.25L", "1.5L", "2.0L". */
export function formatLitres(waterMl: number): string {
  return `${(waterMl / 1000).toFixed(2).replace(/0$/, '')}L`;
}
