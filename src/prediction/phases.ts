import type { CycleDates } from './forecast';
import type { CyclePhase, DelayRecommendation } from './types';

type Wording = { title: string; description: string };

const STAGES = {
  untracked: {
    phase: 'follicular',
    en: {
      title: 'Ready to Track',
      description: 'Log your last period to begin personalized cycle and phase tracking.',
    },
    hi: { title: 'ट्रैकिंग के लिए तैयार', description: 'व्यक्तिगत चक्र और चरण अनुमान शुरू करने के लिए अपना पिछला पीरियड लॉग करें।' },
  },
  menstrual: {
    phase: 'menstrual',
    en: {
      title: 'Menstrual Phase',
      description: 'Your period is here. Focus on gentle movement, hydration, and self-care.',
    },
    hi: { title: 'मासिक धर्म चरण', description: 'आपका मासिक धर्म चल रहा है। आराम करें, पर्याप्त पानी पीएं और अपना ध्यान रखें।' },
  },
  follicular: {
    phase: 'follicular',
    en: {
      title: 'Follicular Phase',
      description: 'Estrogen levels rise as your body prepares for potential ovulation. Energy is increasing!',
    },
    hi: {
      title: 'फॉलिक्युलर चरण',
      description: 'एस्ट्रोजन का स्तर बढ़ रहा है। शरीर ओव्यूलेशन की तैयारी कर रहा है और ऊर्जा में वृद्धि हो रही है!',
    },
  },
  ovulatory: {
    phase: 'ovulatory',
    en: {
      title: 'Ovulatory Phase',
      description: 'Peak fertility window! High energy, mood boost, and heightened confidence.',
    },
    hi: { title: 'ओव्यूलेटरी चरण', description: 'सबसे उर्वर दिन! उच्च ऊर्जा, बेहतर मनोदशा और आत्मविश्वास में वृद्धि।' },
  },
  luteal: {
    phase: 'luteal',
    en: {
      title: 'Luteal Phase',
      description: 'Progesterone dominates. You may feel more introspective. Great time for cozy routine.',
    },
    hi: { title: 'ल्यूटियल चरण', description: 'प्रोजेस्टेरोन हार्मोन प्रभावी है। आराम करने और स्वस्थ आहार लेने का सही समय।' },
  },
  pms: {
    phase: 'pms',
    en: {
      title: 'PMS Window',
      description: 'Pre-menstrual symptoms may arise. Rest up, stay hydrated, and practice stress relief.',
    },
    hi: { title: 'पीएमएस चरण', description: 'पीरियड-पूर्व लक्षण महसूस हो सकते हैं। विश्राम करें और तनाव मुक्त रहें।' },
  },
} satisfies Record<string, { phase: CyclePhase; en: Wording; hi: Wording }>;

type Position = {
  today: Date;
  dates: CycleDates;
  isTracking: boolean;
  isPeriodDay: boolean;
  delay: DelayRecommendation | null;
};

function stageOf({ today, dates, isTracking, isPeriodDay }: Position): keyof typeof STAGES {
  if (!isTracking) return 'untracked';
  if (isPeriodDay) return 'menstrual';
  if (today < dates.fertileWindowStart) return 'follicular';
  if (today <= dates.fertileWindowEnd) return 'ovulatory';
  return today < dates.pmsWindowStart ? 'luteal' : 'pms';
}

export function describePhase(position: Position, isHi: boolean): Wording & { phase: CyclePhase } {
  const { delay } = position;
  if (delay) return { phase: 'pms', title: delay.title, description: delay.subtitle };
  const { phase, en, hi } = STAGES[stageOf(position)];
  return { phase, ...(isHi ? hi : en) };
}

export const UNTRACKED_WORDING = STAGES.untracked;

export const phaseTitle = (phase: CyclePhase, language: 'en' | 'hi'): string => STAGES[phase][language].title;
