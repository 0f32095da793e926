export type PartnerStory = {
  type: 'partner';
  phaseName: string;
  /** Absent while there is no cycle to count; `phaseName` then heads the card. */
  cycleDay?: number;
  careTip: string;
  festivalGreeting?: string;
};

export type StreakStory = { type: 'streak'; streakDays: number; completedTodos: number; bonusCoins: number };

export type MythStory = { type: 'myth'; tag: string; myth: string; fact: string };

/** The content of a card; its texts are already in the user's language. */
export type StoryCardPayload = PartnerStory | StreakStory | MythStory;
