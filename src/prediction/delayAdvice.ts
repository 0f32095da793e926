import { formatDate } from '@/base/dates';
import { countOf } from '@/base/text';
import type { DelayRecommendation, LateSeverity } from './types';

type Delay = { days: number; expectedOn: string; cycleLength: number; hasPcosPattern: boolean };
type Wording = (delay: Delay) => Omit<DelayRecommendation, 'severity'>;
type Advice = { severity: LateSeverity; en: Wording; hi: Wording };

const ADVICE: (Advice & { upToDays: number })[] = [
  {
    upToDays: 0,
    severity: 'none',
    en: () => ({
      title: 'Cycle On Schedule',
      subtitle: 'Your cycle is tracking on schedule.',
      actionableTips: [],
      medicalAdvisory: '',
    }),
    hi: () => ({
      title: 'चक्र सामान्य है',
      subtitle: 'मासिक धर्म नियत समय पर है',
      actionableTips: [],
      medicalAdvisory: '',
    }),
  },
  {
    upToDays: 3,
    severity: 'mild',
    en: ({ days, expectedOn }) => ({
      title: `Period ${countOf(days, 'Day')} Late (Mild Delay)`,
      subtitle: `Expected on ${expectedOn}. 1-3 day variations are common due to stress, travel, or sleep changes.`,
      actionableTips: [
        'Stay hydrated (2.5 - 3L of water daily)',
        'Practice light yoga & 5-minute deep breathing to regulate stress',
        'Reduce excessive caffeine & refined sugar',
        'Keep tracking any symptoms (cramps, bloating, mood)',
      ],
      medicalAdvisory: 'Tip: 1-3 days variation is normal biological variance. Rest and monitor.',
    }),
    hi: ({ days, expectedOn }) => ({
      title: `पीरियड में ${days} दिन देरी (मामूली देरी)`,
      subtitle: `${expectedOn} को अपेक्षित था। तनाव, यात्रा या नींद में बदलाव से 1-3 दिन का अंतर आम है।`,
      actionableTips: [
        'पर्याप्त पानी पिएं (रोज़ 2.5 - 3 लीटर)',
        'तनाव कम करने के लिए हल्का योग करें और 5 मिनट गहरी सांस लें',
        'ज़्यादा कैफ़ीन और चीनी से बचें',
        'लक्षण दर्ज करती रहें (ऐंठन, पेट फूलना, मूड)',
      ],
      medicalAdvisory: 'सुझाव: 1-3 दिन का अंतर स्वाभाविक है। आराम करें और नज़र रखें।',
    }),
  },
  {
    upToDays: 7,
    severity: 'moderate',
    en: ({ days, cycleLength }) => ({
      title: `Period ${days} Days Delayed (Moderate Delay)`,
      subtitle: `Your period is ${days} days past your baseline ${cycleLength}-day cycle.`,
      actionableTips: [
        'Consider taking a home pregnancy test if sexually active',
        'Use warm compress & soothing herbal tea (ginger/chamomile)',
        'Incorporate magnesium-rich foods (spinach, almonds, dark chocolate)',
        'Maintain a strict 7-8 hour sleep schedule',
      ],
      medicalAdvisory: 'Advice: If pregnancy test is negative, focus on stress reduction & restful sleep.',
    }),
    hi: ({ days, cycleLength }) => ({
      title: `पीरियड ${days} दिन विलंबित (मध्यम देरी)`,
      subtitle: `आपके ${cycleLength} दिन के सामान्य चक्र के हिसाब से पीरियड में ${days} दिन की देरी है।`,
      actionableTips: [
        'यौन रूप से सक्रिय हों तो घर पर प्रेगनेंसी टेस्ट करने पर विचार करें',
        'गर्म सिकाई करें और हर्बल चाय (अदरक/कैमोमाइल) पिएं',
        'मैग्नीशियम से भरपूर चीज़ें खाएं (पालक, बादाम, डार्क चॉकलेट)',
        'रोज़ तय समय पर 7-8 घंटे की नींद लें',
      ],
      medicalAdvisory: 'सलाह: प्रेगनेंसी टेस्ट नेगेटिव हो तो तनाव घटाने और अच्छी नींद पर ध्यान दें।',
    }),
  },
  {
    upToDays: 14,
    severity: 'high',
    en: ({ days }) => ({
      title: `Significant Delay (${days} Days Late)`,
      subtitle:
        'Significant cycle delay detected. Delayed ovulation, thyroid balance, or hormonal changes may be factors.',
      actionableTips: [
        'Schedule a consultation with a certified gynecologist',
        'Retest home pregnancy test for accuracy (if active)',
        'Note down recent weight changes, new medication, or intense workouts',
        'Log all symptoms & spotting details in Miravel Care',
      ],
      medicalAdvisory:
        'Clinical Note: Consulting a gynecologist for a routine ultrasound & hormone check (TSH/Prolactin) is recommended.',
    }),
    hi: ({ days }) => ({
      title: `पीरियड में ${days} दिन की देरी`,
      subtitle: 'चक्र में काफ़ी देरी है। देर से ओव्यूलेशन, थायरॉइड या हार्मोन में बदलाव इसकी वजह हो सकते हैं।',
      actionableTips: [
        'प्रमाणित स्त्री रोग विशेषज्ञ से परामर्श का समय लें',
        'पक्का करने के लिए प्रेगनेंसी टेस्ट दोबारा करें (यदि यौन रूप से सक्रिय हों)',
        'वज़न में हाल के बदलाव, नई दवा या कड़े व्यायाम को नोट करें',
        'सभी लक्षण और स्पॉटिंग का विवरण मिरावेल केयर ऐप में दर्ज करें',
      ],
      medicalAdvisory:
        'चिकित्सकीय नोट: सामान्य अल्ट्रासाउंड और हार्मोन जांच (TSH/प्रोलैक्टिन) के लिए स्त्री रोग विशेषज्ञ से मिलने की सलाह दी जाती है।',
    }),
  },
  {
    upToDays: 35,
    severity: 'high',
    en: ({ days }) => ({
      title: `Period Delayed by ${days} Days`,
      subtitle: `Your period is delayed by ${days} days. Extended luteal phase or anovulatory delay may be occurring.`,
      actionableTips: [
        'Schedule an evaluation with a gynecologist',
        'Confirm pregnancy test status if applicable',
        'Prioritize glycemic control & omega-3 rich nutrition',
        'Log cramping, fatigue, or mood shifts in ZididevOved',
      ],
      medicalAdvisory: 'Clinical Guidance: Delays of 15-35 days warrant clinical consultation & hormone check.',
    }),
    hi: ({ days }) => ({
      title: `पीरियड ${days} दिन विलंबित`,
      subtitle: `आपके पीरियड में ${days} दिन की देरी है। लंबा ल्यूटियल चरण या ओव्यूलेशन न होना इसकी वजह हो सकती है।`,
      actionableTips: [
        'स्त्री रोग विशेषज्ञ से जांच का समय लें',
        'लागू हो तो प्रेगनेंसी टेस्ट से पुष्टि करें',
        'ब्लड शुगर संतुलित रखें और ओमेगा-3 से भरपूर भोजन लें',
        'ऐंठन, थकान या मूड में बदलाव ZididevOved में दर्ज करें',
      ],
      medicalAdvisory: 'चिकित्सकीय मार्गदर्शन: 15-35 दिन की देरी पर डॉक्टर से परामर्श और हार्मोन जांच ज़रूरी है।',
    }),
  },
];

const EXTENDED_DELAY: Advice = {
  severity: 'extended_cycle',
  en: ({ days, hasPcosPattern }) => ({
    title: `Extended Period Delay (${days} Days Late)`,
    subtitle: `Your period is delayed by ${days} days. This frequently occurs during anovulatory cycles, severe stress, or PCOS hormonal shifts.`,
    actionableTips: [
      'Consult a certified gynecologist for a clinical evaluation',
      'Request a comprehensive hormone panel (TSH, Prolactin, LH/FSH ratio)',
      'Retest home pregnancy test for confirmation if active',
      'Track any symptoms, spotting, or pelvic pressure in ZididevOved',
    ],
    medicalAdvisory: hasPcosPattern
      ? 'PCOS Indicator: Historical logs reflect prolonged cycles. Specialist evaluation is advised.'
      : 'Clinical Guidance: Period delays exceeding 35-46 days warrant gynecologist evaluation and hormone checks.',
  }),
  hi: ({ days, hasPcosPattern }) => ({
    title: `पीरियड में ${days} दिन की देरी`,
    subtitle: `आपके पीरियड में ${days} दिन की देरी है। ऐसा अक्सर बिना ओव्यूलेशन वाले चक्र, अधिक तनाव या PCOS के हार्मोनल बदलावों में होता है।`,
    actionableTips: [
      'जांच के लिए प्रमाणित स्त्री रोग विशेषज्ञ से मिलें',
      'पूरी हार्मोन जांच करवाएं (TSH, प्रोलैक्टिन, LH/FSH अनुपात)',
      'यौन रूप से सक्रिय हों तो पुष्टि के लिए प्रेगनेंसी टेस्ट दोबारा करें',
      'कोई भी लक्षण, स्पॉटिंग या पेल्विक दबाव ZididevOved में दर्ज करें',
    ],
    medicalAdvisory: hasPcosPattern
      ? 'PCOS संकेत: पिछले रिकॉर्ड में लंबे चक्र दिखते हैं। विशेषज्ञ से जांच की सलाह दी जाती है।'
      : 'चिकित्सकीय मार्गदर्शन: 35-46 दिन से अधिक देरी पर स्त्री रोग विशेषज्ञ से परामर्श और हार्मोन जांच ज़रूरी है।',
  }),
};

export function buildDelayRecommendations(
  daysLate: number,
  expectedStart: Date,
  cycleLength: number,
  isHi: boolean,
  hasPcosPattern = false,
): DelayRecommendation {
  const { severity, en, hi } = ADVICE.find(({ upToDays }) => daysLate <= upToDays) ?? EXTENDED_DELAY;
  const expectedOn = formatDate(expectedStart, 'MMM d');
  return { severity, ...(isHi ? hi : en)({ days: daysLate, expectedOn, cycleLength, hasPcosPattern }) };
}
