import type { LearnedCycle } from './learning';
import type { ConfidenceTier, CycleRegularity } from './types';

type Wording = { label: string; badge: string; explanation: string; suggestion: string };
type Grade = { tier: ConfidenceTier; en: Wording; hi: Wording };

const CONSISTENT = { en: 'Your recent cycles are fairly consistent.', hi: 'आपके हाल के चक्र काफी सुसंगत हैं।' };
const VARYING = 'Your recent cycles vary by several days, so the prediction window is broader.';
const APPROACHING = {
  en: 'Your next estimated period is approaching within the predicted window.',
  hi: 'आपका अगला अनुमानित पीरियड प्रेडिक्शन विंडो के भीतर आने वाला है।',
};

const NO_CYCLE: Grade = {
  tier: 'insufficient',
  en: {
    label: 'Insufficient history',
    badge: 'Limited Data',
    explanation: 'Log at least 2–3 cycles to establish a personalized baseline.',
    suggestion: 'Log a few more cycles to improve future estimates.',
  },
  hi: {
    label: 'सीमित इतिहास',
    badge: 'कम डेटा',
    explanation: 'विश्वसनीय अनुमान के लिए कम से कम 2-3 चक्र दर्ज करें।',
    suggestion: 'भविष्य के अनुमानों को अधिक सटीक बनाने के लिए कुछ और चक्र दर्ज करें।',
  },
};

const ONE_CYCLE: Grade = {
  tier: 'limited',
  en: {
    label: 'Limited history (1 recorded cycle)',
    badge: 'Limited',
    explanation: 'Based on 1 recorded cycle. Predictions refine as more cycles are logged.',
    suggestion: 'Based on your single recorded cycle. Continue logging to refine estimates.',
  },
  hi: {
    label: 'प्रारंभिक इतिहास (1 चक्र दर्ज)',
    badge: 'सीमित',
    explanation: 'केवल 1 दर्ज चक्र पर आधारित। अधिक चक्र दर्ज होने पर सटीकता बढ़ेगी।',
    suggestion: 'यह अनुमान आपके 1 दर्ज चक्र पर आधारित है। नियमित लॉगिंग जारी रखें।',
  },
};

const twoCycles = (cycleLength: number, isRegular: boolean): Grade => ({
  tier: 'moderate',
  en: {
    label: 'Moderate confidence (2 recorded cycles)',
    badge: 'Moderate',
    explanation: `Based on 2 recorded cycles (average ${cycleLength} days).`,
    suggestion: isRegular ? CONSISTENT.en : VARYING,
  },
  hi: {
    label: 'मध्यम विश्वास (2 चक्र दर्ज)',
    badge: 'मध्यम',
    explanation: `2 दर्ज चक्रों के आधार पर (औसत ${cycleLength} दिन)`,
    suggestion: isRegular ? CONSISTENT.hi : 'आपके हाल के चक्रों में कुछ दिनों का अंतर है, इसलिए अनुमानित विंडो व्यापक है।',
  },
});

const MANY_CYCLES: Record<CycleRegularity, (count: number, spread: number) => Grade> = {
  regular: (count, spread) => ({
    tier: 'high',
    en: {
      label: `Higher confidence (${count} consistent cycles)`,
      badge: 'High',
      explanation: `Based on ${count} recorded cycles with low variability (±${spread} days).`,
      suggestion: CONSISTENT.en,
    },
    hi: {
      label: `उच्च विश्वास (${count} सुसंगत चक्र)`,
      badge: 'उच्च',
      explanation: `${count} दर्ज चक्रों पर आधारित (कम भिन्नता ±${spread} दिन)।`,
      suggestion: CONSISTENT.hi,
    },
  }),
  'slightly-variable': (count, spread) => ({
    tier: 'moderate',
    en: {
      label: `Moderate confidence (${count} recorded cycles)`,
      badge: 'Moderate',
      explanation: `Based on ${count} recorded cycles with moderate variance (±${spread} days).`,
      suggestion: VARYING,
    },
    hi: {
      label: `मध्यम विश्वास (${count} चक्र दर्ज)`,
      badge: 'मध्यम',
      explanation: `${count} दर्ज चक्रों पर आधारित (भिन्नता ±${spread} दिन)।`,
      suggestion: 'आपके चक्रों में कुछ दिनों का अंतर है, इसलिए प्रेडिक्शन विंडो व्यापक रखी गई है।',
    },
  }),
  irregular: (count, spread) => ({
    tier: 'moderate',
    en: {
      label: `Variable cycle history (${count} recorded cycles)`,
      badge: 'Variable',
      explanation: `Variability detected (±${spread} days). A wider prediction window is applied.`,
      suggestion: VARYING,
    },
    hi: {
      label: `परिवर्तनशील चक्र (${count} चक्र दर्ज)`,
      badge: 'परिवर्तनशील',
      explanation: `चक्रों में भिन्नता (±${spread} दिन) दर्ज। व्यापक अनुमान विंडो लागू।`,
      suggestion: 'आपके चक्रों में भिन्नता है, इसलिए प्रेडिक्शन विंडो व्यापक रखी गई है।',
    },
  }),
};

function grade({ gapCount, cycleLength, spread, regularity }: LearnedCycle): Grade {
  if (gapCount === 0) return NO_CYCLE;
  if (gapCount === 1) return ONE_CYCLE;
  if (gapCount === 2) return twoCycles(cycleLength, regularity === 'regular');
  return MANY_CYCLES[regularity](gapCount, spread);
}

/** How far the prediction can be trusted, in words. */
export function describeConfidence(learned: LearnedCycle, isApproaching: boolean, isHi: boolean) {
  const { tier, en, hi } = grade(learned);
  const { label, badge, explanation } = isHi ? hi : en;
  return {
    confidenceTier: tier,
    confidenceLabel: label,
    confidenceBadgeText: badge,
    confidenceExplanation: explanation,
    intelligentSuggestion: isApproaching ? APPROACHING.en : en.suggestion,
    intelligentSuggestionHi: isApproaching ? APPROACHING.hi : hi.suggestion,
  };
}
