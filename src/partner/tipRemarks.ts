import type { Bilingual } from '@/base/text';

type Remark = Bilingual & { about: 'symptoms' | 'moods'; signs: string[] };

/**
 * What a care tip may end with; the first that applies is taken. A remark is recognised by its wording when
 * it has to be hidden, so a reworded one must stay listed for as long as some phone still sends it.
 */
export const TIP_REMARKS: Remark[] = [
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

export function findTipRemark(logged: Record<Remark['about'], string[]>): Remark | undefined {
  return TIP_REMARKS.find(({ about, signs }) =>
    logged[about].some((label) => signs.some((sign) => label.toLowerCase().includes(sign))),
  );
}
