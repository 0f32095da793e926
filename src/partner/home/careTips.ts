/*
 * Holds the care suggestions in both languages and picks the ones for a stage. A stage goes
 * through `SET_OF_STAGE` to one of four sets, and `careTipsFor` reduces that set to a single
 * language. There are no hooks and no storage here, so the caller passes the language in.
 */
import type { Bilingual } from '@/base/text';
import type { CyclePhase } from '@/prediction/types';
import type { AppLanguage } from '@/storage/types';
import type { GlyphName } from '@/ui/display/glyphs';

/**
 * A tip ready to draw, in one language, unlike the bilingual entries below. `id` serves as the
 * list key in the care card.
 */
export type PartnerCareTip = { id: string; icon: GlyphName; title: string; desc: string };

/**
 * `satisfies` checks the icon names and both languages of each entry, yet keeps the four set names
 * as known keys. A plain `Record<string, …>` annotation would widen them to any string, and a
 * misspelt set name could pass the type check. Don't repeat an icon within a set, because it
 * becomes the id of the tip.
 */
export const PARTNER_CARE_TIPS = {
  pregnancy: [
    {
      icon: 'cup-water',
      title: { en: 'Keep Her Hydrated', hi: 'हाइड्रेशन का ध्यान रखें' },
      desc: { en: 'Bring fresh water or soothing drinks regularly.', hi: 'समय-समय पर पानी या गुनगुना पेय लाकर दें।' },
    },
    {
      icon: 'sleep',
      title: { en: 'Share the Load', hi: 'आराम व काम में हाथ बंटाएं' },
      desc: { en: 'Pick up tiring errands so she gets extra rest.', hi: 'थकान वाले काम संभालें ताकि उन्हें पूरा आराम मिले।' },
    },
    {
      icon: 'hospital-box-outline',
      title: { en: 'Checkups Together', hi: 'चेकअप की तैयारी' },
      desc: { en: 'Stay synced on prenatal visits and reminders.', hi: 'डॉक्टर विजिट और सप्लीमेंट्स की याद दिलाएं।' },
    },
  ],
  menstrual: [
    {
      icon: 'tea',
      title: { en: 'Warmth & Soothing Tea', hi: 'गर्माहट और हर्बल चाय' },
      desc: { en: 'Offer a heating pad, warm tea, or comfort food.', hi: 'हीटिंग पैड, अदरक चाय या पसंदीदा हल्का भोजन दें।' },
    },
    {
      icon: 'home-heart',
      title: { en: 'Ease Daily Chores', hi: 'घर के काम हल्के करें' },
      desc: { en: 'Handle errands proactively so she can rest more.', hi: 'छोटे काम संभालें ताकि वह आराम से समय बिता सकें।' },
    },
    {
      icon: 'emoticon-happy-outline',
      title: { en: 'Gentle Check-In', hi: 'सहज चेक-इन करें' },
      desc: {
        en: 'A warm hug or thoughtful message without pressure.',
        hi: 'बिना दबाव डाले एक प्यारा संदेश भेजें और साथ रहें।',
      },
    },
  ],
  active: [
    {
      icon: 'walk',
      title: { en: 'Plan an Outing', hi: 'साथ सैर या डेट प्लान करें' },
      desc: {
        en: 'Energy is typically higher—great for a walk or coffee.',
        hi: 'ऊर्जा अधिक रहती है—साथ समय बिताने का सुंदर समय।',
      },
    },
    {
      icon: 'silverware-fork-knife',
      title: { en: 'Nourishing Meal', hi: 'ताजा व संतुलित भोजन' },
      desc: {
        en: 'Share a fresh meal rich in greens and protein.',
        hi: 'प्रोटीन और हरी सब्ज़ियों वाला अच्छा डिनर प्लान करें।',
      },
    },
    {
      icon: 'heart-outline',
      title: { en: 'Quality Connection', hi: 'सकारात्मक संवाद' },
      desc: {
        en: 'Great window for fun chats and shared plans.',
        hi: 'हल्की-फुल्की बातचीत और साझा योजनाओं के लिए उपयुक्त समय।',
      },
    },
  ],
  luteal: [
    {
      icon: 'weather-night',
      title: { en: 'Calm Evenings', hi: 'शांत शाम और अच्छी नींद' },
      desc: {
        en: 'Keep evenings quiet and stress-free before sleep.',
        hi: 'शाम को आरामदायक माहौल बनाएं और तनाव कम रखें।',
      },
    },
    {
      icon: 'food-apple-outline',
      title: { en: 'Comfort Snacks', hi: 'पौष्टिक स्नैक्स' },
      desc: {
        en: 'Dark chocolate, nuts, or herbal tea ease PMS cravings.',
        hi: 'डार्क चॉकलेट, सूखे मेवे या हर्बल पेय पास रखें।',
      },
    },
    {
      icon: 'hand-heart-outline',
      title: { en: 'Patience & Reassurance', hi: 'अतिरिक्त धैर्य व समझ' },
      desc: {
        en: 'Mood sensitivity rises now—listen warmly and stay gentle.',
        hi: 'पीएमएस के दिनों में शांत होकर सुनें और सहारा दें।',
      },
    },
  ],
} satisfies Record<string, { icon: GlyphName; title: Bilingual; desc: Bilingual }[]>;

/**
 * Six stages share four sets: `follicular` and `ovulatory` both use `active`, and `pms` uses
 * `luteal`. `as const` keeps the values as literal names, so they can index the sets. A phase
 * added to `CyclePhase` needs an entry here, or the lookup below no longer type-checks.
 */
const SET_OF_STAGE = {
  pregnancy: 'pregnancy',
  menstrual: 'menstrual',
  follicular: 'active',
  ovulatory: 'active',
  luteal: 'luteal',
  pms: 'luteal',
} as const;

/**
 * For `pms` in Hindi, the lookup gives the `luteal` set and three tips with the ids
 * `weather-night`, `food-apple-outline` and `hand-heart-outline`, each with its `hi` texts. An
 * icon that occurs in two sets would do no harm, since a call returns the tips of one set only.
 * The array is new on each call, so callers may change it without touching the shared sets.
 */
export const careTipsFor = (stage: CyclePhase | 'pregnancy', language: AppLanguage): PartnerCareTip[] =>
  PARTNER_CARE_TIPS[SET_OF_STAGE[stage]].map(({ icon, title, desc }) => ({
    id: icon,
    icon,
    title: title[language],
    desc: desc[language],
  }));
