/*
 * Holds the advice for each cycle phase in each app language. PhaseCard looks up one guide by
 * language and then by phase, and shows its five texts as badge, title, description and two advice
 * tiles. The Record types make the table complete: a language or phase without a guide does not
 * compile, so the lookup needs no fallback.
 */
import type { CyclePhase } from '@/prediction/types';
import type { AppLanguage } from '@/storage/types';

/**
 * A prediction can also name 'pms', which loadGuidedPhase turns into 'luteal' before a guide is
 * looked up. A new member of CyclePhase would need a guide in both languages or an exclusion here.
 */
export type GuidedPhase = Exclude<CyclePhase, 'pms'>;

/** `phase` is the badge. Its days are those of a textbook cycle, not hers. */
export type PhaseGuide = { phase: string; title: string; desc: string; food: string; workout: string };

/**
 * The day ranges are plain text inside the badge and take no part in choosing a phase. They join
 * without a gap, 1–5, 6–12, 13–16 and 17–28, so a changed bound needs its neighbour changed too,
 * in both languages. Keep food and workout brief, as their tiles show three lines at most.
 */
export const PHASE_GUIDES: Record<AppLanguage, Record<GuidedPhase, PhaseGuide>> = {
  en: {
    menstrual: {
      phase: 'MENSTRUAL PHASE (DAYS 1–5)',
      title: 'Rest & Replenish Iron',
      desc: 'Estrogen and progesterone are at their lowest. Put rest, warmth and iron-rich meals first.',
      food: 'Spinach, lentils, dates, ginger tea.',
      workout: 'Slow walks, gentle yoga, stretching.',
    },
    follicular: {
      phase: 'FOLLICULAR PHASE (DAYS 6–12)',
      title: 'Rising Energy & Focus',
      desc: 'Estrogen is climbing, and energy often climbs with it. A good time to move more and start something new.',
      food: 'Sprouts, curd, oats, citrus fruit.',
      workout: 'Jogging, cycling, dancing.',
    },
    ovulatory: {
      phase: 'OVULATORY PHASE (DAYS 13–16)',
      title: 'Peak Energy Window',
      desc: 'Estrogen peaks around ovulation, and many women feel at their strongest. Warm up well and drink enough water.',
      food: 'Chickpeas, paneer, berries, coconut water.',
      workout: 'Strength training, running, swimming.',
    },
    luteal: {
      phase: 'LUTEAL PHASE (DAYS 17–28)',
      title: 'Calm & Comfort Care',
      desc: 'Progesterone rises, then falls before your period. Make room for sleep, calm and food rich in magnesium.',
      food: 'Bananas, almonds, dark chocolate.',
      workout: 'Yoga, Pilates, easy walks.',
    },
  },
  hi: {
    menstrual: {
      phase: 'मासिक धर्म चरण (दिन 1–5)',
      title: 'विश्राम और आयरन की पूर्ति',
      desc: 'इन दिनों एस्ट्रोजन और प्रोजेस्टेरोन सबसे कम होते हैं। आराम, गर्माहट और आयरन वाले खाने को सबसे आगे रखें।',
      food: 'पालक, दाल, खजूर, अदरक की चाय।',
      workout: 'धीमी सैर, हल्का योग, स्ट्रेचिंग।',
    },
    follicular: {
      phase: 'फॉलिक्युलर चरण (दिन 6–12)',
      title: 'बढ़ती ऊर्जा और एकाग्रता',
      desc: 'एस्ट्रोजन बढ़ रहा है और अक्सर उसके साथ ऊर्जा भी। कसरत बढ़ाने और कुछ नया शुरू करने का यह अच्छा समय है।',
      food: 'अंकुरित अनाज, दही, ओट्स, संतरा।',
      workout: 'जॉगिंग, साइकिल चलाना, डांस।',
    },
    ovulatory: {
      phase: 'ओव्यूलेटरी चरण (दिन 13–16)',
      title: 'शीर्ष ऊर्जा और उत्साह',
      desc: 'ओव्यूलेशन के आसपास एस्ट्रोजन सबसे ऊपर होता है और कई महिलाएं ज़्यादा चुस्त महसूस करती हैं। वार्म-अप करें और पानी पीती रहें।',
      food: 'चना, पनीर, जामुन, नारियल पानी।',
      workout: 'स्ट्रेंथ ट्रेनिंग, दौड़, तैराकी।',
    },
    luteal: {
      phase: 'ल्यूटियल चरण (दिन 17–28)',
      title: 'शांति और आत्म-देखभाल',
      desc: 'प्रोजेस्टेरोन पहले बढ़ता है, फिर पीरियड से पहले घटता है। नींद, सुकून और मैग्नीशियम वाले खाने का ध्यान रखें।',
      food: 'केला, बादाम, डार्क चॉकलेट।',
      workout: 'योग, पिलाटेस, आराम से टहलना।',
    },
  },
};
