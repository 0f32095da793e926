import { formatDate } from '@/base/dates';
import type { PeriodLog } from '@/storage/types';
import type { ReportChart, SymptomStat } from '../types';
import { daysOf, periodsOldestFirst, validDurations, validGaps } from './chronology';

const CHARTED_CYCLES = 6;
const CHARTED_SYMPTOMS = 5;

const HISTORY_CHARTS = [
  {
    id: 'cycle_length_history',
    type: 'line',
    title: 'Cycle Length History',
    titleHi: 'मासिक चक्र लंबाई इतिहास',
    spansOf: validGaps,
  },
  {
    id: 'period_duration_history',
    type: 'bar',
    title: 'Period Duration History',
    titleHi: 'पीरियड अवधि इतिहास',
    spansOf: validDurations,
  },
] as const;

export function buildCycleHistoryCharts(logs: readonly PeriodLog[], isHi = false): ReportChart[] {
  const periods = periodsOldestFirst(logs);
  return HISTORY_CHARTS.map(({ spansOf, ...chart }) => {
    const spans = spansOf(periods).slice(-CHARTED_CYCLES);
    const labels = spans.map(({ startDate }) => formatDate(startDate, 'MMM yy'));
    return { ...chart, unit: isHi ? 'दिन' : 'days', labels, data: daysOf(spans) };
  }).filter(({ data }) => data.length > 0);
}

export function buildSymptomChart(symptoms: SymptomStat[] | undefined, isHi = false): ReportChart | null {
  if (!symptoms?.length) return null;
  const top = symptoms.slice(0, CHARTED_SYMPTOMS);
  return {
    id: 'top_symptoms_frequency',
    type: 'bar',
    title: 'Top Reported Symptoms',
    titleHi: 'सर्वाधिक दर्ज लक्षण',
    unit: isHi ? 'बार' : 'logs',
    labels: top.map(({ name, nameHi }) => (isHi ? nameHi : name)),
    data: top.map(({ count }) => count),
  };
}
