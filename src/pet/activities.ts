/**
 * Defines the activities a user can share with the pet, their rewards and daily limits, and the
 * intentions offered at check-in. The ids tie it together: they key the table, and they become
 * part of the counters and claim keys kept in the pet record, so renaming one would cut it off
 * from what is already saved.
 */
export type PetActivityId =
  'give_affection' | 'play_together' | 'rest_together' | 'meditation' | 'breathing' | 'wellness_checkin';

export type PetActivity = {
  id: PetActivityId;
  titleEn: string;
  titleHi: string;
  descEn: string;
  descHi: string;
  /**
   * Paid only while the day's cap has room and the slot is unclaimed; otherwise XP and affection
   * are both zero.
   */
  xpReward: number;
  affectionReward: number;
  /**
   * Given in full with a reward and cut to at most 2 without one.
   */
  happinessDelta: number;
  /** Applies to every completion, also past the day's cap. */
  energyDelta: number;
  /**
   * How many completions pay per local day. More are allowed, except for the check-in, which is
   * refused once done.
   */
  dailyRewardedCap: number;
  accentColor: string;
  bgLight: string;
};

/**
 * The id is what a check-in stores as the last intention; the labels are only for display.
 */
export type PetCheckInIntention = { id: string; labelEn: string; labelHi: string };

/**
 * The type demands an entry for every id, but does not check that an entry's own `id` repeats its
 * key, so keep the two equal. With every cap used up, a day's activities pay 45 + 75 + 60 + 70 +
 * 60 + 30 = 340 XP before milestone bonuses.
 */
export const PET_ACTIVITY_BY_ID: Record<PetActivityId, PetActivity> = {
  give_affection: {
    id: 'give_affection',
    titleEn: 'Give Affection',
    titleHi: 'स्नेह दें',
    descEn: 'Share warm head pats and a gentle cuddle moment.',
    descHi: 'सिर पर प्यार भरा स्पर्श और कोमल स्नेह दें।',
    xpReward: 15,
    affectionReward: 10,
    happinessDelta: 8,
    energyDelta: 0,
    dailyRewardedCap: 3,
    accentColor: '#E11D48',
    bgLight: '#FFE4E6',
  },
  play_together: {
    id: 'play_together',
    titleEn: 'Play Together',
    titleHi: 'साथ खेलें',
    descEn: 'Catch floating sparkles together for playful joy.',
    descHi: 'चंचल आनंद के लिए तैरते सितारों को साथ पकड़ें।',
    xpReward: 25,
    affectionReward: 8,
    happinessDelta: 12,
    energyDelta: -12,
    dailyRewardedCap: 3,
    accentColor: '#7C3AED',
    bgLight: '#F3E8FF',
  },
  rest_together: {
    id: 'rest_together',
    titleEn: 'Rest Together',
    titleHi: 'साथ विश्राम करें',
    descEn: 'Curl up quietly and restore cozy energy.',
    descHi: 'शांति से आराम करें और ऊर्जा पुनः प्राप्त करें।',
    xpReward: 15,
    affectionReward: 6,
    happinessDelta: 5,
    energyDelta: 35,
    dailyRewardedCap: 4,
    accentColor: '#4F46E5',
    bgLight: '#EEF2FF',
  },
  meditation: {
    id: 'meditation',
    titleEn: 'Meditation',
    titleHi: 'ध्यान अभ्यास',
    descEn: 'Take a 1–3 minute quiet mindfulness pause together.',
    descHi: 'साथ में 1–3 मिनट का शांत ध्यान विराम लें।',
    xpReward: 35,
    affectionReward: 12,
    happinessDelta: 10,
    energyDelta: 10,
    dailyRewardedCap: 2,
    accentColor: '#059669',
    bgLight: '#ECFDF5',
  },
  breathing: {
    id: 'breathing',
    titleEn: 'Breathing Exercise',
    titleHi: 'श्वास अभ्यास',
    descEn: 'Follow gentle 4-2-6 breathing synced with your pet.',
    descHi: 'अपने पालतू के साथ 4-2-6 शांत श्वास लें।',
    xpReward: 30,
    affectionReward: 10,
    happinessDelta: 10,
    energyDelta: 10,
    dailyRewardedCap: 2,
    accentColor: '#0284C7',
    bgLight: '#E0F2FE',
  },
  wellness_checkin: {
    id: 'wellness_checkin',
    titleEn: 'Daily Check-in',
    titleHi: 'दैनिक वेलनेस चेक-इन',
    descEn: 'Pick a gentle self-kindness intention for today.',
    descHi: 'आज के लिए एक कोमल आत्म-देखभाल संकल्प चुनें।',
    xpReward: 30,
    affectionReward: 12,
    happinessDelta: 10,
    energyDelta: 5,
    dailyRewardedCap: 1,
    accentColor: '#DB2777',
    bgLight: '#FCE7F3',
  },
};

/**
 * Holds the same objects as the table, in the order they are written there, so moving an entry
 * also moves it in this list.
 */
export const PET_ACTIVITIES: readonly PetActivity[] = Object.values(PET_ACTIVITY_BY_ID);

export const CHECKIN_INTENTIONS: readonly PetCheckInIntention[] = [
  { id: 'hydrate', labelEn: 'Sip Water Gently', labelHi: 'पानी पिएं' },
  { id: 'stretch', labelEn: 'Soft Stretch', labelHi: 'हल्का खिंचाव' },
  { id: 'rest', labelEn: 'Unhurried Rest', labelHi: 'सुकून भरा आराम' },
  { id: 'breathe', labelEn: 'Slow Deep Breath', labelHi: 'धीमी गहरी सांस' },
  { id: 'kindness', labelEn: 'Self-Kindness', labelHi: 'स्वयं के प्रति दया' },
];

/**
 * Used when a check-in names no intention and none is remembered. Nothing in its type ties it to
 * the list above, so it must be kept equal to one of those ids by hand.
 */
export const DEFAULT_INTENTION_ID = 'kindness';
