import { type DateKey, formatDate } from '@/base/dates';
import type { AppLanguage, PeriodLog } from '@/storage/types';

/**
 * What she is asked before a save or a tap on `day` starts a period that she may not mean, puts one beside `period`,
 * or costs that one something. A period that `isRunning` on the day has no end, and needs none to reach it.
 */
export type PeriodQuestion =
  | { kind: 'start' | 'bleeding'; day: DateKey }
  | { kind: 'second' | 'moveEnd' | 'delete'; period: PeriodLog; day: DateKey; isRunning?: boolean };

type Facts = Record<'start' | 'end' | 'day', string> & {
  isToday: boolean;
  /** The dates that the logged one takes on if the day is one of its own. */
  reach: Record<AppLanguage, string>;
  /** What the logged entry is called. */
  entry: Record<AppLanguage, string>;
};

const PERIOD = { en: 'period', hi: 'पीरियड' };
const BLEEDING = { en: 'bleeding', hi: 'रक्तस्राव' };

/** `otherText` is the answer that starts no period, `askText` the log sheet's button that asks. */
export type Wording = {
  title: string;
  description: string;
  confirmText: string;
  otherText?: string;
  askText?: string;
};

const WORDINGS: Record<PeriodQuestion['kind'] | 'moreBleeding', (facts: Facts) => Record<AppLanguage, Wording>> = {
  start: ({ day, isToday }) => ({
    en: {
      title: `Did your period start ${isToday ? 'today' : `on ${day}`}?`,
      description: 'What you have logged for this day is saved either way.',
      confirmText: 'Yes, it started',
      otherText: 'Only save the day',
    },
    hi: {
      title: `क्या आपका पीरियड ${isToday ? 'आज' : `${day} को`} शुरू हुआ?`,
      description: 'इस दिन के लिए आपने जो दर्ज किया है, वह दोनों ही तरह सहेजा जाएगा।',
      confirmText: 'हाँ, शुरू हुआ',
      otherText: 'सिर्फ़ दिन का लॉग सहेजें',
    },
  }),
  bleeding: () => ({
    en: {
      title: 'Is this your period?',
      description: 'Other bleeding, in a pregnancy or soon after, stays in your records but starts no cycle.',
      confirmText: 'Yes, my period',
      otherText: 'No, other bleeding',
    },
    hi: {
      title: 'क्या यह आपका पीरियड है?',
      description:
        'गर्भावस्था में या उसके कुछ समय बाद का रक्तस्राव पीरियड न हो, तो वह आपके रिकॉर्ड में रहता है, पर उससे चक्र शुरू नहीं होता।',
      confirmText: 'हाँ, पीरियड है',
      otherText: 'नहीं, यह पीरियड नहीं है',
    },
  }),
  second: ({ start, end, day, reach }) => ({
    en: {
      title: 'Is this a new period?',
      description: `You have logged a period from ${start}${end && ` to ${end}`}. A new one on ${day} is counted as another cycle.`,
      confirmText: 'New period',
      otherText: `Same period${reach.en}`,
    },
    hi: {
      title: 'क्या यह नया पीरियड है?',
      description: `आपने ${start} ${end ? `से ${end} तक का` : 'से शुरू हुआ'} पीरियड दर्ज किया है। ${day} का नया पीरियड अलग चक्र गिना जाएगा।`,
      confirmText: 'नया पीरियड',
      otherText: `वही पीरियड${reach.hi}`,
    },
  }),
  moreBleeding: ({ start, day, reach }) => ({
    en: {
      title: 'Is this your period?',
      description: `You have logged other bleeding from ${start}. A period on ${day} starts a new cycle.`,
      confirmText: 'Yes, my period',
      otherText: `Same bleeding${reach.en}`,
    },
    hi: {
      title: 'क्या यह आपका पीरियड है?',
      description: `आपने ${start} से ऐसा रक्तस्राव दर्ज किया है जो पीरियड नहीं है। ${day} के पीरियड से नया चक्र शुरू होगा।`,
      confirmText: 'हाँ, पीरियड है',
      otherText: `वही रक्तस्राव${reach.hi}`,
    },
  }),
  moveEnd: ({ start, end, day, entry }) => ({
    en: {
      title: `Change this ${entry.en}'s end?`,
      description: `Your ${entry.en} from ${start} is logged as ending on ${end}. It will end on ${day} instead.`,
      confirmText: 'Change end',
    },
    hi: {
      title: `${entry.hi} की समाप्ति बदलें?`,
      description: `${start} से शुरू हुए ${entry.hi} की समाप्ति ${end} को दर्ज है। अब यह ${day} को समाप्त होगा।`,
      confirmText: 'बदलें',
    },
  }),
  delete: ({ start, end, entry }) => ({
    en: {
      title: `Delete this ${entry.en}?`,
      description: `Your whole ${entry.en} from ${start}${end && ` to ${end}`} is deleted. Your daily logs stay.`,
      confirmText: 'Delete',
      askText: `Delete ${entry.en} from ${start}${end && ` to ${end}`}`,
    },
    hi: {
      title: `यह ${entry.hi} हटाएं?`,
      description: `${start} ${end ? `से ${end} तक का` : 'से शुरू हुआ'} आपका पूरा ${entry.hi} हट जाएगा। आपके दैनिक लॉग बने रहेंगे।`,
      confirmText: 'हटाएं',
      askText: `${start} ${end ? `से ${end} तक का` : 'से शुरू हुआ'} ${entry.hi} हटाएं`,
    },
  }),
};

export function wordingOf(question: PeriodQuestion, language: AppLanguage, today: DateKey): Wording {
  const { kind, day } = question;
  const { startDate = '', endDate = '', isNoPeriod = false } = 'period' in question ? question.period : {};
  const written = (date: DateKey) => date && formatDate(date, 'd MMMM', language);
  const on = written(day);
  const reach = day < startDate ? { en: `, from ${on}`, hi: `, ${on} से` } : { en: `, until ${on}`, hi: `, ${on} तक` };
  return WORDINGS[kind === 'second' && isNoPeriod ? 'moreBleeding' : kind]({
    start: written(startDate),
    end: written(endDate),
    day: on,
    isToday: day === today,
    reach: 'period' in question && question.isRunning ? { en: '', hi: '' } : reach,
    entry: isNoPeriod ? BLEEDING : PERIOD,
  })[language];
}
