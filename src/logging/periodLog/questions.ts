import { type DateKey, formatDate } from '@/base/dates';
import type { AppLanguage, PeriodLog } from '@/storage/types';

/** What she is asked before a tap on `day` costs `period` something, or puts a second one beside it. */
export type PeriodQuestion = { kind: 'second' | 'moveEnd' | 'delete'; period: PeriodLog; day: DateKey };

type Dates = Record<'start' | 'end' | 'day', string>;
type Wording = { title: string; description: string; confirmText: string };

const WORDINGS: Record<PeriodQuestion['kind'], (dates: Dates) => Record<AppLanguage, Wording>> = {
  second: ({ start, day }) => ({
    en: {
      title: 'Is this a new period?',
      description: `Your period from ${start} has no end yet. A new one on ${day} is counted as another cycle.`,
      confirmText: 'New period',
    },
    hi: {
      title: 'क्या यह नया पीरियड है?',
      description: `${start} से शुरू हुए पीरियड की समाप्ति अभी दर्ज नहीं है। ${day} का नया पीरियड अलग चक्र गिना जाएगा।`,
      confirmText: 'नया पीरियड',
    },
  }),
  moveEnd: ({ start, end, day }) => ({
    en: {
      title: "Change this period's end?",
      description: `Your period from ${start} is logged as ending on ${end}. It will end on ${day} instead.`,
      confirmText: 'Change end',
    },
    hi: {
      title: 'पीरियड की समाप्ति बदलें?',
      description: `${start} से शुरू हुए पीरियड की समाप्ति ${end} को दर्ज है। अब यह ${day} को समाप्त होगा।`,
      confirmText: 'बदलें',
    },
  }),
  delete: ({ start, end }) => ({
    en: {
      title: 'Delete this period?',
      description: `Without its start, your whole period from ${start}${end && ` to ${end}`} is deleted. Your daily logs stay.`,
      confirmText: 'Delete',
    },
    hi: {
      title: 'यह पीरियड हटाएं?',
      description: `प्रारंभ हटाने पर ${start} ${end ? `से ${end} तक का` : 'से शुरू हुआ'} पूरा पीरियड हट जाएगा। आपके दैनिक लॉग बने रहेंगे।`,
      confirmText: 'हटाएं',
    },
  }),
};

export function wordingOf({ kind, period, day }: PeriodQuestion, language: AppLanguage): Wording {
  const written = (date?: DateKey) => (date ? formatDate(date, 'd MMMM', language) : '');
  return WORDINGS[kind]({ start: written(period.startDate), end: written(period.endDate), day: written(day) })[
    language
  ];
}
