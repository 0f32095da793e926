import type { CycleRegularity } from './types';

export const sum = (values: number[]): number => values.reduce((total, value) => total + value, 0);

export const mean = (values: number[]): number => sum(values) / values.length;

export const ascending = (values: number[]): number[] => [...values].sort((a, b) => a - b);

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
