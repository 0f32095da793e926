// Every `Date` here is a local calendar day, held as its midnight. Lengths are in days.

export type CyclePhase = 'menstrual' | 'follicular' | 'ovulatory' | 'luteal' | 'pms';
export type LateSeverity = 'none' | 'mild' | 'moderate' | 'high' | 'extended_cycle';
export type ConfidenceTier = 'insufficient' | 'limited' | 'moderate' | 'high';
export type CycleRegularity = 'regular' | 'slightly-variable' | 'irregular';

/** In the order in which they take precedence. */
export type DayStatus = 'period-logged' | 'period-predicted' | 'ovulation' | 'fertile' | 'pms' | 'normal';

export type GapNormalization = {
  rawGap: number;
  effectiveGap: number;
  /** How many periods are taken to have gone unlogged inside the gap. */
  missedLogCount: number;
  isMissedLogInferred: boolean;
};

export type AvgBreakdown = {
  rawMeanGap: number;
  recencyWeightedGap: number;
  trimmedMeanGap: number;
  userBaselineSetting: number;
  finalEnsembleAvg: number;
  avgPeriodDuration: number;
};

export type DelayRecommendation = {
  /** Graded for the advice, by other thresholds than the prediction's `lateSeverity`. */
  severity: LateSeverity;
  title: string;
  subtitle: string;
  actionableTips: string[];
  medicalAdvisory: string;
};

export type PartnerCareGuide = {
  summary: string;
  summaryHi: string;
  quickActions: string[];
  quickActionsHi: string[];
  avoidNote: string;
  avoidNoteHi: string;
};

export type FutureCycleForecast = {
  /** 1 for the next cycle. */
  cycleIndex: number;
  expectedStartDate: Date;
  expectedEndDate: Date;
  ovulationDate: Date;
  fertileWindowStart: Date;
  fertileWindowEnd: Date;
  pmsWindowStart: Date;
  confidenceWindowStart: Date;
  confidenceWindowEnd: Date;
  /** "May 2024", in both languages. */
  monthName: string;
};

export type CyclePrediction = {
  currentCycleDay: number;
  currentPhase: CyclePhase;
  phaseDisplayName: string;
  phaseDescription: string;
  /** Stays in the past while the period is late. */
  nextPeriodDate: Date;
  expectedNextPeriodEndDate: Date;
  daysUntilNextPeriod: number;
  /** Null without a period to count from. Cycle day, phase and dates are then stand-ins, never to be shown. */
  lastPeriodStartDate: Date | null;
  ovulationDate: Date;
  fertileWindowStart: Date;
  fertileWindowEnd: Date;
  pmsWindowStart: Date;
  pmsWindowEnd: Date;
  isPeriodActive: boolean;
  calculatedAvgCycleLength: number;
  calculatedAvgPeriodLength: number;
  isLate: boolean;
  daysLate: number;
  lateSeverity: LateSeverity;
  delayRecommendation: DelayRecommendation | null;
  cycleRegularity: CycleRegularity;
  cycleLengthStdDev: number;
  pcosAlertFlag: boolean;
  filteredOutlierCount: number;
  isMissedLogDetected: boolean;
  inferredMissedLogCount: number;
  /** The real length of the latest gap that was taken for a missed log. */
  rawObservedGap: number | null;
  predictedWindowStart: Date;
  predictedWindowEnd: Date;
  predictedWindowFormatted: string;
  predictionRangeDays: number;
  confidenceTier: ConfidenceTier;
  confidenceLabel: string;
  confidenceBadgeText: string;
  confidenceExplanation: string;
  /** Always English, whatever language the other texts are in. */
  intelligentSuggestion: string;
  intelligentSuggestionHi: string;
  /** The spread as a percentage of the cycle length. */
  cycleVariabilityCoeff: number;
  isPolymenorrheic: boolean;
  isOligomenorrheic: boolean;
  healthInsights: string[];
  futureCycles: FutureCycleForecast[];
  avgBreakdown: AvgBreakdown;
  knnMatchConfidence: number;
  mlModelType: string;
  /** This and the guide are missing from a prediction rebuilt on the partner's phone. */
  lutealPhaseLength?: number;
  partnerCareGuide?: PartnerCareGuide;
};
