/*
 * Turns the computed metrics into bilingual observations and derives recommendations from them.
 * Each subject has its own function that returns one insight or null, and the generator joins them
 * in a fixed order and drops the nulls. Cycle patterns need a minimum number of cycles, while
 * symptoms, hydration and thin history are judged whatever that number is. The recommendations are
 * built from the finished insights, so an insight has to exist before its advice can appear.
 */
import type { CycleRegularity } from '@/prediction/types';
import type {
  CycleMetrics,
  DataQuality,
  HealthMetrics,
  ReportInsight,
  ReportRecommendation,
  SymptomStat,
} from '../types';

/**
 * With fewer cycles than this, neither the regularity nor the recent change is reported.
 */
const MIN_CYCLES_FOR_PATTERN = 3;

/**
 * The Record type demands an entry for every regularity, so a value added to CycleRegularity fails
 * to compile until it has its text here. The entries are functions because the messages contain
 * the user's own figures.
 */
const REGULARITY: Record<CycleRegularity, (cycle: CycleMetrics) => ReportInsight> = {
  regular: ({ cycleVariabilityStdDev: stdDev, averageCycleLength: avg }) => ({
    id: 'cycle_regularity_high',
    category: 'CYCLE',
    severity: 'positive',
    insightKey: 'cycle_regularity_consistent',
    title: 'Consistent Cycle Rhythm',
    titleHi: 'नियमित मासिक धर्म चक्र',
    message: `Your recorded cycle lengths show minimal variation (±${stdDev} days), reflecting a predictable cycle pattern.`,
    messageHi: `आपके दर्ज चक्रों में बहुत कम अंतर (±${stdDev} दिन) है, जो एक सुसंगत चक्र पैटर्न दर्शाता है।`,
    recommendation: 'Continue regular period logging to maintain high prediction precision.',
    recommendationHi: 'उच्च अनुमान सटीकता बनाए रखने के लिए नियमित रूप से लॉगिंग जारी रखें।',
    supportingMetrics: { stdDev, avg },
  }),
  'slightly-variable': ({ cycleVariabilityStdDev: stdDev }) => ({
    id: 'cycle_regularity_moderate',
    category: 'CYCLE',
    severity: 'info',
    insightKey: 'cycle_regularity_slight_variance',
    title: 'Moderate Cycle Variance',
    titleHi: 'मामूली चक्र भिन्नता',
    message: `Your cycle lengths exhibit moderate variance (±${stdDev} days). A 2 to 4-day variation is common with stress, travel, or sleep routine shifts.`,
    messageHi: `आपके चक्रों में मध्यम अंतर (±${stdDev} दिन) पाया गया है। तनाव या नींद में बदलाव के साथ 2-4 दिनों का अंतर सामान्य जैविक विविधता है।`,
    recommendation: 'Track daily symptoms and hydration to help detect recurring phase cues.',
    recommendationHi: 'दैनिक लक्षण और पानी का सेवन ट्रैक करें ताकि शारीरिक संकेतों को बेहतर समझा जा सके।',
    supportingMetrics: { stdDev },
  }),
  // Quotes the shortest and longest cycle instead of the deviation that the other two entries use.
  irregular: ({ minCycleLength: min, maxCycleLength: max }) => ({
    id: 'cycle_regularity_variable',
    category: 'CYCLE',
    severity: 'notice',
    insightKey: 'cycle_regularity_higher_variance',
    title: 'Cycle Variability Observed',
    titleHi: 'चक्र में परिवर्तनशीलता दर्ज',
    message: `Your recorded cycles show a broader length span (ranging from ${min} to ${max} days). Predictions use an expanded window to accommodate this variability.`,
    messageHi: `आपके चक्रों में भिन्नता (${min} से ${max} दिन) देखी गई है। इस भिन्नता को ध्यान में रखते हुए व्यापक प्रेडिक्शन विंडो लागू की गई है।`,
    recommendation:
      'Consider consulting a healthcare provider if cycle length discrepancies continue over multiple months.',
    recommendationHi: 'यदि चक्रों में लंबे समय तक बड़ा अंतर बना रहे, तो डॉक्टर से सलाह लेना उचित रहता है।',
    supportingMetrics: { min, max },
  }),
};

/**
 * Compares the recent cycle average with the historical one. A positive delta means that cycles
 * have grown longer, a negative one that they have grown shorter.
 */
function recentChange(cycle: CycleMetrics): ReportInsight | null {
  const { cycleLengthDelta: delta, recentCycleAverage: recent, historicalCycleAverage: historical } = cycle;
  // The limit applies in both directions: a delta of 2 or -2 gives nothing, while 3 or -3 is
  // reported. The length trend in the trends table already reacts at 2 days, so it can show a
  // direction without an insight here.
  if (Math.abs(delta) < 3) return null;
  // Without `as const` the category and severity would widen to plain strings and no longer fit
  // the ReportInsight type.
  const facts = { category: 'CYCLE', severity: 'info', supportingMetrics: { delta, recent, historical } } as const;
  // Zero cannot reach this point, so whatever is not positive here is at most -3 and belongs to
  // the shorter branch.
  if (delta > 0) {
    return {
      id: 'recent_cycles_longer',
      ...facts,
      insightKey: 'recent_cycles_longer_than_baseline',
      title: 'Recent Cycles Have Lengthened',
      titleHi: 'हाल के चक्र थोड़े लंबे रहे हैं',
      message: `Your recent 3 cycles averaged ${recent} days, compared to your historical baseline of ${historical} days.`,
      messageHi: `आपके पिछले 3 चक्र औसतन ${recent} दिन के रहे हैं, जबकि आपका ऐतिहासिक औसत ${historical} दिन है।`,
      recommendation: 'Monitor stress, travel, and sleep patterns over the coming cycles.',
      recommendationHi: 'आने वाले महीनों में तनाव, यात्रा और नींद की आदतों पर ध्यान दें।',
    };
  }
  return {
    id: 'recent_cycles_shorter',
    ...facts,
    insightKey: 'recent_cycles_shorter_than_baseline',
    title: 'Recent Cycles Have Shortened',
    titleHi: 'हाल के चक्र थोड़े छोटे रहे हैं',
    message: `Your recent 3 cycles averaged ${recent} days, shorter than your historical baseline of ${historical} days.`,
    messageHi: `आपके पिछले 3 चक्र औसतन ${recent} दिन के रहे हैं, जो आपके ऐतिहासिक औसत ${historical} दिन से कम है।`,
    recommendation: 'Track flow intensity and notes if shorter cycles persist.',
    recommendationHi: 'यदि छोटे चक्र लगातार बने रहें, तो प्रवाह स्तर और लक्षणों को नोट करते रहें।',
  };
}

/**
 * Looks at the first entry only, so the list must arrive with the most frequent symptom in front,
 * as the symptom tally returns it.
 */
function topSymptom([top]: SymptomStat[]): ReportInsight | null {
  // An empty list leaves `top` undefined, and a symptom mentioned once is no pattern yet.
  if (!top || top.count < 2) return null;
  const { name, nameHi, count, percentageOfLogs: percentage } = top;
  return {
    id: 'top_symptom_frequency',
    category: 'SYMPTOMS',
    severity: 'info',
    insightKey: 'most_frequent_symptom_noted',
    title: `Primary Recorded Symptom: ${name}`,
    titleHi: `मुख्य दर्ज लक्षण: ${nameHi}`,
    message: `${name} was recorded across ${count} logged entries (${percentage}% of logged days in this timeframe).`,
    messageHi: `${nameHi} इस अवधि की ${count} प्रविष्टियों (${percentage}% लॉग दिवस) में दर्ज किया गया।`,
    recommendation: 'Review lifestyle remedies and wellness guides in Miravel Care for targeted relief.',
    recommendationHi: 'लक्षणों में राहत के लिए मिरावेल केयर के वेलनेस और आराम गाइड देखें।',
    supportingMetrics: { count, percentage },
  };
}

/**
 * Praises a good water intake, encourages a low one and stays silent in between. At 80 percent or
 * more it is positive, from 60 to 79 there is no insight, and below 60 comes the suggestion to
 * drink more.
 */
function hydration({ waterGoalCompletionPercent: percent, averageWaterLiters }: HealthMetrics): ReportInsight | null {
  // Null means that no water was logged at all, which must not be read as an intake of zero.
  if (percent === null) return null;
  // The percentage and the litres are worked out from the same average and are null together, so
  // the 0 mainly satisfies the type.
  const liters = averageWaterLiters ?? 0;
  if (percent >= 80) {
    // This insight carries no recommendation, and the list of recommendations therefore passes
    // over it.
    return {
      id: 'hydration_excellent',
      category: 'HYDRATION',
      severity: 'positive',
      insightKey: 'hydration_goal_met',
      title: 'Strong Hydration Habits',
      titleHi: 'सराहनीय जल सेवन',
      message: `Your logged water intake averaged ${liters}L daily, achieving ${percent}% of the daily hydration guideline.`,
      messageHi: `आपका औसत जल सेवन ${liters}L प्रतिदिन रहा, जो दैनिक लक्ष्य का ${percent}% है।`,
      supportingMetrics: { liters },
    };
  }
  if (percent >= 60) return null;
  return {
    id: 'hydration_room_for_improvement',
    category: 'HYDRATION',
    severity: 'info',
    insightKey: 'hydration_below_target',
    title: 'Hydration Target Opportunity',
    titleHi: 'जल सेवन में सुधार का अवसर',
    message: `Logged daily water averaged ~${liters}L. Reaching 2.0L to 2.5L daily supports hormonal balance and helps alleviate menstrual cramping.`,
    messageHi: `आपका दैनिक जल सेवन ~${liters}L दर्ज हुआ। प्रतिदिन 2.0L से 2.5L पानी पीना ऐंठन और थकान कम करने में सहायक होता है।`,
    recommendation: 'Use the home screen water tracker widget to log glasses throughout the day.',
    recommendationHi: 'दैनिक जल सेवन दर्ज करने के लिए होम स्क्रीन के वाटर ट्रैकर का उपयोग करें।',
  };
}

/**
 * Has keys only for the two levels that count as thin. A further level treated as thin needs its
 * own entry here.
 */
export const THIN_HISTORY_MESSAGES = {
  limited: {
    message: 'Based on 1 recorded cycle. Each new cycle log refines prediction boundaries and pattern insights.',
    messageHi: 'यह रिपोर्ट 1 दर्ज चक्र पर आधारित है। प्रत्येक नया चक्र अनुमानों को और बेहतर बनाता है।',
  },
  insufficient: {
    message: 'Log 2 to 3 complete menstrual cycles to establish personalized baseline analytics.',
    messageHi: 'व्यक्तिगत बेसलाइन एनालिटिक्स स्थापित करने के लिए 2-3 पूर्ण चक्र दर्ज करें।',
  },
};

function thinHistory({ level }: DataQuality): ReportInsight | null {
  // Besides ending early, this narrows the level to the two keys of the message table, which the
  // lookup below needs to compile.
  if (level === 'high' || level === 'moderate') return null;
  return {
    id: 'data_quality_refinement',
    category: 'DATA_QUALITY',
    severity: 'info',
    insightKey: 'log_more_cycles_guidance',
    title: 'History in Progress',
    titleHi: 'इतिहास संकलन जारी',
    ...THIN_HISTORY_MESSAGES[level],
    recommendation: 'Log both period start dates and end dates for highest estimation accuracy.',
    recommendationHi: 'सर्वोत्तम सटीकता के लिए पीरियड प्रारंभ और समाप्ति दोनों तारीखें दर्ज करें।',
  };
}

/** At most one observation on each subject, the most telling first. */
export function generateReportInsights(
  cycle: CycleMetrics,
  health: HealthMetrics,
  symptoms: SymptomStat[],
  quality: DataQuality,
): ReportInsight[] {
  // The regularity always yields an insight here, whereas the recent change may be null and is
  // removed below.
  const patterns =
    cycle.totalCyclesAnalyzed >= MIN_CYCLES_FOR_PATTERN
      ? [REGULARITY[cycle.regularity](cycle), recentChange(cycle)]
      : [];
  // The order of this array is the order of the report, because nothing sorts it later. A function
  // that finds nothing returns null and leaves no empty place behind.
  return [...patterns, topSymptom(symptoms), hydration(health), thinHistory(quality)].filter(
    (insight) => insight !== null,
  );
}

/**
 * Keeps the order of the insights. The prefix ties each recommendation to its source:
 * `hydration_below_target` is only a key, so the id comes from `hydration_room_for_improvement`
 * and becomes `rec_hydration_room_for_improvement`.
 */
export function recommendationsOf(insights: ReportInsight[]): ReportRecommendation[] {
  // Returning an empty array makes flatMap skip an insight without advice. Where only the Hindi
  // text is missing, the English one stands in for it.
  return insights.flatMap(({ id, recommendation: message, recommendationHi }) =>
    message ? { id: `rec_${id}`, message, messageHi: recommendationHi || message } : [],
  );
}
