/**
 * Holds the gifts and picks one by the day of the month, without touching the clock or the store.
 * Day 25 has a gift of its own, and the other days walk through the rotation of seven and start
 * over: day 24 gives (24 - 1) % 7 = 2, the third entry.
 */
export type AdventGift = {
  /** The day of the month, at most 25. */
  day: number;
  coins: number;
  kind: 'selfcare' | 'breathing' | 'coins';
  titleEn: string;
  titleHi: string;
  tipEn: string;
  tipHi: string;
};

/**
 * The order is the schedule: the first entry falls on days 1, 8, 15, 22 and 29. Moving an entry
 * changes the gifts of its days, and adding one shifts those that come after the first round.
 * `day` is left out because `giftOfDay` fills it in.
 */
const ROTATION: readonly Omit<AdventGift, 'day'>[] = [
  {
    coins: 10,
    kind: 'selfcare',
    titleEn: 'Warm Start Bonus',
    titleHi: 'शुभ शुरुआत बोनस',
    tipEn: 'Begin the morning with a glass of warm water and three deep breaths.',
    tipHi: 'सुबह की शुरुआत एक गिलास गुनगुने पानी और तीन गहरी सांसों से करें।',
  },
  {
    coins: 5,
    kind: 'breathing',
    titleEn: '4-7-8 Winter Calm',
    titleHi: '4-7-8 विंटर शांति',
    tipEn: 'Against PMS tension, breathe in for 4, hold for 7 and breathe out for 8, three times.',
    tipHi: 'PMS के तनाव में तीन बार 4 तक सांस लें, 7 तक रोकें और 8 तक छोड़ें।',
  },
  {
    coins: 10,
    kind: 'selfcare',
    titleEn: 'Iron & Jaggery Boost',
    titleHi: 'आयरन और गुड़ बूस्ट',
    tipEn: 'Snack on roasted chickpeas or dates with a little jaggery.',
    tipHi: 'थोड़े गुड़ के साथ भुने चने या खजूर खाएं।',
  },
  {
    coins: 5,
    kind: 'selfcare',
    titleEn: 'Cozy Heat Therapy',
    titleHi: 'गर्म सिकाई केयर',
    tipEn: 'Rest a warm water bag on your lower belly for 15 minutes.',
    tipHi: 'पेट के निचले हिस्से पर 15 मिनट गर्म पानी की थैली रखें।',
  },
  {
    coins: 15,
    kind: 'coins',
    titleEn: 'Mindful Streak Treat',
    titleHi: 'माइंडफुल स्ट्रीक ट्रीट',
    tipEn: 'Log your mood every day to see PMS and energy peaks coming.',
    tipHi: 'रोज़ अपना मूड दर्ज करें, ताकि PMS और ऊर्जा वाले दिनों का पहले से पता चले।',
  },
  {
    coins: 5,
    kind: 'selfcare',
    titleEn: 'Ginger-Tulsi Sip',
    titleHi: 'अदरक-तुलसी चाय',
    tipEn: 'Sip warm ginger-tulsi tea against bloating and chills.',
    tipHi: 'पेट फूलने और ठंड लगने पर गर्म अदरक-तुलसी की चाय पिएं।',
  },
  {
    coins: 10,
    kind: 'breathing',
    titleEn: 'Sleep Sanctuary',
    titleHi: 'गहरी नींद केयर',
    tipEn: 'Dim your screens 20 minutes before bed.',
    tipHi: 'सोने से 20 मिनट पहले स्क्रीन की रोशनी कम कर दें।',
  },
];

/**
 * Its `day` does double duty, as the date on which this gift is given and as the highest day that
 * a gift carries.
 */
const MEGA_GIFT: AdventGift = {
  day: 25,
  coins: 25,
  kind: 'coins',
  titleEn: 'Christmas Mega Care Gift 🎄',
  titleHi: 'क्रिसमस मेगा केयर गिफ्ट 🎄',
  tipEn: 'Merry Christmas! Pause for a moment, drink some water and share your warmth.',
  tipHi: 'मेरी क्रिसमस! एक पल ठहरें, पानी पिएं और अपनों के साथ गर्मजोशी बांटें।',
};

/** Every month has the same gifts. */
export function giftOfDay(dayOfMonth: number): AdventGift {
  // Without the exception day 25 would get the fourth entry; `undefined` lets `??` below pick the
  // big gift instead.
  const rotating = dayOfMonth === MEGA_GIFT.day ? undefined : ROTATION[(dayOfMonth - 1) % ROTATION.length];
  // `day` comes after the spread, so it wins over the one in `MEGA_GIFT`. Day 29 gets the first
  // entry of the rotation but carries 25.
  return { ...(rotating ?? MEGA_GIFT), day: Math.min(MEGA_GIFT.day, dayOfMonth) };
}
