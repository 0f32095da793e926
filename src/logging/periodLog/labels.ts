import type { Bilingual } from '@/base/text';
import type { FlowLevel } from '@/storage/types';
import type { DateTarget } from './entry';

export const DATE_TITLES: Record<DateTarget, Bilingual> = {
  start: { en: 'Start Date', hi: 'प्रारंभ तिथि' },
  end: { en: 'End Date', hi: 'समाप्ति तिथि' },
  day: { en: 'Select Date', hi: 'तिथि चुनें' },
};

/** `drops` is how many drops picture the flow; spotting has an empty one. */
export const FLOWS: (Bilingual & { value: FlowLevel; drops: number })[] = [
  { value: 'spotting', drops: 0, en: 'Spotting', hi: 'हल्का धब्बा' },
  { value: 'light', drops: 1, en: 'Light', hi: 'कम' },
  { value: 'medium', drops: 2, en: 'Medium', hi: 'मध्यम' },
  { value: 'heavy', drops: 3, en: 'Heavy', hi: 'अधिक' },
  { value: 'very_heavy', drops: 4, en: 'Very Heavy', hi: 'बहुत अधिक' },
];
