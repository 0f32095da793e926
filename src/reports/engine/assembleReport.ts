import { isDateKey, toDateKey } from '@/base/dates';
import { baselineOf } from '@/prediction/learning';
import { withItsDays } from '@/storage/periodDays';
import { isBleeding, isPregnantOn } from '@/storage/pregnancy';
import type { AppLanguage, UserProfile } from '@/storage/types';
import type { CycleReport, Interruptions, ReportContext, ReportGenerateOptions, ReportUser } from '../types';
import { ANONYMOUS_USER } from '../wording';
import { findBreaks } from './breaks';
import { buildCycleHistoryCharts, buildSymptomChart } from './charts';
import { buildDoctorClinicalSummary } from './clinicalSummary';
import { calculateCycleMetrics } from './cycleMetrics';
import { evaluateDataQuality } from './dataQuality';
import { buildExecutiveSummary } from './executiveSummary';
import { calculateHealthMetrics } from './healthMetrics';
import { generateReportInsights, recommendationsOf } from './insights';
import { buildPeriodHistory } from './periodHistory';
import { buildPredictionSummary } from './predictionSummary';
import { determineReportSections } from './sections';
import { calculateMoodStats, calculateSymptomStats } from './symptomStats';
import { analyzeTrends } from './trends';

function reportUser(profile: UserProfile | null, language: AppLanguage): ReportUser {
  return {
    name: profile?.name || ANONYMOUS_USER[language],
    nickname: profile?.nickname,
    birthDate: profile?.birthDate,
    theme: profile?.theme || 'pink',
  };
}

function interruptionsOf(context: ReportContext): Interruptions {
  const breaks = findBreaks(context);
  const bleedings = context.filteredPeriodLogs.filter(isBleeding).map(({ startDate }) => startDate);
  const dueDate = context.user?.pregnancyDueDate;
  return {
    ...(breaks.length > 0 && { breaks }),
    ...(bleedings.length > 0 && { bleedings }),
    ...(isPregnantOn(toDateKey(context.targetDate), context.user) && {
      pregnancy: isDateKey(dueDate) ? { dueDate } : {},
    }),
  };
}

/** Runs every stage over the records of the window. Only the prediction and the breaks look at all periods. */
export function assembleReport(context: ReportContext, request: ReportGenerateOptions, builtAt: Date): CycleReport {
  const { user, allPeriodLogs, filteredPeriodLogs: periods, allDailyLogs, filteredDailyLogs: days } = context;
  const { timeframe, startDate, endDate, label, labelHi, targetDate } = context;
  const { type, options = {} } = request;
  const isHi = request.language === 'hi';
  const language = isHi ? 'hi' : 'en';

  // Before the prediction, which writes the lengths that it learns into the profile.
  const baseline = baselineOf(user);
  const cycleMetrics = {
    ...calculateCycleMetrics(periods, baseline.cycle, baseline.period),
    totalPeriodsCount: periods.filter((log) => !isBleeding(log)).length,
    allTimePeriodsCount: allPeriodLogs.filter((log) => !isBleeding(log)).length,
  };
  const healthMetrics = calculateHealthMetrics(days);
  const symptoms = calculateSymptomStats(days);
  const dataQuality = evaluateDataQuality(periods, days);
  const history = periods.map((log) => withItsDays(log, allDailyLogs, baseline.period));
  const unknownFlows = history.filter(({ flow }) => !flow).map((period) => period.startDate);
  const findings = [cycleMetrics, healthMetrics, symptoms, dataQuality] as const;
  const insights = generateReportInsights(...findings);
  const interruptions = interruptionsOf(context);

  return {
    reportVersion: '1.0',
    id: `rep_${builtAt.getTime()}`,
    type: type || 'FULL_COMPREHENSIVE',
    generatedAt: builtAt.toISOString(),
    reportingPeriod: { timeframe, startDate, endDate, label, labelHi },
    user: reportUser(user, language),
    summary: buildExecutiveSummary(...findings),
    cycleMetrics,
    healthMetrics,
    symptoms,
    moods: calculateMoodStats(days),
    trends: analyzeTrends(cycleMetrics, healthMetrics, days, options.minCyclesForTrend || undefined),
    insights,
    recommendations: recommendationsOf(insights),
    predictions:
      options.includePredictions === false ? null : buildPredictionSummary(user, allPeriodLogs, targetDate, language),
    periodHistory: buildPeriodHistory(history, isHi),
    dataQuality,
    charts: buildCycleHistoryCharts(periods, isHi).concat(buildSymptomChart(symptoms, isHi) ?? []),
    sections: determineReportSections(periods.length, dataQuality.totalDailyLogsCount, type === 'DOCTOR_REPORT'),
    doctorSummary: buildDoctorClinicalSummary(...findings, interruptions),
    ...interruptions,
    ...(user?.isPregnancyMode && { isPaused: true }),
    ...(unknownFlows.length > 0 && { unknownFlows }),
  };
}
