export type CustomAd = {
  id: string;
  sponsorName: string;
  displayUrl: string;
  title: string;
  tagline?: string;
  description: string;
  callToAction: string;
  actionUrl: string;
  accentColor?: string;
  badge: string;
  iconText?: string;
  priority: number;
  /** Absent counts as active. */
  active?: boolean;
};

export const GAMES_LINK = 'miravel://relax';
export const WELLNESS_LINK = 'miravel://wellness';

const CALM_GAMES: CustomAd = {
  id: 'miravel-calm-games',
  sponsorName: 'Miravel',
  displayUrl: 'In-app',
  title: 'Unwind',
  tagline: 'Six calm games',
  description: 'Six calm games that work offline.',
  callToAction: 'Play',
  actionUrl: GAMES_LINK,
  badge: 'Ad',
  iconText: '🌸',
  priority: 2,
  active: true,
};

const WELLNESS: CustomAd = {
  id: 'miravel-wellness',
  sponsorName: 'Miravel',
  displayUrl: 'In-app',
  title: 'Body facts',
  tagline: 'Plain answers',
  description: 'Plain answers for every phase.',
  callToAction: 'Read',
  actionUrl: WELLNESS_LINK,
  badge: 'Ad',
  iconText: '🌿',
  priority: 1,
  active: true,
};

export const BUILT_IN_CUSTOM_ADS: [CustomAd, ...CustomAd[]] = [CALM_GAMES, WELLNESS];

// By the ad itself, not by its id, which an ad of the server may share.
const HINDI_TEXTS = new Map<CustomAd, Partial<CustomAd>>([
  [
    CALM_GAMES,
    {
      displayUrl: 'ऐप में',
      title: 'सुकून',
      tagline: 'छह शांत खेल',
      description: 'छह शांत खेल, बिना इंटरनेट के भी।',
      callToAction: 'खेलें',
    },
  ],
  [
    WELLNESS,
    {
      displayUrl: 'ऐप में',
      title: 'सच जानें',
      tagline: 'सीधे-सरल जवाब',
      description: 'हर चरण के लिए सरल जवाब और देखभाल।',
      callToAction: 'पढ़ें',
    },
  ],
]);

/** An ad of the server comes in one language and stays as it is. */
export const inHindi = (ad: CustomAd): CustomAd => ({ ...ad, ...HINDI_TEXTS.get(ad) });
