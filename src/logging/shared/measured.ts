import type { Bilingual } from '@/base/text';
import type { DailyLog } from '@/storage/types';

export const MEASURED = ['weight', 'temperature', 'sleep'] as const;

type Measurement = (typeof MEASURED)[number];

/** The measurements stay as typed until they are saved. */
export type Measured = Record<Measurement, string>;

const RULES = {
  weight: {
    field: 'weightKg',
    max: Number.MAX_VALUE,
    en: 'Weight must be a number above 0.',
    hi: 'वजन 0 से ज़्यादा होना चाहिए।',
  },
  temperature: {
    field: 'temperatureC',
    max: Number.MAX_VALUE,
    en: 'Temperature must be a number above 0.',
    hi: 'तापमान 0 से ज़्यादा होना चाहिए।',
  },
  sleep: {
    field: 'sleepHours',
    max: 24,
    en: 'Sleep must be more than 0 and at most 24 hours.',
    hi: 'नींद 0 से अधिक और अधिकतम 24 घंटे होनी चाहिए।',
  },
} as const;

const asText = (measurement: number | undefined) => (measurement ? String(measurement) : '');

export const measuredOf = ({ weightKg, temperatureC, sleepHours }: DailyLog): Measured => ({
  weight: asText(weightKg),
  temperature: asText(temperatureC),
  sleep: asText(sleepHours),
});

export const hasMeasurements = (measured: Measured): boolean => MEASURED.some((name) => measured[name].trim());

function read(name: Measurement, typed: string): number | undefined {
  // Android's decimal pad offers a comma beside the point.
  const value = Number.parseFloat(typed.replace(',', '.'));
  return value > 0 && value <= RULES[name].max ? value : undefined;
}

/** An emptied field is not refused: it removes the stored value. */
export const isRefused = (name: Measurement, typed = ''): boolean => typed.trim() !== '' && !read(name, typed);

/** Why these edits can't be saved, if one of them is no measurement. */
export function findRefusal(edits: Partial<Measured>): Bilingual | undefined {
  const refused = MEASURED.find((name) => isRefused(name, edits[name]));
  return refused && RULES[refused];
}

export function withMeasured(stored: DailyLog, edits: Partial<Measured>): DailyLog {
  const day = { ...stored };
  for (const name of MEASURED) {
    const typed = edits[name];
    if (typed !== undefined) day[RULES[name].field] = read(name, typed);
  }
  return day;
}
