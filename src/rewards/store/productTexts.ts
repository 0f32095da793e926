import { STORE_SITE_URL } from '@/base/config';
import { isOwnKey } from '@/base/guards';
import { type Bilingual, titleOfKey } from '@/base/text';
import type { StoreCatalogItem } from '@/partner/gifts/storeCatalog';

export const STORE_SUBCATEGORY_HIGHLIGHTS = {
  heat_therapy: {
    tag: { en: 'Cordless Warmth', hi: 'त्वरित गर्माहट' },
    perk: { en: 'Fast soothing heat for cramp relief', hi: 'ऐंठन व कमर दर्द में तुरंत गर्माहट' },
  },
  migraine_relief: {
    tag: { en: 'Cooling 360°', hi: 'कूलिंग राहत' },
    perk: { en: 'Calms tension headaches gently', hi: 'सिरदर्द और तनाव शांत करने में मददगार' },
  },
  chamomile_tea: {
    tag: { en: 'Caffeine-Free', hi: 'कैफीन-मुक्त' },
    perk: { en: 'Evening floral calm for deeper rest', hi: 'शाम के सुकून व बेहतर नींद के लिए' },
  },
  ginger_tea: {
    tag: { en: 'Light & Soothing', hi: 'सौम्य सुकून' },
    perk: { en: 'Eases bloating and gentle nausea', hi: 'पेट फूलने व जी मिचलाने में आराम' },
  },
  chocolate_treat: {
    tag: { en: 'Magnesium Rich', hi: 'मूड लिफ्ट' },
    perk: { en: 'Thoughtful pick for PMS cravings', hi: 'पीएमएस क्रेविंग्स के लिए खास उपहार' },
  },
  hydration_bottle: {
    tag: { en: 'Hot & Cold', hi: 'गर्म व ठंडा' },
    perk: { en: 'Keeps soothing sips warm all day', hi: 'दिनभर हाइड्रेशन और गर्म पानी तैयार' },
  },
  sleep_rest: {
    tag: { en: 'Pure Mulberry Silk', hi: 'मुलायम सिल्क' },
    perk: { en: 'Zero-pressure blackout for deep rest', hi: 'थकान व सिरदर्द में गहरी नींद सहायक' },
  },
  self_care_spa: {
    tag: { en: 'Botanical Ritual', hi: 'स्पा केयर' },
    perk: { en: 'At-home unwinding gift hamper', hi: 'घर पर आराम और सेल्फ-केयर अनुभव' },
  },
  maternity_pillow: {
    tag: { en: 'Ergonomic C-Shape', hi: 'एर्गोनॉमिक सहारा' },
    perk: { en: 'Full belly & lower-back sleep cradle', hi: 'गर्भावस्था में पीठ व पेट का पूरा सहारा' },
  },
  maternity_skincare: {
    tag: { en: 'Gentle Plant Oils', hi: 'सौम्य पोषण' },
    perk: { en: 'Hydrates stretching belly skin', hi: 'त्वचा की नमी व कोमलता बनाए रखे' },
  },
  period_hygiene: {
    tag: { en: '100% Organic Cotton', hi: 'शुद्ध कॉटन' },
    perk: { en: 'Breathable rash-free comfort', hi: 'बिना रैश के सुरक्षित और हल्का एहसास' },
  },
} satisfies Record<string, { tag: Bilingual; perk: Bilingual }>;

export const STORE_NEED_LABELS = {
  menstrual: { en: 'Period Days', hi: 'पीरियड के दिन' },
  follicular: { en: 'Follicular', hi: 'फॉलिक्युलर' },
  ovulatory: { en: 'Ovulation', hi: 'ओव्यूलेशन' },
  luteal: { en: 'Luteal', hi: 'ल्यूटियल' },
  pms: { en: 'PMS Care', hi: 'पीएमएस देखभाल' },
  pregnancy: { en: 'Pregnancy', hi: 'गर्भावस्था' },
  cramps: { en: 'Cramps', hi: 'ऐंठन राहत' },
  backache: { en: 'Back Pain', hi: 'कमर दर्द' },
  headache: { en: 'Headache', hi: 'सिरदर्द' },
  migraine: { en: 'Migraine', hi: 'माइग्रेन' },
  nausea: { en: 'Nausea', hi: 'जी मिचलाना' },
  fatigue: { en: 'Fatigue', hi: 'थकान' },
  insomnia: { en: 'Sleep Support', hi: 'नींद सहायता' },
  bloating: { en: 'Bloating', hi: 'पेट फूलना' },
  stress: { en: 'Stress Relief', hi: 'तनाव राहत' },
  anxious: { en: 'Anxiety', hi: 'घबराहट' },
  irritable: { en: 'Mood Soothing', hi: 'चिड़चिड़ापन' },
  sad: { en: 'Emotional Comfort', hi: 'भावनात्मक आराम' },
  happy: { en: 'Feel-Good', hi: 'खुशमिजाज' },
  calm: { en: 'Calm & Rest', hi: 'शांति व आराम' },
  heavy_bleeding: { en: 'Flow Hygiene', hi: 'फ्लो स्वच्छता' },
  dry_skin: { en: 'Skin Hydration', hi: 'त्वचा नमी' },
  pelvic_pain: { en: 'Pelvic Pain', hi: 'पेड़ू में दर्द' },
  tired: { en: 'Tired', hi: 'थकावट' },
  stressed: { en: 'Stressed', hi: 'तनाव' },
  sensitive: { en: 'Sensitive', hi: 'संवेदनशीलता' },
  energetic: { en: 'Energetic', hi: 'ऊर्जा' },
} satisfies Record<string, Bilingual>;

const ANY_PRODUCT = {
  tag: { en: 'Care Pick', hi: 'केयर पिक' },
  perk: { en: 'Selected for everyday comfort', hi: 'दैनिक आराम के लिए चुना गया' },
};
const STOREFRONT = STORE_SITE_URL.replace(/^https?:\/\/(www\.)?/, '');
const MAX_NEEDS = 6;

export function highlightOf({ subCategory, badgeText, subtitle }: StoreCatalogItem, language: keyof Bilingual) {
  if (!isOwnKey(STORE_SUBCATEGORY_HIGHLIGHTS, subCategory)) {
    return { tag: badgeText || ANY_PRODUCT.tag[language], perk: subtitle || ANY_PRODUCT.perk[language] };
  }
  const { tag, perk } = STORE_SUBCATEGORY_HIGHLIGHTS[subCategory];
  return { tag: tag[language], perk: perk[language] };
}

/** Without a price, the name of the site that knows it. */
export const priceOf = (item: StoreCatalogItem): string => item.priceDisplay || STOREFRONT;

/** What a product helps with. Moods alone make no list. */
export function needsOf(
  { targetPhases, targetSymptoms, targetMoods }: StoreCatalogItem,
  language: keyof Bilingual,
): string[] {
  if (targetPhases.length + targetSymptoms.length === 0) return [];
  const keys = [...targetPhases, ...targetSymptoms, ...targetMoods].map((token) => token.trim().toLowerCase());
  return [...new Set(keys)]
    .slice(0, MAX_NEEDS)
    .map((key) => (isOwnKey(STORE_NEED_LABELS, key) ? STORE_NEED_LABELS[key][language] : titleOfKey(key)));
}
