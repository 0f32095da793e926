import type { Bilingual } from '@/base/text';
import type { AppTheme } from '@/theme/appTheme';
import { getCyclePhasePalette, type PhaseColorSet } from '@/theme/themes';
import type { PartnerDayStatus } from './dayMarks';
import type { ReceivedPayload } from './payload';

export type StatusPresentation = {
  bg: string;
  /** "transparent" for no outline. */
  border: string;
  text: string;
  dotColor: string | null;
  /** The dot is drawn hollow. */
  isRing: boolean;
  title: string;
  desc: string;
  badgeBg: string;
  badgeColor: string;
};

type Wording = Record<'title' | 'desc', Bilingual>;
type Look = Omit<StatusPresentation, keyof Wording | 'isRing'>;

const MARK_TEXTS: Record<PartnerDayStatus, Wording> = {
  period: {
    title: { en: 'Period Day', hi: 'मासिक धर्म अवधि' },
    desc: { en: 'Prioritize warmth, comfort snacks, and extra rest.', hi: 'गर्माहट, पानी और अतिरिक्त आराम का ध्यान रखें।' },
  },
  predicted: {
    title: { en: 'Predicted Period', hi: 'अनुमानित पीरियड' },
    desc: {
      en: 'Expected cycle window — good time to prepare comfort essentials.',
      hi: 'आगामी चक्र तिथि — जरूरी केयर तैयार रखने का अच्छा समय।',
    },
  },
  ovulation: {
    title: { en: 'Estimated Ovulation', hi: 'अनुमानित ओव्यूलेशन' },
    desc: { en: 'Peak fertility and typically higher energy window.', hi: 'शीर्ष उर्वरता और ऊर्जा का दिन।' },
  },
  fertile: {
    title: { en: 'Fertile Window', hi: 'उर्वर दिन' },
    desc: { en: 'Higher conception likelihood window.', hi: 'गर्भधारण की संभावना सामान्य से ज़्यादा।' },
  },
  pms: {
    title: { en: 'PMS Window', hi: 'पीएमएस चरण' },
    desc: {
      en: 'Pre-period sensitivity window — extra patience goes a long way.',
      hi: 'संवेदनशील दिन — अतिरिक्त धैर्य और शांत शाम मददगार होती है।',
    },
  },
  due: {
    title: { en: 'Estimated Due Date', hi: 'अनुमानित प्रसव तिथि' },
    desc: { en: 'Estimated arrival date shared in Expecting Mode.', hi: 'नन्हा मेहमान आने की संभावित तिथि।' },
  },
};

const REGULAR_DAY: Wording = {
  title: { en: 'Regular Cycle Day', hi: 'सामान्य चक्र दिवस' },
  desc: {
    en: 'No period or high-sensitivity phase marked on this date.',
    hi: 'इस दिन कोई विशेष चक्र अलर्ट चिह्नित नहीं है।',
  },
};
const PREGNANCY_DAY_TITLE = { en: 'Pregnancy Support Day', hi: 'गर्भावस्था देखभाल दिवस' };

const DUE_FILL = '#7C3AED';
const DUE_OUTLINE = '#6D28D9';

const solid = (bg: string, border = bg) => ({ bg, border, text: '#FFFFFF', dotColor: '#FFFFFF' });
const soft = ({ softBg, border, text, stroke }: PhaseColorSet) => ({ bg: softBg, border, text, dotColor: stroke });

function looksIn({ isDark, colors, semantics }: AppTheme): Record<PartnerDayStatus | 'regular', Look> {
  const { period, ovulation, pms } = getCyclePhasePalette(isDark);
  const periodBadge = { badgeColor: semantics.destructive, badgeBg: semantics.destructiveLight };
  const fertileBadge = { badgeColor: semantics.purple, badgeBg: semantics.purpleLight };
  return {
    period: { ...solid(period.stroke), ...periodBadge },
    predicted: { ...soft(period), ...periodBadge },
    ovulation: { ...solid(ovulation.stroke), ...fertileBadge },
    fertile: { ...soft(ovulation), ...fertileBadge },
    pms: { ...soft(pms), badgeColor: semantics.warning, badgeBg: semantics.warningLight },
    due: { ...solid(DUE_FILL, DUE_OUTLINE), badgeColor: DUE_FILL, badgeBg: semantics.purpleLight },
    regular: {
      bg: 'transparent',
      border: 'transparent',
      text: colors.textPrimary,
      dotColor: null,
      badgeColor: colors.textSecondary,
      badgeBg: colors.cardSecondary,
    },
  };
}

/** The look and the texts of a day's mark, or of a regular day when there is none. */
export function getStatusPresentation(
  status: PartnerDayStatus | null | undefined,
  { theme, isHi, payload }: { theme: AppTheme; isHi: boolean; payload?: ReceivedPayload | null },
): StatusPresentation {
  const language = isHi ? 'hi' : 'en';
  const look = { ...looksIn(theme)[status ?? 'regular'], isRing: status === 'predicted' };
  if (status) return { ...look, title: MARK_TEXTS[status].title[language], desc: MARK_TEXTS[status].desc[language] };
  return {
    ...look,
    title: (payload?.pregnancyMode ? PREGNANCY_DAY_TITLE : REGULAR_DAY.title)[language],
    desc: payload?.partnerTip || REGULAR_DAY.desc[language],
  };
}
