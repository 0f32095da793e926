import { formatDate } from '@/base/dates';
import { filterPayload, isShared } from '@/partner/permissions';
import type { Permissions, SharedPayload } from './schema';

// A subject shows on a locked phone, so none tells of anybody's health.

export const invitationLetter = (trackerName: string, code: string) => ({
  subject: 'You are invited to Miravel',
  body: `${trackerName} would like to share updates with you in Miravel.\n\nSign in to the app with this email address and enter the invite code ${code}. It works once, and only for you.\n\nIf you do not know the sender, you can ignore this letter.`,
});

type Line = [label: string, value: string | number | null | undefined | false];

const longDate = (day?: string | null) => formatDate(day ?? '', 'MMMM d, yyyy');

function pregnancyLines(payload: SharedPayload, permissions: Permissions): Line[] {
  if (!isShared(permissions, 'share_pregnancy')) return [];
  return [
    ['Pregnancy week', payload.gestationWeek],
    ['Due date', longDate(payload.dueDate)],
    ['How you can help', payload.partnerTip],
  ];
}

function cycleLines(payload: SharedPayload, permissions: Permissions): Line[] {
  const sharesPhase = isShared(permissions, 'share_cycle_phase');
  return [
    ['Phase', sharesPhase && payload.cyclePhase],
    ['Next period', isShared(permissions, 'share_next_period') && longDate(payload.nextPeriodDate)],
    ['Estimated ovulation', isShared(permissions, 'share_fertility') && longDate(payload.ovulationDate)],
    ['How you can help', sharesPhase && payload.partnerTip],
  ];
}

/** No screen of ours stands between a letter and its reader, so every switch is applied here. */
export function summaryLetter(trackerName: string, unfiltered: SharedPayload, permissions: Permissions) {
  const payload = filterPayload(unfiltered, permissions);
  const lines: Line[] = [
    ...(payload.pregnancyMode ? pregnancyLines : cycleLines)(payload, permissions),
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

/** In a pregnancy the payload still names a cycle phase, which then means nothing: the trimester counts. */
const stageOf = (payload: SharedPayload) =>
  payload.pregnancyMode ? `trimester ${payload.currentTrimester}` : payload.phaseKey;

/** Whether a letter is due. Its mere arrival tells of the change, so a hidden one sends none. */
export function isSharedChangeOfPhase(before: SharedPayload | null, after: SharedPayload, permissions: Permissions) {
  const isVisible = isShared(permissions, after.pregnancyMode ? 'share_pregnancy' : 'share_cycle_phase');
  return isVisible && before !== null && stageOf(before) !== stageOf(after);
}
