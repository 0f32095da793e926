/*
 * Puts the cycle's state into the ring's words, in Hindi or English, for her or for a partner. An
 * active period is tested first, then lateness, and what is left is a countdown.
 */
import { type Bilingual, countOf } from '@/base/text';
import type { CyclePrediction } from '@/prediction/types';

export type RingStatus =
  | { kind: 'active' | 'late'; text: string }
  /** In pieces, since the number stands out. */
  | { kind: 'countdown'; text: string; before: string; days: number; after: string };

type Viewer = { isHi: boolean; isPartnerView?: boolean; partnerName?: string };

/** A longer one would push the news out of the ring's two lines. */
const LONGEST_NAME_IN_RING = 14;

function activeText({ isHi, isPartnerView, partnerName }: Viewer): string {
  if (!isPartnerView) return isHi ? 'पीरियड जारी है' : 'Period Active';
  if (!isHi) return 'Her Period Active';
  // The name appears only in Hindi, and only up to 14 UTF-16 units, where vowel signs count too:
  // 'आशा' has 3.
  return partnerName && partnerName.length <= LONGEST_NAME_IN_RING ? `${partnerName} का पीरियड जारी` : 'पीरियड जारी';
}

export const lateText = (days: number): Bilingual => ({ en: `${countOf(days, 'Day')} Late`, hi: `${days} दिन की देरी` });

export function ringStatus(
  cycle: Pick<CyclePrediction, 'isPeriodActive' | 'isLate' | 'daysLate' | 'daysUntilNextPeriod'>,
  viewer: Viewer,
): RingStatus {
  const { daysLate, daysUntilNextPeriod: days } = cycle;
  if (cycle.isPeriodActive) return { kind: 'active', text: activeText(viewer) };
  if (cycle.isLate) return { kind: 'late', text: lateText(daysLate)[viewer.isHi ? 'hi' : 'en'] };
  // One day left gives '1 day until period'. `text` is the three pieces joined, so both forms read
  // alike.
  const [before, after] = viewer.isHi ? ['पीरियड में ', ' दिन शेष'] : ['', ` ${days === 1 ? 'day' : 'days'} until period`];
  return { kind: 'countdown', text: `${before}${days}${after}`, before, days, after };
}
