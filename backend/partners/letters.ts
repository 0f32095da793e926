import { WEB_URL } from '@/base/config';
import { formatDate } from '@/base/dates';
import { isExpectedDay } from '@/partner/careTip';
import type { ReceivedPayload } from '@/partner/payload';

// A subject shows on a locked phone, so none tells of anybody's health.

/** The link carries no code: the app would take one for a referral. */
export const invitationLetter = (trackerName: string, code: string) => ({
  subject: 'You are invited to Miravel',
  body: `${trackerName} would like to share updates with you in Miravel.\n\nGet the app: ${WEB_URL}\n\nSign in to the app with this email address and enter the invite code ${code}. It works once, and only for you.\n\nIf you do not know the sender, you can ignore this letter.`,
});

type Line = [label: string, value: string | number | null | undefined];

const longDate = (day?: string | null) => formatDate(day ?? '', 'MMMM d, yyyy');

/** Takes the filtered payload: no screen of ours stands between a letter and its reader. */
export function summaryLetter(trackerName: string, payload: ReceivedPayload) {
  const lines: Line[] = [
    ['Pregnancy week', payload.gestationWeek],
    ['Due date', longDate(payload.dueDate)],
    ['Phase', payload.cyclePhase],
    ['Next period', longDate(payload.nextPeriodDate)],
    ['Estimated ovulation', longDate(payload.ovulationDate)],
    ['How you can help', payload.partnerTip],
    ['Mood today', payload.moodToday],
    ['Symptoms today', payload.symptomsToday?.join(', ')],
  ];
  const facts = lines.filter(([, value]) => value).map(([label, value]) => `${label}: ${value}`);
  return {
    subject: 'An update from your partner on Miravel',
    body: [`${trackerName} has shared an update with you.`, facts.join('\n'), 'Open Miravel to see more.']
      .filter(Boolean)
      .join('\n\n'),
  };
}

/** A due date put right, or a first look after weeks, may be her way into the pregnancy or out of it. */
const isNextWeek = (before: ReceivedPayload, after: ReceivedPayload) =>
  before.dueDate === after.dueDate && after.gestationWeek === (before.gestationWeek ?? Number.NaN) + 1;

/** No phase has begun, whatever her phone calls the day. She may well have opened the app to log that period. */
const isPeriodAwaited = (payload: ReceivedPayload) => isExpectedDay(payload) || Boolean(payload.isLate);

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
