import { mean, sum } from '@/base/numbers';
import type { CycleRegularity } from './types';

export function weightedMean(entries: { value: number; weight: number }[]): number {
  return sum(entries.map(({ value, weight }) => weight * value)) / sum(entries.map(({ weight }) => weight));
}

/** The population form: the squares are divided by the count, not by one less. */
export function deviationAround(centre: number, values: number[]): number {
  return Math.sqrt(mean(values.map((value) => (value - centre) ** 2)));
}

export function regularityOf(spreadDays: number): CycleRegularity {
  if (spreadDays > 5) return 'irregular';
  return spreadDays > 2.5 ? 'slightly-variable' : 'regular';
}
