/*
 * Holds the label and note for each phase of a day in English and Hindi, with the palette entry
 * that colours it. The table is keyed by `DayPhase`, so a phase added to that type without a line
 * here fails to compile. Several phases share a colour: fertile days use that of ovulation, and
 * the whole luteal phase that of PMS.
 */
import type { DayPhase } from '@/prediction/trackedCycle';
import type { CyclePhasePalette } from '@/theme/themes';

type Texts = { label: string; note: string };

/** A line without a `phase` takes the accent colour. */
type PhaseLine = { phase?: keyof CyclePhasePalette; en: Texts; hi: Texts };

/**
 * Used as it is for logged days and spread for predicted ones, where only the label is replaced. A
 * change to the notes here therefore shows on both.
 */
const MENSTRUAL: PhaseLine = {
  phase: 'period',
  en: { label: 'Menstrual Phase', note: 'Prioritize hydration, warmth, and restful pauses.' },
  hi: { label: 'मासिक धर्म चरण', note: 'कोमल गर्माहट, आराम और पर्याप्त पानी का ध्यान रखें।' },
};

/**
 * One note for the luteal days with and without PMS, which differ only in their label.
 */
const LUTEAL_NOTE = { en: 'Gentle pace, balanced meals, and restorative sleep.', hi: 'शांत दिनचर्या और संतुलित आहार लें।' };

/**
 * `normal` and `unknown` leave out the phase on purpose of the type above: they have no colour of
 * their own in the palette and take the accent.
 */
export const PHASE_LINES: Record<DayPhase, PhaseLine> = {
  'period-logged': MENSTRUAL,
  'period-predicted': {
    phase: 'period',
    en: { ...MENSTRUAL.en, label: 'Predicted Period' },
    hi: { ...MENSTRUAL.hi, label: 'अनुमानित पीरियड' },
  },
  ovulation: {
    phase: 'ovulation',
    en: { label: 'Ovulatory Phase', note: 'Peak fertility window with higher energy.' },
    hi: { label: 'ओव्यूलेशन चरण', note: 'सबसे उर्वर दिन, ऊर्जा भी ज़्यादा।' },
  },
  fertile: {
    phase: 'ovulation',
    en: { label: 'Fertile Window', note: 'Active fertile window.' },
    hi: { label: 'उर्वर दिन', note: 'इन दिनों गर्भधारण हो सकता है।' },
  },
  luteal: {
    phase: 'pms',
    en: { label: 'Luteal Phase', note: LUTEAL_NOTE.en },
    hi: { label: 'ल्यूटियल चरण', note: LUTEAL_NOTE.hi },
  },
  pms: {
    phase: 'pms',
    en: { label: 'Luteal Phase (PMS)', note: LUTEAL_NOTE.en },
    hi: { label: 'ल्यूटियल चरण (पीएमएस)', note: LUTEAL_NOTE.hi },
  },
  normal: {
    en: { label: 'Follicular Phase', note: 'Steady focus and rising physical energy.' },
    hi: { label: 'फॉलिक्युलर चरण', note: 'ताजगी और बढ़ती ऊर्जा का समय।' },
  },
  unknown: {
    en: { label: 'Selected Day', note: 'Track daily symptoms and wellness status.' },
    hi: { label: 'चयनित दिन', note: 'दैनिक लक्षण और स्वास्थ्य स्थिति दर्ज करें।' },
  },
};
