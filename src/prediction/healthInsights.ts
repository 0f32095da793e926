import { roundHalfUp } from '@/base/rounding';
import type { Bilingual } from '@/base/text';
import type { LearnedCycle } from './learning';
import type { CycleRegularity } from './types';

type Insight = (learned: LearnedCycle) => Bilingual;

const MISSED_LOG: Insight = ({ cycleLength, missedLogCount }) => ({
  en: `An unlogged period was automatically normalized to maintain your average ~${cycleLength}-day baseline.`,
  hi: `आपका ~${cycleLength} दिन का औसत बनाए रखने के लिए ${missedLogCount} छूटे हुए पीरियड का हिसाब अपने आप लगाया गया।`,
});

const REGULARITY: Record<CycleRegularity, Insight> = {
  regular: ({ spread }) => ({
    en: `High predictive precision: Your cycle is highly regular with low variance (±${spread} days).`,
    hi: `सटीक अनुमान: आपका चक्र बहुत नियमित है और इसमें अंतर कम है (±${spread} दिन)।`,
  }),
  'slightly-variable': ({ spread }) => ({
    en: `Moderate variance detected (±${spread} days), common with lifestyle changes or stress.`,
    hi: `चक्र में मध्यम अंतर है (±${spread} दिन), जो जीवनशैली में बदलाव या तनाव में आम है।`,
  }),
  irregular: () => ({
    en: 'High cycle variability observed. Consistent daily symptom logging helps improve prediction accuracy.',
    hi: 'चक्र में काफ़ी उतार-चढ़ाव दिखा है। रोज़ लक्षण दर्ज करने से अनुमान बेहतर होते हैं।',
  }),
};

const LONG_CYCLE: Insight = ({ cycleLength }) => ({
  en: `Extended cycle indicator (${cycleLength} days): Potential oligomenorrhea pattern. Medical consult advised if persistent.`,
  hi: `लंबे चक्र का संकेत (${cycleLength} दिन): यह ओलिगोमेनोरिया हो सकता है। ऐसा बना रहे तो डॉक्टर से सलाह लें।`,
});

const SHORT_CYCLE: Insight = () => ({
  en: 'Shortened cycle indicator (<21 days): Potential polymenorrhea pattern. Consider checking ferritin & thyroid levels.',
  hi: 'छोटे चक्र का संकेत (<21 दिन): यह पॉलीमेनोरिया हो सकता है। फेरिटिन और थायरॉइड की जांच पर विचार करें।',
});

const PCOS: Insight = () => ({
  en: 'Consistent prolonged cycles detected. Gynecologist evaluation for PCOS / thyroid function is recommended.',
  hi: 'चक्र लगातार लंबे रहे हैं। PCOS / थायरॉइड की जांच के लिए स्त्री रोग विशेषज्ञ से मिलने की सलाह दी जाती है।',
});

export function assessCycleHealth(learned: LearnedCycle, isHi: boolean) {
  const isPolymenorrheic = learned.cycleLength < 21;
  const isOligomenorrheic = learned.cycleLength > 35;
  const insights = [
    learned.missedLogCount > 0 && MISSED_LOG,
    REGULARITY[learned.regularity],
    isOligomenorrheic && LONG_CYCLE,
    isPolymenorrheic && SHORT_CYCLE,
    learned.hasPcosPattern && PCOS,
  ].filter((insight) => insight !== false);

  return {
    cycleVariabilityCoeff: roundHalfUp((learned.spread / learned.cycleLength) * 1000) / 10,
    isPolymenorrheic,
    isOligomenorrheic,
    healthInsights: insights.map((insight) => insight(learned)[isHi ? 'hi' : 'en']),
  };
}
