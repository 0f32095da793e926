import { WEB_URL } from '@/base/config';
import { formatDate } from '@/base/dates';
import { isOwnKey } from '@/base/guards';
import { titleOfKey } from '@/base/text';
import { PREGNANCY_TIP, phaseTip, remarkFor } from '@/partner/careTip';
import type { ReceivedPayload } from '@/partner/payload';
import { CARE_GUIDES } from '@/prediction/careGuides';
import { buildDelayRecommendations } from '@/prediction/delayAdvice';
import { phaseTitle } from '@/prediction/phases';
import { idOf, MOOD_NAMES_MAP, SYMPTOM_NAMES_MAP } from '@/reports/engine/symptomStats';
import type { AppLanguage } from '@/storage/types';
import { plainName } from '../core/plainName';

// A subject shows on a locked phone, so none tells of anybody's health.

/** The link carries no code: the app would take one for a referral. */
export function invitationLetter(trackerName: string, code: string, language: AppLanguage) {
  const name = plainName(trackerName);
  return {
    en: {
      subject: 'You are invited to Miravel',
      body: `${name} would like to share updates with you in Miravel.\n\nGet the app: ${WEB_URL}\n\nSign in to the app with this email address and enter the invite code ${code}. It works once, and only for you.\n\nIf you do not know the sender, you can ignore this letter.`,
    },
    hi: {
      subject: 'मिरावेल पर आपके लिए निमंत्रण',
      body: `${name} मिरावेल पर आपके साथ अपडेट साझा करना चाहती हैं।\n\nऐप यहाँ मिलेगा: ${WEB_URL}\n\nऐप में इसी ईमेल पते से साइन इन करें और निमंत्रण कोड ${code} दर्ज करें। यह सिर्फ़ एक बार और सिर्फ़ आपके लिए काम करता है।\n\nअगर आप भेजने वाले को नहीं जानते, तो इस पत्र को अनदेखा कर सकते हैं।`,
    },
  }[language];
}

type Line = [label: string, value: string | number | null | undefined | false];

/** Nothing for an entry that isn't in the app's own list. */
function nameIn(list: Record<string, string>, entry: string | undefined, language: AppLanguage): string | undefined {
  const id = idOf(entry ?? '');
  if (!isOwnKey(list, id)) return undefined;
  return language === 'hi' ? list[id] : titleOfKey(id);
}

const phaseName = ({ phaseKey, isLate, daysLate = 1, avgCycleLength = 28 }: ReceivedPayload, language: AppLanguage) =>
  isLate
    ? buildDelayRecommendations(daysLate, new Date(), avgCycleLength, language === 'hi').title
    : isOwnKey(CARE_GUIDES, phaseKey) && phaseTitle(phaseKey, language);

function careTip({ pregnancyMode, partnerTip, phaseKey }: ReceivedPayload, language: AppLanguage) {
  if (pregnancyMode) return PREGNANCY_TIP[language];
  return isOwnKey(CARE_GUIDES, phaseKey) ? phaseTip(phaseKey, language) + remarkFor(partnerTip, language) : undefined;
}

/** Of the whole payload: the filter may leave no text in it. */
export const languageOf = ({ cyclePhase, partnerTip }: Pick<ReceivedPayload, 'cyclePhase' | 'partnerTip'>) =>
  /\p{Script=Devanagari}/u.test(`${cyclePhase}${partnerTip}`) ? 'hi' : 'en';

/**
 * Takes the filtered payload: no screen of ours stands between a letter and its reader. Of its texts it takes only
 * what they mean, and says that in the app's own words: anybody can send us a payload.
 */
export function summaryLetter(trackerName: string, payload: ReceivedPayload, language: AppLanguage) {
  const pick = (en: string, hi: string) => (language === 'hi' ? hi : en);
  const longDate = (day?: string | null) => formatDate(day ?? '', pick('MMMM d, yyyy', 'd MMMM yyyy'), language);
  const symptoms = payload.symptomsToday?.flatMap((entry) => nameIn(SYMPTOM_NAMES_MAP, entry, language) ?? []);
  const lines: Line[] = [
    [pick('Pregnancy week', 'गर्भावस्था का सप्ताह'), payload.gestationWeek],
    // It outlives the pregnancy in her profile. The weeks end.
    [pick('Due date', 'प्रसव तिथि'), payload.gestationWeek && longDate(payload.dueDate)],
    [pick('Phase', 'चरण'), payload.cyclePhase && phaseName(payload, language)],
    [
      payload.isLate ? pick('Period expected', 'पीरियड अपेक्षित था') : pick('Next period', 'अगला पीरियड'),
      longDate(payload.nextPeriodDate),
    ],
    [pick('Estimated ovulation', 'अनुमानित ओव्यूलेशन'), longDate(payload.ovulationDate)],
    [pick('How you can help', 'आप कैसे सहयोग कर सकते हैं'), payload.partnerTip && careTip(payload, language)],
    [pick('Mood today', 'आज का मूड'), nameIn(MOOD_NAMES_MAP, payload.moodToday, language)],
    [pick('Symptoms today', 'आज के लक्षण'), symptoms?.join(', ')],
  ];
  const facts = lines.filter(([, value]) => value).map(([label, value]) => `${label}: ${value}`);
  const name = plainName(trackerName);
  return {
    subject: pick('An update from your partner on Miravel', 'मिरावेल पर आपकी साथी का अपडेट'),
    body: [
      pick(`${name} has shared an update with you.`, `${name} ने आपके साथ एक अपडेट साझा किया है।`),
      facts.join('\n'),
      pick('Open Miravel to see more.', 'और देखने के लिए मिरावेल खोलें।'),
    ]
      .filter(Boolean)
      .join('\n\n'),
  };
}

/** A due date put right, or a first look after weeks, may be her way into the pregnancy or out of it. */
const isNextWeek = (before: ReceivedPayload, after: ReceivedPayload) =>
  before.dueDate === after.dueDate && after.gestationWeek === (before.gestationWeek ?? Number.NaN) + 1;

/** She may well have opened the app to log the period that is due. */
const isPeriodAwaited = ({ daysUntilPeriod, isLate }: ReceivedPayload) => daysUntilPeriod === 0 || Boolean(isLate);

/**
 * Whether a letter is due. Takes filtered payloads, since its mere arrival tells of the change. That a pregnancy has
 * begun or ended is for her to tell, so it brings none.
 */
export function isChangeOfPhase(before: ReceivedPayload, after: ReceivedPayload): boolean {
  if (before.pregnancyMode || after.pregnancyMode) {
    return isNextWeek(before, after) && before.currentTrimester !== after.currentTrimester;
  }
  return Boolean(before.phaseKey && after.phaseKey) && before.phaseKey !== after.phaseKey && !isPeriodAwaited(after);
}
