import { type DateKey, daysBetween } from '@/base/dates';
import type { CyclePhase } from '@/prediction/types';
import { safeParseDate } from './safeParseDate';

export type SharedCycleForecast = {
  cycleIndex: number;
  expectedStartDate: DateKey;
  expectedEndDate: DateKey;
  ovulationDate: DateKey;
  fertileWindowStart: DateKey;
  fertileWindowEnd: DateKey;
  pmsWindowStart?: DateKey;
  monthName: string;
};

/** All that a partner ever learns of the tracker's cycle. Its texts are in the language it was built in. */
export type PartnerCyclePayload = {
  cyclePhase: string;
  phaseKey: CyclePhase;
  currentCycleDay: number;
  avgCycleLength: number;
  avgPeriodLength: number;
  isPeriodActive: boolean;
  lastPeriodStartDate?: DateKey;
  /** Estimated from the average length, not the logged end. */
  lastPeriodEndDate?: DateKey;
  nextPeriodDate: DateKey;
  expectedNextPeriodEndDate?: DateKey;
  daysUntilPeriod: number;
  isLate: boolean;
  daysLate: number;
  isFertile: boolean;
  ovulationDate: DateKey;
  fertilityWindow: { start: DateKey; end: DateKey };
  pmsWindowStart?: DateKey;
  pmsWindowEnd?: DateKey;
  predictedWindowStart?: DateKey;
  predictedWindowEnd?: DateKey;
  futureCycles: SharedCycleForecast[];
  recentPeriodLogs: { startDate: DateKey; endDate?: DateKey }[];
  pregnancyMode: boolean;
  currentTrimester: 1 | 2 | 3 | null;
  gestationWeek: number | null;
  dueDate: string | null;
  trackerName?: string;
  moodToday?: string;
  symptomsToday?: string[];
  partnerTip: string;
  lastUpdated: string;
};

/** A payload as its readers take it: another version of the app may have left out any field. */
export type ReceivedPayload = Partial<Omit<PartnerCyclePayload, 'futureCycles'>> & {
  futureCycles?: Partial<SharedCycleForecast>[];
};

/** Her summary holds for the day on which she has sent it; for a later one it is counted on. */
export function isSentOn(day: Date, { lastUpdated }: ReceivedPayload): boolean {
  const sentOn = safeParseDate(lastUpdated);
  return sentOn !== null && daysBetween(sentOn, day) === 0;
}

/** Tells this phone whether there is anything new to push. The server's `payload_hash` is another value. */
export function selfSyncHash(payload: ReceivedPayload): string {
  const text = JSON.stringify({ ...payload, lastUpdated: undefined });
  let hash = 0;
  for (let index = 0; index < text.length; index++) hash = (hash * 31 + text.charCodeAt(index)) | 0;
  return String(hash);
}
