import { type Bilingual, textOf } from '@/base/text';
import { CARE_GUIDES } from '@/prediction/careGuides';
import type { CyclePhase } from '@/prediction/types';

type Remark = Bilingual & { about: 'symptoms' | 'moods'; signs: string[] };

/**
 * What a care tip may end with; the first that applies is taken. A remark is recognised by its wording when
 * it has to be hidden, so a reworded one must stay listed for as long as some phone still sends it.
 */
const TIP_REMARKS: Remark[] = [
  {
    about: 'symptoms',
    signs: ['cramp'],
    en: ' Cramps logged today—offer a warm compress and extra rest.',
    hi: ' आज ऐंठन दर्ज है—गर्म सिकाई और आराम दें।',
  },
  {
    about: 'symptoms',
    signs: ['headache', 'migraine'],
    en: ' Headache logged today—keep lighting soft and noise low.',
    hi: ' सिरदर्द दर्ज है—शांत, कम रोशनी वाला माहौल रखें।',
  },
  {
    about: 'moods',
    signs: ['anx', 'sad', 'stress'],
    en: ' Feeling emotionally sensitive today—listen warmly and reassure her.',
    hi: ' आज भावनात्मक संवेदनशीलता है—बिना सलाह दिए प्यार से सुनें।',
  },
];

export const PREGNANCY_TIP = {
  en: 'Support her pregnancy journey with love. Keep her hydrated, encourage gentle rest, and celebrate each milestone.',
  hi: 'गर्भावस्था यात्रा में उनका पूरा ध्यान रखें। समय पर पोषण, पानी और आराम का ख्याल रखें।',
};

export function findTipRemark(logged: Record<Remark['about'], string[]>): Remark | undefined {
  return TIP_REMARKS.find(({ about, signs }) =>
    logged[about].some((label) => signs.some((sign) => label.toLowerCase().includes(sign))),
  );
}

export function phaseTip(phase: CyclePhase, language: keyof Bilingual): string {
  const guide = CARE_GUIDES[phase];
  const [summary, actions] =
    language === 'hi' ? [guide.summaryHi, guide.quickActionsHi] : [guide.summary, guide.quickActions];
  return `${summary} (${actions.slice(0, 2).join(' • ')})`;
}

/** The remark that a tip carries, in the tip's language. */
export function remarkIn(tip?: string) {
  const wordings = TIP_REMARKS.flatMap((remark) =>
    (['en', 'hi'] as const).map((language) => ({ ...remark, language, text: remark[language] })),
  );
  return wordings.find(({ text }) => textOf(tip).includes(text));
}

/** That remark in the reader's language, which may be another than hers. */
export const remarkFor = (tip: string | undefined, language: keyof Bilingual): string =>
  remarkIn(tip)?.[language] ?? '';

/** The tip as on a day without symptoms. Were the remark on her mood missing, that would tell of one. */
export function withoutSymptomRemark(tip: string, mood: string | undefined): string {
  const remark = remarkIn(tip);
  if (remark?.about !== 'symptoms') return tip;
  return tip.replace(remark.text, findTipRemark({ symptoms: [], moods: [textOf(mood)] })?.[remark.language] ?? '');
}
