// What one tap on the home does to a day's record.
import { roundToTenth } from '@/base/rounding';
import { SUPPLEMENT_ENTRY } from '@/storage/supplement';
import type { DailyLog } from '@/storage/types';
import { GLASS_ML, steppedWater, waterAmountMl, withWater } from '@/storage/water';

export const addGlass = (day: DailyLog): DailyLog => withWater(day, steppedWater(waterAmountMl(day), GLASS_ML));

export const resetWater = (day: DailyLog): DailyLog => withWater(day, 0);

/** An hour more; from ten hours on it comes round to six. */
export function stepSleep(day: DailyLog): DailyLog {
  const hours = day.sleepHours ?? 0;
  return { ...day, sleepHours: hours >= 10 ? 6 : roundToTenth(hours + 1) };
}

export const hasSupplement = (day: DailyLog): boolean => day.physicalSymptoms?.includes(SUPPLEMENT_ENTRY) ?? false;

export function toggleSupplement(day: DailyLog): DailyLog {
  const others = day.physicalSymptoms?.filter((entry) => entry !== SUPPLEMENT_ENTRY) ?? [];
  return { ...day, physicalSymptoms: hasSupplement(day) ? others : [...others, SUPPLEMENT_ENTRY] };
}
