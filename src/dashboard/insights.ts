/*
 * Builds the five insight cards of the home, in a fixed order, from cycle data that is already
 * loaded. One set of texts, chosen by phase or by the reason the cycle is paused, feeds both the
 * first card and the nutrition card. The diary card depends on the latest note and the last one on
 * whether the cycle is paused, while the breathing card differs just by language. It keeps no
 * state and stores nothing, so it can be called again whenever the cycle or the language changes.
 */
import { formatDate } from '@/base/dates';
import { isOwnKey } from '@/base/guards';
import { isCyclePaused } from '@/prediction/cyclePause';
import type { CyclePhase } from '@/prediction/types';
import type { AppLanguage } from '@/storage/types';
import type { HomeCycle } from './homeData';

/**
 * Each id occurs exactly once in a result, so it can tell the cards apart.
 */
export type InsightId = 'phase' | 'nutrition' | 'diary' | 'mindfulness' | 'symptoms';
export type Insight = { id: InsightId; title: string; description: string };

/**
 * The title and description make up the phase card; the tip becomes the description of the
 * nutrition card.
 */
type PhaseTexts = Record<AppLanguage, { title: string; description: string; tip: string }>;

/**
 * Keyed by the phase type, so a phase added there won't compile until it has texts in both
 * languages.
 */
const PHASES: Record<CyclePhase, PhaseTexts> = {
  menstrual: {
    en: {
      title: 'Menstrual Phase & Renewal',
      description: 'Your body is resetting. Keep warm, rest when you can and drink plenty of water.',
      tip: 'Warm drinks, a bowl of lentil soup and a heat pad soothe cramps and fatigue.',
    },
    hi: {
      title: 'मासिक धर्म और शरीर का नवीनीकरण',
      description: 'आपका शरीर नई शुरुआत कर रहा है। खुद को गरम रखें, आराम करें और भरपूर पानी पिएं।',
      tip: 'गरम पेय, दाल का सूप और गरम सिकाई ऐंठन और थकान में राहत देते हैं।',
    },
  },
  follicular: {
    en: {
      title: 'Follicular Phase & Rising Energy',
      description: 'As estrogen climbs, energy and optimism return. A good time to begin a new habit.',
      tip: 'Fill your plate with fresh greens and fruit, and start the day with gentle movement.',
    },
    hi: {
      title: 'फॉलिक्युलर चरण और नया उत्साह',
      description: 'एस्ट्रोजन बढ़ने के साथ ऊर्जा और उमंग लौटती है। नई आदत शुरू करने का अच्छा समय है।',
      tip: 'थाली में ताज़ी हरी सब्ज़ियाँ और फल रखें, और दिन की शुरुआत हल्की कसरत से करें।',
    },
  },
  ovulatory: {
    en: {
      title: 'Ovulation & Peak Vitality',
      description: 'Estrogen and LH peak. Energy, communication and confidence are at their highest.',
      tip: 'A good time for a workout, for focused work and for the people you enjoy.',
    },
    hi: {
      title: 'ओव्यूलेशन और चरम जीवन शक्ति',
      description: 'एस्ट्रोजन और LH शिखर पर हैं। ऊर्जा, बातचीत और आत्मविश्वास अभी सबसे बेहतर रहते हैं।',
      tip: 'कसरत, ध्यान लगाकर काम करने और अपनों के साथ समय बिताने के लिए अच्छे दिन हैं।',
    },
  },
  luteal: {
    en: {
      title: 'Luteal Phase Focus',
      description: 'Progesterone takes the lead. You may feel like turning inward and making plans.',
      tip: 'Keep dinners light, and wind down without a screen before bed.',
    },
    hi: {
      title: 'ल्यूटियल चरण और अंतर्मुखी ऊर्जा',
      description: 'अब प्रोजेस्टेरोन का असर है। मन शांत रहने और आगे की योजना बनाने का हो सकता है।',
      tip: 'रात का खाना हल्का रखें और सोने से पहले कुछ देर स्क्रीन से दूर रहें।',
    },
  },
  pms: {
    en: {
      title: 'PMS Window & Gentle Care',
      description: 'Hormones drop before your period. Feeling sensitive or having cravings is natural.',
      tip: 'Magnesium-rich snacks like nuts, and calm evenings, ease tension and cravings.',
    },
    hi: {
      title: 'पीएमएस और कोमल संतुलन',
      description: 'पीरियड से पहले हार्मोन घटते हैं। भावुक होना या कुछ खाने की तलब होना स्वाभाविक है।',
      tip: 'मेवे और केले जैसे मैग्नीशियम वाले स्नैक और शांत शामें तनाव और तलब कम करती हैं।',
    },
  },
};

/**
 * For a paused cycle on a day that still counts as pregnant. It takes the place of the phase
 * texts, so its tip also lands on the nutrition card.
 */
const PREGNANCY: PhaseTexts = {
  en: {
    title: 'Pregnancy & Gentle Care',
    description: 'Your body is doing steady, quiet work. Rest when you need to and keep your check-ups.',
    tip: 'Small, regular meals and plenty of water help keep your energy even.',
  },
  hi: {
    title: 'गर्भावस्था और कोमल देखभाल',
    description: 'आपका शरीर लगातार मेहनत कर रहा है। ज़रूरत हो तो आराम करें और जाँच समय पर कराएं।',
    tip: 'थोड़ा-थोड़ा, समय पर खाना और भरपूर पानी दिन भर ऊर्जा बनाए रखते हैं।',
  },
};

/**
 * For a cycle that is paused without a pregnancy today, for instance when the child is already
 * there. The words name no phase and promise nothing about a next period.
 */
const WITHOUT_CYCLE: PhaseTexts = {
  en: {
    title: 'One Day at a Time',
    description: 'Water, sleep and a little fresh air go a long way. Be gentle with yourself today.',
    tip: 'Regular meals with greens, lentils and fruit help keep your strength up.',
  },
  hi: {
    title: 'एक-एक दिन, आराम से',
    description: 'पानी, नींद और थोड़ी ताज़ी हवा बहुत काम आती है। आज अपने साथ नरमी से पेश आएं।',
    tip: 'समय पर खाना, जिसमें हरी सब्ज़ियाँ, दाल और फल हों, ताकत बनाए रखता है।',
  },
};

/**
 * Picks the texts for both cards that depend on the cycle. The pause is checked before the phase,
 * because the prediction has a phase field even then, and its texts would speak of a cycle that
 * isn't running.
 */
function phaseTexts(cycle: HomeCycle): PhaseTexts {
  const { currentPhase } = cycle.prediction;
  if (isCyclePaused(cycle)) return cycle.isPregnant ? PREGNANCY : WITHOUT_CYCLE;
  // A phase that the table doesn't know falls back to the follicular texts. Without this the
  // lookup would give undefined, and reading a language from it would throw and take all five
  // cards along.
  return PHASES[isOwnKey(PHASES, currentPhase) ? currentPhase : 'follicular'];
}

/**
 * Better predictions are promised just while the cycle is tracked; during a pause the entries are
 * presented as something to look back on.
 */
const SIGNALS = {
  tracked: {
    en: "Log today's body signals and mood. Every entry makes your predictions better.",
    hi: 'आज शरीर और मन कैसा है, दर्ज करें। हर प्रविष्टि से आपके अनुमान बेहतर होते हैं।',
  },
  paused: {
    en: "Log today's body signals and mood. Looking back, you will see what does you good.",
    hi: 'आज शरीर और मन कैसा है, दर्ज करें। पीछे मुड़कर देखने पर पता चलेगा कि आपको क्या राहत देता है।',
  },
};

/**
 * Returns the title and description without an id, which the caller adds.
 */
function diaryInsight({ latestNote: note }: HomeCycle, language: AppLanguage) {
  const isHi = language === 'hi';
  // A note is also missing when the diary has a password or the security settings can't be read.
  // The general text therefore must not say that the diary is empty.
  if (!note) {
    return {
      title: isHi ? 'निजी डायरी व विचार' : 'Personal Journal',
      description: isHi
        ? 'अपने अनुभव और विचार लिखें। यह आपके डिवाइस पर 100% निजी और सुरक्षित रहता है।'
        : 'Capture thoughts, daily emotions, and reflections safely. 100% private to you.',
    };
  }
  // The stored creation time is turned into a date in the chosen language, in English for example
  // "Jun 17, 2026".
  const date = formatDate(new Date(note.createdAt), 'MMM d, yyyy', language);
  return {
    title: `${isHi ? 'हालिया प्रविष्टि: ' : 'Recent: '}"${note.title}"`,
    description: isHi
      ? `सहेजा गया: ${date} • डिवाइस पर सुरक्षित AES-256 एन्क्रिप्टेड।`
      : `Saved ${date} • AES-256 encrypted on device.`,
  };
}

/**
 * The order of the array is the order of the cards. The phase texts are looked up once, so the
 * first two cards can't speak of different phases.
 */
export function insightsFor(cycle: HomeCycle, language: AppLanguage): Insight[] {
  const isHi = language === 'hi';
  const texts = phaseTexts(cycle);
  // English serves for any language other than Hindi.
  const { title, description, tip } = isHi ? texts.hi : texts.en;
  return [
    { id: 'phase', title, description },
    { id: 'nutrition', title: isHi ? 'संतुलित पोषण व आहार' : 'Nourishment & Body Care', description: tip },
    { id: 'diary', ...diaryInsight(cycle, language) },
    {
      id: 'mindfulness',
      title: isHi ? 'माइंडफुल ब्रीदिंग' : 'Mindful Breathing',
      description: isHi
        ? '4-4-6 श्वास आज़माएं: 4 सेकंड साँस लें, 4 सेकंड रोकें और 6 सेकंड में छोड़ें।'
        : 'Try the 4-4-6 breath: in for 4 seconds, hold for 4, and slowly out for 6.',
    },
    {
      id: 'symptoms',
      title: isHi ? 'दैनिक स्वास्थ्य संकेत' : 'Daily Health Signals',
      description: SIGNALS[isCyclePaused(cycle) ? 'paused' : 'tracked'][language],
    },
  ];
}
