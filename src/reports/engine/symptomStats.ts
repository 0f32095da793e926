/*
 * Counts how often each symptom or mood was logged and gives it a readable name in both languages.
 * Symptoms and moods share one tally and differ only in where the entries come from and in the
 * table of Hindi names. Different spellings meet in a common id, which is also the key into those
 * tables.
 */
import { isOwnKey } from '@/base/guards';
import { roundHalfUp } from '@/base/rounding';
import { titleOfKey } from '@/base/text';
import { SYMPTOMS, symptomName, symptomsOf } from '@/storage/symptoms';
import type { DailyLog, DailyLogs } from '@/storage/types';
import type { SymptomStat } from '../types';

/**
 * Each space or hyphen becomes an underscore, so "Mood Swings" and "mood-swings" share
 * `mood_swings` once symptomName leaves them as they are. The keys of both name tables must have
 * this form.
 */
export const idOf = (entry: string): string => symptomName(entry).trim().toLowerCase().replace(/[\s-]/g, '_');

/**
 * The entries below the spread replace a listed symptom that has the same id.
 */
export const SYMPTOM_NAMES_MAP: Record<string, string> = {
  ...Object.fromEntries(SYMPTOMS.map(({ en, hi }) => [idOf(en), hi])),
  tender_breasts: 'स्तन संवेदनशीलता',
  backache: 'पीठ दर्द',
  insomnia: 'अनिद्रा',
  craving: 'मीठे की इच्छा',
  food_cravings: 'खान-पान की इच्छा',
  dizziness: 'चक्कर आना',
  hot_flashes: 'अचानक गर्मी लगना',
};

export const MOOD_NAMES_MAP: Record<string, string> = {
  happy: 'प्रसन्न',
  calm: 'शांत',
  energetic: 'ऊर्जावान',
  irritable: 'चिड़चिड़ी',
  anxious: 'चिंतित',
  sad: 'उदास',
  mood_swings: 'मूड में उतार-चढ़ाव',
  tired: 'थकी हुई',
  stressed: 'तनावग्रस्त',
  pms: 'पीएमएस',
};

/** The most frequent first; equal counts in the order of their first mention. */
function tally(
  dailyLogs: DailyLogs,
  entriesOf: (day: DailyLog) => string[],
  hindiNames: Record<string, string>,
): SymptomStat[] {
  const days = Object.values(dailyLogs);
  // Thousands of entries have a handful of spellings, so they are counted first and given their ids afterwards.
  const spellings = new Map<string, number>();
  for (const day of days) for (const entry of entriesOf(day)) spellings.set(entry, (spellings.get(entry) ?? 0) + 1);
  const counts = new Map<string, number>();
  // Adds up spellings that share an id: 3 of one and 2 of another make 5.
  for (const [entry, count] of spellings) counts.set(idOf(entry), (counts.get(idOf(entry)) ?? 0) + count);

  return Array.from(counts, ([id, count]) => {
    const name = titleOfKey(id);
    // The own-key check keeps an entry such as "constructor" from finding an inherited property
    // instead of a name.
    const nameHi = (isOwnKey(hindiNames, id) && hindiNames[id]) || name;
    // The share is of logged days: 3 mentions in 8 days give 37.5, rounded to 38. Without days
    // there are no counts, so this never divides by zero.
    return { id, name, nameHi, count, percentageOfLogs: roundHalfUp((count / days.length) * 100) };
  }).sort((a, b) => b.count - a.count);
}

export const calculateSymptomStats = (dailyLogs: DailyLogs): SymptomStat[] =>
  tally(dailyLogs, symptomsOf, SYMPTOM_NAMES_MAP);

export const calculateMoodStats = (dailyLogs: DailyLogs): SymptomStat[] =>
  tally(dailyLogs, (day) => day.mentalMoods ?? [], MOOD_NAMES_MAP);
