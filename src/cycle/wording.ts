import type { Bilingual } from '@/base/text';

/** Stands where nothing was measured, or where there is no cycle to count. */
export const NO_FIGURE = '—';

export const PREGNANCY: Bilingual = { en: 'Pregnancy', hi: 'गर्भावस्था' };
