import { type Bilingual, dayCount } from '@/base/text';
import { SHORTEST_CYCLE_GAP } from '@/prediction/history';
import { measuredFigures } from '../figures';
import type {
  CycleBreak,
  CycleMetrics,
  DataQuality,
  DoctorClinicalSummary,
  HealthMetrics,
  Interruptions,
  SymptomStat,
} from '../types';
import { pairedLists } from '../wording';
import { RECENT_CYCLES } from './cycleMetrics';

function chiefObservation(cycleMetrics: CycleMetrics, dataQuality: DataQuality): Bilingual {
  const { average, spread, duration } = measuredFigures({ cycleMetrics, dataQuality });
  if (average === null) {
    return {
      en: 'Limited empirical period records available for clinical cycle profiling.',
      hi: 'चिकित्सकीय विश्लेषण के लिए पर्याप्त मासिक धर्म रिकॉर्ड उपलब्ध नहीं हैं।',
    };
  }
  const clauses = pairedLists([
    spread !== null && { en: ` (±${spread}d variability)`, hi: ` (परिवर्तनशीलता ±${spread} दिन)` },
    duration !== null && {
      en: ` with typical period duration of ${dayCount(duration)}`,
      hi: ` और पीरियड की सामान्य अवधि ${duration} दिन`,
    },
  ]);
  return {
    en: `Patient exhibits an average menstrual cycle length of ${average} days${clauses.en.join('')}.`,
    hi: `मरीज़ का औसत मासिक धर्म चक्र ${average} दिन${clauses.hi.join('')} दर्ज है।`,
  };
}

function pregnancyPoint({ dueDate }: { dueDate?: string }): Bilingual {
  return {
    en: `Currently pregnant${dueDate ? ` (due date set in the app: ${dueDate})` : ''}.`,
    hi: `अभी गर्भवती हैं${dueDate ? ` (ऐप में प्रसव की संभावित तिथि: ${dueDate})` : ''}।`,
  };
}

function breakPoint({ from, until, days, isPregnancy }: CycleBreak): Bilingual {
  if (isPregnancy) {
    return until
      ? {
          en: `A pregnancy was recorded between ${from} and ${until}; this gap is not counted as a cycle.`,
          hi: `${from} और ${until} के बीच गर्भावस्था दर्ज है; यह अंतराल चक्र में नहीं गिना गया।`,
        }
      : {
          en: `A pregnancy was recorded after ${from}; no period has been logged since.`,
          hi: `${from} के बाद गर्भावस्था दर्ज है; तब से कोई पीरियड दर्ज नहीं हुआ।`,
        };
  }
  return until
    ? {
        en: `No period was logged for ${days} days, from ${from} to ${until}; this gap is left out of the averages.`,
        hi: `${from} से ${until} तक ${days} दिन कोई पीरियड दर्ज नहीं हुआ; यह अंतराल औसत में शामिल नहीं है।`,
      }
    : {
        en: `No period has been logged for ${days} days, since ${from}.`,
        hi: `${from} के बाद ${days} दिन से कोई पीरियड दर्ज नहीं हुआ है।`,
      };
}

const isShort = ({ isPregnancy, days }: CycleBreak): boolean => !isPregnancy && days < SHORTEST_CYCLE_GAP;

/** One point for all of them, since frequent bleeding would make a long list. */
function shortBreaksPoint(breaks: CycleBreak[]): Bilingual {
  const days = breaks.map(({ until }) => until).join(', ');
  return {
    en: `Bleeding began again in less than ${SHORTEST_CYCLE_GAP} days on ${days}; such gaps are left out of the averages.`,
    hi: `${days} को ${SHORTEST_CYCLE_GAP} दिन से कम समय में फिर रक्तस्राव शुरू हुआ; ऐसे अंतराल औसत में शामिल नहीं हैं।`,
  };
}

function bleedingPoint(days: string[]): Bilingual {
  return {
    en: `Bleeding was logged during or soon after a recorded pregnancy on ${days.join(', ')}; it is left out of the averages.`,
    hi: `दर्ज गर्भावस्था के दौरान या उसके कुछ समय बाद ${days.join(', ')} को रक्तस्राव दर्ज हुआ; यह औसत में शामिल नहीं है।`,
  };
}

function cyclePoints(cycle: CycleMetrics): (Bilingual | false)[] {
  const { totalCyclesAnalyzed: count, recentCycleAverage: recent, historicalCycleAverage: usual } = cycle;
  if (count === 0) return [];
  const range = `${cycle.minCycleLength}–${cycle.maxCycleLength}`;
  return [
    {
      en: `Cycle length range: ${range} days over ${count} recorded cycle(s).`,
      hi: `चक्र लंबाई विस्तार: ${count} दर्ज चक्रों में ${range} दिन।`,
    },
    count >= RECENT_CYCLES && {
      en: `Recent 3-cycle average: ${recent} days (Historical baseline: ${usual} days).`,
      hi: `हाल के 3 चक्रों का औसत: ${recent} दिन (ऐतिहासिक बेसलाइन: ${usual} दिन)।`,
    },
  ];
}

export function symptomPoint(symptoms: SymptomStat[]): Bilingual {
  const top = pairedLists(
    symptoms
      .slice(0, 3)
      .map(({ name, nameHi, count }) => ({ en: `${name} (${count}x)`, hi: `${nameHi} (${count} बार)` })),
  );
  return {
    en: `Most recurrent somatic/premenstrual symptoms: ${top.en.join(', ')}.`,
    hi: `सर्वाधिक दर्ज शारीरिक/पीएमएस लक्षण: ${top.hi.join(', ')}।`,
  };
}

function redFlags({
  totalCyclesAnalyzed: count,
  averageCycleLength: average,
  cycleVariabilityStdDev: spread,
}: CycleMetrics) {
  const isProlonged = count >= 2 && average > 38;
  const isShortened = count >= 2 && average < 21;
  const isErratic = count >= 3 && spread > 6;
  return pairedLists([
    isProlonged && {
      en: `Prolonged cycle length average (${average} days > 38 days) — assess for oligomenorrhea or anovulation.`,
      hi: `लंबा चक्र अंतराल (${average} दिन > 38 दिन) — ओलिगोमेनोरिया या ओव्यूलेशन मूल्यांकन अनुशंसित।`,
    },
    isShortened && {
      en: `Shortened cycle length average (${average} days < 21 days) — assess for polymenorrhea or luteal insufficiency.`,
      hi: `छोटा चक्र अंतराल (${average} दिन < 21 दिन) — पॉलीमेनोरिया या ल्यूटियल अपर्याप्तता मूल्यांकन अनुशंसित।`,
    },
    isErratic && {
      en: `High cycle irregularity (standard deviation: ±${spread} days).`,
      hi: `अत्यधिक चक्र अनियमितता (मानक विचलन: ±${spread} दिन)।`,
    },
  ]);
}

export function buildDoctorClinicalSummary(
  cycle: CycleMetrics,
  { bbtAverageCelsius }: HealthMetrics,
  symptoms: SymptomStat[],
  quality: DataQuality,
  { pregnancy, breaks = [], bleedings }: Interruptions = {},
): DoctorClinicalSummary {
  const observation = chiefObservation(cycle, quality);
  const flags = redFlags(cycle);
  const shortBreaks = breaks.filter(isShort);
  const points = pairedLists([
    pregnancy && pregnancyPoint(pregnancy),
    // What still lasts comes first: her averages don't tell of it.
    ...breaks.filter(({ until }) => !until).map(breakPoint),
    ...cyclePoints(cycle),
    ...breaks.filter((one) => one.until && !isShort(one)).map(breakPoint),
    shortBreaks.length > 0 && shortBreaksPoint(shortBreaks),
    bleedings && bleedingPoint(bleedings),
    symptoms.length > 0 && symptomPoint(symptoms),
    bbtAverageCelsius !== null && {
      en: `Basal body temperature baseline observed at ~${bbtAverageCelsius}°C.`,
      hi: `बेसल बॉडी टेम्परेचर का औसत ~${bbtAverageCelsius}°C दर्ज हुआ।`,
    },
    quality.level === 'insufficient' && {
      en: 'Data quality alert: Incomplete or limited user record count.',
      hi: 'डेटा गुणवत्ता सूचना: उपयोगकर्ता प्रविष्टियां सीमित हैं।',
    },
  ]);
  return {
    chiefObservation: observation.en,
    chiefObservationHi: observation.hi,
    clinicalPoints: points.en,
    clinicalPointsHi: points.hi,
    redFlagsNoted: flags.en,
    redFlagsNotedHi: flags.hi,
  };
}
