// What more than one of the partner screens says.

import { isOwnKey } from '@/base/guards';
import { type Bilingual, dayCount } from '@/base/text';

export const YOUR_PARTNER: Bilingual = { en: 'Your Partner', hi: 'आपकी साथी' };
export const SIGN_IN_FOR_UPDATES: Bilingual = { en: 'Sign In to Sync Updates', hi: 'पार्टनर सिंक के लिए साइन-इन करें' };
/** What she is to him, by what she says that he is to her. Any other text may be a stranger's, and is left out. */
const HER_PART = {
  Spouse: { en: 'Spouse', hi: 'जीवनसाथी' },
  Husband: { en: 'Spouse', hi: 'जीवनसाथी' },
  Fiancé: { en: 'Fiancée', hi: 'मंगेतर' },
};
export const herPart = (relationship?: string): Bilingual =>
  isOwnKey(HER_PART, relationship) ? HER_PART[relationship] : { en: 'Partner', hi: 'साथी' };

export const PREGNANCY_JOURNEY: Bilingual = { en: 'Pregnancy Journey', hi: 'गर्भावस्था यात्रा' };
export const AWAITING_HER_SYNC: Bilingual = {
  en: 'Connection is active. Live status appears here as soon as her device syncs.',
  hi: 'कनेक्शन सक्रिय है। जब आपकी साथी ऐप से डेटा सिंक करेंगी, वह यहाँ दिखाई देगा।',
};

export const cycleOf = (name: string): Bilingual => ({ en: `${name}'s Cycle`, hi: `${name} का चक्र` });
export const cycleDayText = (day: number): Bilingual => ({ en: `Cycle Day ${day}`, hi: `चक्र दिवस: ${day}` });
export const weekText = (week: number): Bilingual => ({ en: `Week ${week}`, hi: `सप्ताह ${week}` });

export const daysToDueDate = (days: number): Bilingual => ({
  en: `${dayCount(days)} to due date`,
  hi: `डिलीवरी में ${days} दिन शेष`,
});
