import type { Bilingual } from '@/base/text';
import type { CyclePhase, CyclePrediction } from '@/prediction/types';
import type { ReceivedPayload } from './payload';

export const PHASE_NAMES: Record<CyclePhase, Bilingual> = {
  menstrual: { en: 'Menstrual Phase', hi: 'मासिक धर्म चरण' },
  follicular: { en: 'Follicular Phase', hi: 'फॉलिक्युलर चरण' },
  ovulatory: { en: 'Ovulatory Phase', hi: 'ओव्यूलेशन चरण' },
  luteal: { en: 'Luteal Phase', hi: 'ल्यूटियल चरण' },
  pms: { en: 'PMS Window', hi: 'पीएमएस विंडो' },
};

type Position = Pick<
  CyclePrediction,
  | 'isPeriodActive'
  | 'isLate'
  | 'currentCycleDay'
  | 'calculatedAvgPeriodLength'
  | 'ovulationDate'
  | 'fertileWindowStart'
  | 'fertileWindowEnd'
  | 'pmsWindowStart'
  | 'pmsWindowEnd'
>;

function phaseFromTitle({ cyclePhase, isPeriodActive, isFertile }: ReceivedPayload): CyclePhase | undefined {
  const title = String(cyclePhase ?? '').toLowerCase();
  if (/menst|period|मासिक/.test(title) || isPeriodActive) return 'menstrual';
  if (/ovul|fertile|ओव्य/.test(title) || isFertile) return 'ovulatory';
  if (/pms|ल्यूट|luteal/.test(title)) return 'luteal';
  return /foll|कूप/.test(title) ? 'follicular' : undefined;
}

function phaseFromNumbers(payload: ReceivedPayload): CyclePhase {
  const day = payload.currentCycleDay ?? 1;
  const cycleLength = payload.avgCycleLength ?? 28;
  if (day <= (payload.avgPeriodLength ?? 5)) return 'menstrual';
  if (day < Math.max(10, cycleLength - 16)) return 'follicular';
  if (day <= Math.max(15, cycleLength - 11)) return 'ovulatory';
  return day >= cycleLength - 5 ? 'pms' : 'luteal';
}

/** The phase by the calendar; what the payload says counts only on days that no window covers. */
export function phaseOn(today: Date, cycle: Position, payload: ReceivedPayload): CyclePhase {
  if (cycle.isPeriodActive || cycle.currentCycleDay <= cycle.calculatedAvgPeriodLength) return 'menstrual';
  if (cycle.isLate) return 'pms';
  if (cycle.fertileWindowStart <= today && today <= cycle.fertileWindowEnd) return 'ovulatory';
  if (cycle.pmsWindowStart <= today && today <= cycle.pmsWindowEnd) return 'pms';
  if (cycle.ovulationDate < today && today < cycle.pmsWindowStart) return 'luteal';
  // Sent during a period that has ended since.
  if (payload.phaseKey === 'menstrual' && today < cycle.fertileWindowStart) return 'follicular';
  return payload.phaseKey || phaseFromTitle(payload) || phaseFromNumbers(payload);
}
