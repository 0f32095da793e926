import type { Bilingual } from '@/base/text';
import { useLogPalette } from '@/cycle/useLogPalette';
import type { DayPhase } from '@/prediction/trackedCycle';

const FERTILE_COLOR = '#F59E0B';

export const PHASE_LABELS: Record<DayPhase, Bilingual> = {
  unknown: { en: 'Daily Log', hi: 'दैनिक लॉग' },
  'period-logged': { en: 'Menstrual', hi: 'मासिक धर्म' },
  'period-predicted': { en: 'Predicted Period', hi: 'अनुमानित पीरियड' },
  normal: { en: 'Follicular', hi: 'फॉलिक्युलर' },
  fertile: { en: 'Fertile', hi: 'उर्वर समय' },
  ovulation: { en: 'Ovulation', hi: 'ओव्यूलेशन' },
  luteal: { en: 'Luteal Phase', hi: 'ल्यूटियल चरण' },
  pms: { en: 'Luteal · PMS', hi: 'ल्यूटियल (पीएमएस)' },
};

/** The days that the week strip marks, in the order of its legend. */
export const DAY_MARKS = [
  { phase: 'period-logged', isHollow: false, en: 'Period', hi: 'पीरियड' },
  { phase: 'period-predicted', isHollow: true, en: 'Predicted', hi: 'अनुमानित' },
  { phase: 'fertile', isHollow: false, en: 'Fertile', hi: 'उर्वर' },
  { phase: 'ovulation', isHollow: true, en: 'Ovulation', hi: 'ओव्यूलेशन' },
  { phase: 'pms', isHollow: false, en: 'PMS', hi: 'पीएमएस' },
] as const;

export function usePhaseColors() {
  const { period, ovulation, pms } = useLogPalette();
  return {
    'period-logged': period.stroke,
    'period-predicted': period.stroke,
    fertile: FERTILE_COLOR,
    ovulation: ovulation.stroke,
    luteal: pms.stroke,
    pms: pms.stroke,
  };
}
