import type { Bilingual } from '@/base/text';
import type { GiftMatchContext } from './types';

/** The first that applies is given. */
const SYMPTOM_REASONS = [
  { needs: ['cramps'], en: 'Matches cramps need', hi: 'ऐंठन में राहत के अनुरूप' },
  { needs: ['backache'], en: 'Matches back pain relief', hi: 'पीठ दर्द आराम के अनुरूप' },
  { needs: ['headache', 'migraine'], en: 'Soothing for headache', hi: 'सिरदर्द व आराम के अनुरूप' },
  { needs: ['nausea', 'bloating'], en: 'Gentle on stomach & nausea', hi: 'जी मिचलाने में सहायक' },
  { needs: ['fatigue', 'insomnia'], en: 'Supports rest & recovery', hi: 'थकान व नींद के अनुरूप' },
];

const MOOD_REASON = {
  needs: ['anxious', 'stressed', 'irritable', 'sad', 'pms', 'sensitive'],
  en: 'Picked for mood comfort',
  hi: 'मूड को शांत करने हेतु',
};

const CONTEXT_REASONS = {
  pregnancy: { en: 'Pregnancy comfort fit', hi: 'माँ मोड देखभाल के लिए' },
  period: { en: 'Best for period comfort', hi: 'पीरियड के दिनों में सहायक' },
  beforePeriod: { en: 'Great for pre-period care', hi: 'पीएमएस देखभाल के अनुरूप' },
  active: { en: 'Fits active energy phase', hi: 'सक्रिय चरण कल्याण के लिए' },
  other: { en: 'Thoughtful wellness fit', hi: 'साझा देखभाल के अनुरूप' },
};

function contextReason({ isPregnancy, trimester, phase, nearPeriod }: GiftMatchContext): Bilingual {
  if (isPregnancy && trimester)
    return { en: `Trimester ${trimester} comfort fit`, hi: `तिमाही ${trimester} आराम के लिए` };
  if (isPregnancy) return CONTEXT_REASONS.pregnancy;
  if (!phase) return CONTEXT_REASONS.other;
  if (phase === 'menstrual') return CONTEXT_REASONS.period;
  if (nearPeriod || phase === 'pms' || phase === 'luteal') return CONTEXT_REASONS.beforePeriod;
  return phase === 'ovulatory' || phase === 'follicular' ? CONTEXT_REASONS.active : CONTEXT_REASONS.other;
}

export function fitReason(matchedSymptoms: string[], matchedMoods: string[], context: GiftMatchContext): Bilingual {
  const forSymptom = SYMPTOM_REASONS.find(({ needs }) => needs.some((need) => matchedSymptoms.includes(need)));
  if (forSymptom) return forSymptom;
  return MOOD_REASON.needs.some((need) => matchedMoods.includes(need)) ? MOOD_REASON : contextReason(context);
}
