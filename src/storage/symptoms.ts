import type { Bilingual } from '@/base/text';
import { SUPPLEMENT_ENTRY } from './supplement';
import type { DailyLog } from './types';

/** A symptom is stored as its label, so changing one parts it from the records that hold it. */
export const SYMPTOMS: Bilingual[] = [
  { en: 'Cramps', hi: 'पेट ऐंठन' },
  { en: 'Headache', hi: 'सिरदर्द' },
  { en: 'Acne', hi: 'मुंहासे' },
  { en: 'Breast Pain', hi: 'स्तनों में दर्द' },
  { en: 'Fatigue', hi: 'थकान' },
  { en: 'Back Pain', hi: 'पीठ दर्द' },
  { en: 'Bloating', hi: 'पेट फूलना' },
  { en: 'Nausea', hi: 'जी मिचलाना' },
];

/** Labels that records of earlier versions hold, with today's. */
const RENAMED = new Map([['छाती में दर्द', 'स्तनों में दर्द']]);

const currentLabel = (label: string): string => RENAMED.get(label) ?? label;

const ENGLISH_LABELS = new Map(SYMPTOMS.map(({ en, hi }) => [hi, en]));

/** What tells one symptom from another, whichever language stored it: its English label. */
export function symptomName(label: string): string {
  const current = currentLabel(label);
  return ENGLISH_LABELS.get(current) ?? current;
}

/** As its reader calls it, who may have another language than she. */
export const symptomIn = (language: keyof Bilingual, label: string): string =>
  SYMPTOMS.find(({ en }) => en === symptomName(label))?.[language] ?? label;

export const isSameSymptom = (a: string, b: string): boolean => symptomName(a) === symptomName(b);

/** A day's symptoms, each once and under the label that was stored first. */
export function symptomsOf(day: DailyLog | undefined): string[] {
  return (day?.physicalSymptoms ?? [])
    .filter((label, at, all) => label !== SUPPLEMENT_ENTRY && all.findIndex((one) => isSameSymptom(one, label)) === at)
    .map(currentLabel);
}
