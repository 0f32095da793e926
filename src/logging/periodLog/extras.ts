import { clamp } from '@/base/rounding';
import type { DailyLog } from '@/storage/types';
import { MAX_WATER_ML, waterAmountMl, withWater } from '@/storage/water';

export const MAX_NOTES_LENGTH = 500;
const MAX_SLEEP_HOURS = 24;

/** A day's observations as the sheet holds them; the measurements stay as typed. */
export type Extras = {
  waterMl: number;
  symptoms: string[];
  weight: string;
  temperature: string;
  sleep: string;
  notes: string;
};

const asText = (measurement: number | undefined) => (measurement ? String(measurement) : '');

export function extrasOf(record: DailyLog | undefined): Extras {
  return {
    waterMl: waterAmountMl(record),
    symptoms: record?.physicalSymptoms ?? [],
    weight: asText(record?.weightKg),
    temperature: asText(record?.temperatureC),
    sleep: asText(record?.sleepHours),
    notes: record?.notes ?? '',
  };
}

export const hasMeasurements = ({ weight, temperature, sleep }: Extras): boolean =>
  (weight + temperature + sleep).trim() !== '';

export const steppedWater = (waterMl: number, stepMl: number): number => clamp(waterMl + stepMl, 0, MAX_WATER_ML);

export const readWaterMl = (typed: string): number => Math.min(MAX_WATER_ML, Number(typed.replace(/\D/g, '')));

function readMeasurement(typed: string, max = Number.MAX_VALUE): number | undefined {
  // Android's decimal pad offers a comma beside the point.
  const value = Number.parseFloat(typed.replace(',', '.'));
  return value > 0 && value <= max ? value : undefined;
}

/** Whether these edits are reason enough to start a record for a day that has none. */
export function isWorthARecord(edits: Partial<Extras>): boolean {
  const { waterMl, symptoms, weight = '', temperature = '', sleep = '', notes } = edits;
  const isMeasured = [weight, temperature, sleep].some((typed) => readMeasurement(typed));
  return Boolean(waterMl || symptoms?.length || isMeasured || notes?.trim());
}

/** The stored day with what was edited laid over it. */
export function withEdits(stored: DailyLog, edits: Partial<Extras>, flow = stored.flow): DailyLog {
  const { waterMl = waterAmountMl(stored), symptoms, weight, temperature, sleep, notes } = edits;
  return {
    ...withWater(stored, waterMl),
    flow,
    physicalSymptoms: symptoms ?? stored.physicalSymptoms ?? [],
    mentalMoods: stored.mentalMoods ?? [],
    ...(weight !== undefined && { weightKg: readMeasurement(weight) }),
    ...(temperature !== undefined && { temperatureC: readMeasurement(temperature) }),
    ...(sleep !== undefined && { sleepHours: readMeasurement(sleep, MAX_SLEEP_HOURS) }),
    ...(notes !== undefined && { notes: notes.trim() || undefined }),
  };
}
