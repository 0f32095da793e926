// The server reads this table too, so that both sides credit the same gifts with the same amounts.

import type { DateKey } from '@/base/dates';

type Gift = {
  id: string;
  titleEn: string;
  titleHi: string;
  subtitleEn: string;
  subtitleHi: string;
  tokens: number;
  xpBonus: number;
  affectionBonus: number;
  requiredStreak?: number;
};

export type GiftOffer = Gift & {
  claimKey: string;
  unlocked: boolean;
  claimed: boolean;
  progressLabelEn?: string;
  progressLabelHi?: string;
};

export type StreakLengths = { currentStreak?: number; longestStreak?: number };

export const AD_GIFT = { tokens: 3, perDay: 5 };

/** For each side, as soon as the code is applied: an account exists only once its address is verified. */
export const REFERRAL_TOKENS = 50;

const DAILY_GIFT_ID = 'daily_checkin';

const GIFTS: Gift[] = [
  {
    id: DAILY_GIFT_ID,
    titleEn: 'Daily Check-In Gift Box',
    titleHi: 'दैनिक चेक-इन गिफ्ट बॉक्स',
    subtitleEn: 'Open daily for free Gift Tokens & Companion XP.',
    subtitleHi: 'मुफ़्त गिफ्ट टोकन और पालतू XP पाने के लिए रोज़ खोलें।',
    tokens: 5,
    xpBonus: 25,
    affectionBonus: 15,
  },
  {
    id: 'welcome_gift',
    titleEn: 'Miravel Welcome Starter Gift',
    titleHi: 'मिरावेल वेलकम स्टार्टर गिफ्ट',
    subtitleEn: 'One-time welcome treat for your wellness journey.',
    subtitleHi: 'आपकी वेलनेस यात्रा के लिए एक-बार मिलने वाला स्वागत उपहार।',
    tokens: 5,
    xpBonus: 40,
    affectionBonus: 20,
  },
  {
    id: 'streak_3',
    titleEn: '3-Day Habit Spark Gift',
    titleHi: '3-दिन स्ट्रीक स्पार्क गिफ्ट',
    subtitleEn: 'Unlocked by staying active for 3 days.',
    subtitleHi: '3 दिनों तक सक्रिय रहने पर अनलॉक होता है।',
    tokens: 10,
    xpBonus: 50,
    affectionBonus: 25,
    requiredStreak: 3,
  },
  {
    id: 'streak_7',
    titleEn: '7-Day Harmony Chest',
    titleHi: '7-दिन हार्मोनी चेस्ट',
    subtitleEn: 'Weekly consistency milestone reward.',
    subtitleHi: 'साप्ताहिक निरंतरता माइलस्टोन इनाम।',
    tokens: 20,
    xpBonus: 90,
    affectionBonus: 35,
    requiredStreak: 7,
  },
  {
    id: 'streak_14',
    titleEn: '14-Day Rhythm Trophy',
    titleHi: '14-दिन रिदम ट्रॉफी',
    subtitleEn: 'Two-week dedication milestone tokens.',
    subtitleHi: 'दो सप्ताह की नियमित देखभाल का बोनस।',
    tokens: 35,
    xpBonus: 140,
    affectionBonus: 45,
    requiredStreak: 14,
  },
  {
    id: 'streak_30',
    titleEn: '30-Day Golden Care Crown',
    titleHi: '30-दिन गोल्डन केयर क्राउन',
    subtitleEn: 'Full cycle month achievement mega gift.',
    subtitleHi: 'पूरे महीने की उपलब्धि पर मेगा उपहार।',
    tokens: 60,
    xpBonus: 250,
    affectionBonus: 65,
    requiredStreak: 30,
  },
];

const claimKeyOf = ({ id }: Gift, day: DateKey) => (id === DAILY_GIFT_ID ? `${id}_${day}` : id);

export const adGiftKeys = (day: DateKey): string[] =>
  Array.from({ length: AD_GIFT.perDay }, (_, index) => `rewarded_ad_${day}_${index + 1}`);

/** What a claim key is worth on that day; nothing for a key that names no gift of the day. */
export function tokensOfGift(claimKey: string, day: DateKey): number | undefined {
  if (adGiftKeys(day).includes(claimKey)) return AD_GIFT.tokens;
  return GIFTS.find((gift) => claimKeyOf(gift, day) === claimKey)?.tokens;
}

export function offersOn(day: DateKey, streak: StreakLengths | null, claims: Record<string, unknown>): GiftOffer[] {
  const bestStreak = Math.max(streak?.longestStreak || 0, streak?.currentStreak || 0, 1);
  return GIFTS.map((gift) => {
    const claimKey = claimKeyOf(gift, day);
    const { requiredStreak = 0 } = gift;
    const offer = { ...gift, claimKey, unlocked: bestStreak >= requiredStreak, claimed: Boolean(claims[claimKey]) };
    if (!requiredStreak) return offer;
    const progress = `${Math.min(bestStreak, requiredStreak)}/${requiredStreak}`;
    return { ...offer, progressLabelEn: `${progress} days`, progressLabelHi: `${progress} दिन` };
  });
}
