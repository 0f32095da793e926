/*
 * Supplies the wording of the widgets in English and Hindi, as two tables of the same shape.
 * `widgetTexts` hands out one whole table, and callers read plain strings from it or call an entry
 * with a number of days or weeks. The English table sets the shape, so an entry is added there
 * first and the Hindi one fails to compile until it follows. Pregnancy wording is taken from the
 * partner module, so both places say the same.
 */
import { dayCount } from '@/base/text';
import { daysToDueDate, PREGNANCY_JOURNEY, weekText } from '@/partner/wording';
import type { CyclePhase } from '@/prediction/types';

type PhaseTexts = { energyText: string; focusText: string; restText: string };

const phase = (energyText: string, focusText: string, restText: string): PhaseTexts => ({
  energyText,
  focusText,
  restText,
});

/**
 * Names the three fields without saying anything about them. The `pms` phase uses it in both
 * languages, so its labels stay English in Hindi too.
 */
export const PLAIN_LABELS = phase('Energy', 'Focus', 'Rest');

/**
 * Not marked `as const`, so the strings widen to `string` and the Hindi table may hold other
 * words. `satisfies` makes sure that no cycle phase is left out.
 */
const ENGLISH = {
  periodActive: 'Period in progress',
  // `dayCount` takes care of the singular: 1 gives "Delayed (1 day)".
  late: (days: number) => `Delayed (${dayCount(days)})`,
  expectedToday: 'Period expected today',
  expectedTomorrow: 'Period expected tomorrow',
  expectedIn: (days: number) => `Next period in ${dayCount(days)}`,
  today: 'today',
  tomorrow: 'tomorrow',
  // The plural is fixed, so 0 and 1 belong to `today` and `tomorrow`; 1 would read "in 1 days".
  inDays: (days: number) => `in ${days} days`,
  estimated: 'Estimated',
  wellnessTitle: '5-min breathing for a calmer mind',
  fertility: {
    peak: { fertilityTitle: 'Peak', fertilitySubtitle: 'Fertile window' },
    low: { fertilityTitle: 'Low', fertilitySubtitle: 'Menstrual flow' },
    normal: { fertilityTitle: 'Normal', fertilitySubtitle: 'Regular day' },
  },
  phases: {
    menstrual: phase('Gentle', 'Soft', '8-9h'),
    follicular: phase('High', 'Sharp', '7-8h'),
    ovulatory: phase('Peak', 'Active', '7h'),
    luteal: phase('Steady', 'Deep', '8h'),
    pms: PLAIN_LABELS,
  } satisfies Record<CyclePhase, PhaseTexts>,
  masked: {
    statusText: 'Cycle information hidden',
    phaseName: 'Wellness Mode',
    nextPeriodCountdown: 'Private',
    ovulationStatus: 'Protected',
    fertilityTitle: 'Active',
    fertilitySubtitle: 'Privacy Mode',
  },
  partner: {
    unlinkedPhase: 'Partner Mode',
    unlinkedStatus: 'Link partner to view live status',
    noDates: 'No cycle dates for now',
    maskedPhase: 'Partner Care',
    maskedStatus: 'Partner update protected',
    periodActive: 'Her period is active',
    // The bare "d" reads the same for one day and for several, so no plural is needed.
    late: (days: number) => `Her cycle ${days}d late`,
    expectedIn: (days: number) => `Her period in ${days}d`,
    week: (week: number) => weekText(week).en,
    dueIn: (days: number) => daysToDueDate(days).en,
    pregnant: PREGNANCY_JOURNEY.en,
  },
};

export type WidgetTexts = typeof ENGLISH;

const HINDI: WidgetTexts = {
  periodActive: 'पीरियड जारी है',
  // The Hindi word for day has one form here for one and for many, so the number goes in directly,
  // without `dayCount`.
  late: (days) => `विलंबित (${days} दिन)`,
  expectedToday: 'पीरियड आज अपेक्षित है',
  expectedTomorrow: 'पीरियड कल अपेक्षित है',
  expectedIn: (days) => `अगला पीरियड ${days} दिन में`,
  today: 'आज',
  tomorrow: 'कल',
  inDays: (days) => `${days} दिन में`,
  estimated: 'अनुमानित',
  wellnessTitle: '5 मिनट का प्राणायाम / ध्यान',
  fertility: {
    peak: { fertilityTitle: 'उच्च', fertilitySubtitle: 'गर्भधारण संभावना' },
    low: { fertilityTitle: 'कम', fertilitySubtitle: 'पीरियड प्रवाह' },
    normal: { fertilityTitle: 'सामान्य', fertilitySubtitle: 'नियमित दिवस' },
  },
  phases: {
    menstrual: phase('सौम्य', 'शांत', 'प्राथमिक'),
    follicular: phase('सक्रिय', 'तेज', 'नियमित'),
    ovulatory: phase('शिखर', 'सामाजिक', 'संतुलित'),
    luteal: phase('स्थिर', 'गहन', 'विश्राम'),
    pms: PLAIN_LABELS,
  },
  masked: {
    statusText: 'चक्र जानकारी सुरक्षित',
    phaseName: 'वेलनेस मोड',
    nextPeriodCountdown: 'गोपनीय',
    ovulationStatus: 'सुरक्षित',
    fertilityTitle: 'सक्रिय',
    fertilitySubtitle: 'गोपनीय मोड',
  },
  partner: {
    unlinkedPhase: 'पार्टनर मोड',
    unlinkedStatus: 'पार्टनर से जुड़ें',
    noDates: 'अभी चक्र की कोई तिथि नहीं',
    maskedPhase: 'पार्टनर देखभाल',
    maskedStatus: 'पार्टनर अपडेट सुरक्षित',
    periodActive: 'पार्टनर का पीरियड जारी है',
    late: (days) => `${days} दिन विलंबित`,
    expectedIn: (days) => `पीरियड ${days} दिन में`,
    week: (week) => weekText(week).hi,
    dueIn: (days) => daysToDueDate(days).hi,
    pregnant: PREGNANCY_JOURNEY.hi,
  },
};

export const widgetTexts = (isHindi: boolean): WidgetTexts => (isHindi ? HINDI : ENGLISH);
