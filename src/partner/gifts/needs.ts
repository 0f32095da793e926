import { textOf } from '@/base/text';
import { symptomName } from '@/storage/symptoms';

function tokensByAlias(aliasesByToken: Record<string, string[]>): ReadonlyMap<string, string> {
  return new Map(Object.entries(aliasesByToken).flatMap(([token, aliases]) => aliases.map((alias) => [alias, token])));
}

export const SYMPTOM_NEED_ALIASES = tokensByAlias({
  cramps: ['cramps', 'cramp', 'abdominal_cramps', 'पेट ऐंठन', 'ऐंठन'],
  pelvic_pain: ['pelvic_pain'],
  backache: ['back_pain', 'backache', 'पीठ दर्द', 'कमर दर्द'],
  headache: ['headache', 'सिरदर्द'],
  migraine: ['migraine', 'माइग्रेन'],
  fatigue: ['fatigue', 'tiredness', 'low_energy', 'थकान'],
  bloating: ['bloating', 'पेट फूलना'],
  nausea: ['nausea', 'morning_sickness', 'जी मिचलाना'],
  acidity: ['acidity'],
  breast_pain: ['breast_pain', 'छाती में दर्द'],
  acne: ['acne', 'मुंहासे'],
  insomnia: ['insomnia', 'poor_sleep'],
  dry_skin: ['dry_skin'],
});

export const MOOD_NEED_ALIASES = tokensByAlias({
  happy: ['happy', 'प्रसन्न', 'खुश'],
  calm: ['calm', 'शांत'],
  pms: ['pms', 'पीएमएस'],
  anxious: ['anxious', 'anxiety', 'चिंतित'],
  tired: ['tired', 'exhausted', 'थकी हुई', 'थका हुआ'],
  irritable: ['irritable', 'irritated', 'चिड़चिड़ापन'],
  stressed: ['stressed', 'stress', 'तनाव'],
  sad: ['sad', 'low', 'उदास'],
  sensitive: ['sensitive'],
  energetic: ['energetic', 'ऊर्जावान'],
});

const tokenOf = (alias: string) => SYMPTOM_NEED_ALIASES.get(alias) ?? MOOD_NEED_ALIASES.get(alias);

/** One name for a symptom or a mood, in whichever language and spelling it was logged. */
export function normalizeNeedToken(text?: unknown): string {
  const label = symptomName(textOf(text).trim()).toLowerCase();
  const joined = label.replace(/\s+/g, '_');
  // The second look-up makes "Back Pain" the same need as its Hindi label.
  return tokenOf(label) ?? tokenOf(joined) ?? joined;
}

export const toNeedTokens = (labels: unknown): string[] =>
  Array.isArray(labels) ? labels.map(normalizeNeedToken).filter(Boolean) : [];
