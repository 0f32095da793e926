import type { DateKey } from '@/base/dates';
import type { ConfidenceTier, CycleRegularity } from '@/prediction/types';
import type { AppLanguage, DailyLogs, FlowLevel, PeriodLog, ThemeMode, UserProfile } from '@/storage/types';

// Lengths are in days. A text stands beside its Hindi twin ("…Hi"), lists of texts paired by position.

export type ReportTimeframe = 'current_cycle' | '3m' | '6m' | '1y' | 'all_time' | 'custom';

export type DateRange = { startDate: DateKey; endDate: DateKey };

export type ReportGenerateOptions = {
  language?: AppLanguage;
  timeframe?: ReportTimeframe;
  /** The day on which the window ends and from which the prediction looks ahead. */
  targetDate?: Date;
  /** "DOCTOR_REPORT" changes which sections are visible. */
  type?: string;
  customDateRange?: Partial<DateRange>;
  options?: { minCyclesForTrend?: number; includePredictions?: boolean };
};

export type ReportError = { code: 'CALCULATION_ERROR'; message: string; messageHi: string };

export type ReportResult =
  { success: true; report: CycleReport; error?: undefined } | { success: false; report: null; error: ReportError };

export type ReportingPeriod = DateRange & { timeframe: ReportTimeframe; label: string; labelHi: string };

export type ReportContext = ReportingPeriod & {
  user: UserProfile | null;
  /** Those that overlap the window. Both lists are oldest first. */
  filteredPeriodLogs: PeriodLog[];
  allPeriodLogs: PeriodLog[];
  filteredDailyLogs: DailyLogs;
  allDailyLogs: DailyLogs;
  targetDate: Date;
};

export type ReportUser = { name: string; nickname?: string; birthDate?: string; theme: ThemeMode };

export type CycleMetrics = {
  averageCycleLength: number;
  medianCycleLength: number;
  minCycleLength: number;
  maxCycleLength: number;
  cycleVariabilityStdDev: number;
  recentCycleAverage: number;
  historicalCycleAverage: number;
  cycleLengthDelta: number;
  averagePeriodDuration: number;
  minPeriodDuration: number;
  maxPeriodDuration: number;
  regularity: CycleRegularity;
  totalCyclesAnalyzed: number;
  totalPeriodsCount: number;
  allTimePeriodsCount: number;
};

export type HealthMetrics = {
  totalSymptomsLogged: number;
  averageWaterMl: number | null;
  averageWaterLiters: number | null;
  waterAverageLiters: number | null;
  waterGoalCompletionPercent: number | null;
  averageSleepHours: number | null;
  averageTemperatureC: number | null;
  bbtAverageCelsius: number | null;
  latestWeightKg: number | null;
  weightDeltaKg: number | null;
  intercourseLoggedDays: number;
  activeLoggedDaysCount: number;
};

/** A symptom or a mood. */
export type SymptomStat = { id: string; name: string; nameHi: string; count: number; percentageOfLogs: number };

export type ReportTrend = {
  metricKey: 'cycle_length' | 'period_duration' | 'hydration' | 'weight';
  title: string;
  titleHi: string;
  direction: 'increasing' | 'decreasing' | 'stable' | 'insufficient_data';
  description: string;
  descriptionHi: string;
  deltaValue: number | null;
  sampleSize: number;
};

export type ReportInsight = {
  id: string;
  category: 'CYCLE' | 'SYMPTOMS' | 'HYDRATION' | 'DATA_QUALITY';
  severity: 'positive' | 'info' | 'notice';
  insightKey: string;
  title: string;
  titleHi: string;
  message: string;
  messageHi: string;
  recommendation?: string;
  recommendationHi?: string;
  supportingMetrics?: Record<string, number>;
};

export type ReportRecommendation = { id: string; message: string; messageHi: string };

/** In the report's language, but for the two suggestions. */
export type PredictionSummary = {
  estimatedNextPeriod: string;
  nextPeriodFormatted: string;
  daysUntilNextPeriod: number;
  predictionWindowFormatted: string;
  predictionRangeDays: number;
  confidenceTier: ConfidenceTier;
  confidenceLabel: string;
  confidenceBadge: string;
  confidenceBadgeText: string;
  confidenceExplanation: string;
  estimatedOvulation: string;
  ovulationFormatted: string;
  /** Negative once ovulation has passed. */
  daysUntilOvulation: number;
  fertileWindowFormatted: string;
  /** The phase's title, not its key. */
  currentPhase: string;
  phaseDisplayName: string;
  phaseDescription: string;
  currentCycleDay: number;
  isLate: boolean;
  daysLate: number;
  pcosAlertFlag: boolean;
  intelligentSuggestion: string;
  intelligentSuggestionHi: string;
};

export type PeriodHistoryEntry = {
  id: string;
  startDate: DateKey;
  /** A day, or the word for "ongoing" in the report's language. */
  endDate: string;
  durationDays: number;
  cycleGapDays: number | null;
  flow: FlowLevel;
  notes?: string;
  isOngoing: boolean;
};

/** From one period's start to the next, if any: no cycle, since it holds a pregnancy or is too short or long. */
export type CycleBreak = { from: DateKey; until?: DateKey; days: number; isPregnancy: boolean };

/** What has interrupted her cycles; each is absent where there is none. */
export type Interruptions = {
  breaks?: CycleBreak[];
  /** The first days of what she logged as periods within a pregnancy. */
  bleedings?: DateKey[];
  /** The one that is going on. */
  pregnancy?: { dueDate?: DateKey };
};

export type DataQualityLevel = 'high' | 'moderate' | 'limited' | 'insufficient';

export type DataQuality = {
  level: DataQualityLevel;
  label: string;
  labelHi: string;
  badge: string;
  badgeHi: string;
  completeCyclesCount: number;
  incompleteCyclesCount: number;
  totalPeriodDaysLogged: number;
  totalDailyLogsCount: number;
  missingDataNotes: string[];
  missingDataNotesHi: string[];
  scorePercent: number;
};

export type ReportChart = {
  id: string;
  type: 'line' | 'bar';
  title: string;
  titleHi: string;
  unit: string;
  labels: string[];
  data: number[];
};

export type ReportSection = { id: string; title: string; titleHi: string; type: string; isVisible: boolean };

export type DoctorClinicalSummary = {
  chiefObservation: string;
  chiefObservationHi: string;
  clinicalPoints: string[];
  clinicalPointsHi: string[];
  redFlagsNoted: string[];
  redFlagsNotedHi: string[];
};

export type ExecutiveSummary = {
  headline: string;
  headlineHi: string;
  keyBulletPoints: string[];
  keyBulletPointsHi: string[];
};

export type CycleReport = Interruptions & {
  /** In the pregnancy mode, in which a mother may stay with her child, nothing is predicted. */
  isPaused?: boolean;
  /** The first days of the periods whose flow she never chose; absent where there are none. */
  unknownFlows?: DateKey[];
  reportVersion: string;
  id: string;
  type: string;
  generatedAt: string;
  reportingPeriod: ReportingPeriod;
  user: ReportUser;
  summary: ExecutiveSummary;
  cycleMetrics: CycleMetrics;
  healthMetrics: HealthMetrics;
  symptoms: SymptomStat[];
  moods: SymptomStat[];
  trends: ReportTrend[];
  insights: ReportInsight[];
  recommendations: ReportRecommendation[];
  /** Null without a cycle to count from. */
  predictions: PredictionSummary | null;
  /** Newest first. */
  periodHistory: PeriodHistoryEntry[];
  dataQuality: DataQuality;
  charts: ReportChart[];
  sections: ReportSection[];
  doctorSummary: DoctorClinicalSummary;
};

export type PDFExportOptions = {
  /** These three sections are printed unless their flag is false. */
  includePeriodHistory?: boolean;
  includeSymptomsAndMoods?: boolean;
  includeDoctorSummary?: boolean;
  /** These details, and the moods, are printed only when their flag is true. */
  includeWater?: boolean;
  includeSleep?: boolean;
  includeNotes?: boolean;
  language?: AppLanguage;
};
