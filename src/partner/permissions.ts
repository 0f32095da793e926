// The server imports this file too.

import { isRecord } from '@/base/guards';
import { textOf } from '@/base/text';
import { phaseTitle } from '@/prediction/phases';
import type { PartnerPermissions } from '@/storage/types';
import { phaseTip, remarkIn, withoutSymptomRemark } from './careTip';
import type { PartnerCyclePayload, ReceivedPayload, SharedCycleForecast } from './payload';

/** A link's switches as they arrive: any of them may be missing, or all. */
export type LinkPermissions = Partial<PartnerPermissions> | null | undefined;

export const isShared = (permissions: LinkPermissions, name: keyof PartnerPermissions): boolean =>
  permissions?.[name] !== false;

/** A switch that is on, or a state that she is in. */
type Condition = keyof PartnerPermissions | 'hasCycle' | 'isPregnant' | 'isNotPregnant';

const NEXT_PERIOD: Condition[] = ['hasCycle', 'share_next_period'];
const FERTILITY: Condition[] = ['hasCycle', 'share_fertility'];
const PERIODS: Condition[] = ['hasCycle', 'share_cycle_phase'];
const PREGNANCY: Condition[] = ['isPregnant', 'share_pregnancy'];
const PHASE = [...PERIODS, ...FERTILITY];
/** Told from the next period's date together with the length or the phases of her cycle. */
const AROUND_NEXT_PERIOD = [...NEXT_PERIOD, ...PERIODS];

/** What must hold for a field to go out. A new field doesn't compile until it has a row. */
const FIELD_NEEDS: Record<Exclude<keyof PartnerCyclePayload, 'partnerTip'>, Condition[]> = {
  cyclePhase: PHASE,
  phaseKey: PHASE,
  currentCycleDay: PERIODS,
  avgCycleLength: NEXT_PERIOD,
  avgPeriodLength: PERIODS,
  isPeriodActive: PERIODS,
  lastPeriodStartDate: PERIODS,
  lastPeriodEndDate: PERIODS,
  nextPeriodDate: NEXT_PERIOD,
  expectedNextPeriodEndDate: AROUND_NEXT_PERIOD,
  daysUntilPeriod: NEXT_PERIOD,
  isLate: NEXT_PERIOD,
  daysLate: NEXT_PERIOD,
  isFertile: FERTILITY,
  ovulationDate: FERTILITY,
  fertilityWindow: FERTILITY,
  pmsWindowStart: AROUND_NEXT_PERIOD,
  pmsWindowEnd: AROUND_NEXT_PERIOD,
  predictedWindowStart: NEXT_PERIOD,
  predictedWindowEnd: NEXT_PERIOD,
  futureCycles: NEXT_PERIOD,
  // Goes out empty too: that is how his phone knows that there is no cycle.
  recentPeriodLogs: ['isNotPregnant', 'share_cycle_phase'],
  // Hidden when false as well, or its going missing would be the news.
  pregnancyMode: ['share_pregnancy'],
  currentTrimester: PREGNANCY,
  gestationWeek: PREGNANCY,
  dueDate: PREGNANCY,
  trackerName: [],
  moodToday: ['share_moods'],
  symptomsToday: ['share_symptoms'],
  lastUpdated: [],
};

const FORECAST_NEEDS: Record<keyof SharedCycleForecast, Condition[]> = {
  cycleIndex: [],
  expectedStartDate: [],
  expectedEndDate: PERIODS,
  ovulationDate: FERTILITY,
  fertileWindowStart: FERTILITY,
  fertileWindowEnd: FERTILITY,
  pmsWindowStart: PERIODS,
  monthName: [],
};

/** Without a period to count from her phone counts from today, so that every date and the phase are made up. */
export const lacksCycle = ({ pregnancyMode, recentPeriodLogs }: ReceivedPayload): boolean =>
  !pregnancyMode && Array.isArray(recentPeriodLogs) && recentPeriodLogs.length === 0;

/** The days before a period, the expected day and the late ones all read like the days before them. */
function withoutSignsOfNextPeriod(payload: ReceivedPayload): ReceivedPayload {
  const { phaseKey, cyclePhase, partnerTip } = payload;
  if (payload.pregnancyMode || phaseKey !== 'pms') return payload;
  const language = /[\u0900-\u097F]/.test(textOf(cyclePhase)) ? 'hi' : 'en';
  const tip = partnerTip && { partnerTip: phaseTip('luteal', language) + (remarkIn(partnerTip)?.text ?? '') };
  return { ...payload, phaseKey: 'luteal', cyclePhase: phaseTitle('luteal', language), ...tip };
}

/** The payload as a partner with these switches may have it. Filtered again, it stays the same. */
export function filterPayload(whole: ReceivedPayload, permissions: LinkPermissions): ReceivedPayload {
  const isPregnant = Boolean(whole.pregnancyMode);
  const holding = {
    ...permissions,
    isPregnant,
    isNotPregnant: !isPregnant,
    hasCycle: !isPregnant && !lacksCycle(whole),
  };

  function keepAllowed<Fields extends object>(fields: Fields, needs: Record<string, Condition[]>): Fields {
    const hidden = Object.keys(needs).filter((name) => needs[name]?.some((need) => holding[need] === false));
    return Object.fromEntries(Object.entries(fields).filter(([name]) => !hidden.includes(name))) as Fields;
  }

  const payload = keepAllowed(isShared(permissions, 'share_next_period') ? whole : withoutSignsOfNextPeriod(whole), {
    ...FIELD_NEEDS,
    partnerTip: ['share_moods', ...(isPregnant ? PREGNANCY : PHASE)],
  });
  if (Array.isArray(payload.futureCycles)) {
    payload.futureCycles = payload.futureCycles.filter(isRecord).map((cycle) => keepAllowed(cycle, FORECAST_NEEDS));
  }
  if (payload.partnerTip && !isShared(permissions, 'share_symptoms')) {
    payload.partnerTip = withoutSymptomRemark(payload.partnerTip, payload.moodToday);
  }
  return payload;
}
