/*
 * Replaces the ad package with one that shows nothing. The app's calls are counted or stored on
 * `fakeAds` and on the ads themselves, and the test sends the events a network would send. An ad
 * that the app requests lands in `fakeAds.rewarded`, where the test picks it up to call `emit` or
 * `watchToTheEnd`. Loading and showing send no event, so code that waits for one stays waiting
 * until the test emits it.
 */
import { fakeNativeModule, fakePackage, fakeState, listen } from './fake';

type AdEvent = 'rewarded_loaded' | 'rewarded_earned_reward' | 'closed' | 'error';
type Subscription = { event: AdEvent; listener: (error?: Error) => void };

/** Does nothing by itself: the test plays the network's and the user's part through `emit`. */
export class FakeRewardedAd {
  readonly subscriptions = new Set<Subscription>();
  timesLoaded = 0;
  timesShown = 0;
  isDestroyed = false;

  constructor(
    readonly unitId: string,
    readonly options: object,
  ) {}

  addAdEventListener(event: AdEvent, listener: Subscription['listener']) {
    // Hands over the bare function that unsubscribes, since this package answers so and not with
    // an object that has `remove`.
    return listen(this.subscriptions, { event, listener }).remove;
  }

  load() {
    this.timesLoaded += 1;
  }

  async show() {
    this.timesShown += 1;
  }

  destroy() {
    this.isDestroyed = true;
  }

  emit(event: AdEvent, error?: Error) {
    // Walks over a copy, because a listener may subscribe or unsubscribe others while it runs.
    for (const subscription of [...this.subscriptions]) if (subscription.event === event) subscription.listener(error);
  }

  watchToTheEnd() {
    this.emit('rewarded_loaded');
    // The reward precedes the closing, so a listener for "closed" can already tell whether it was
    // earned.
    this.emit('rewarded_earned_reward');
    this.emit('closed');
  }
}

export const fakeAds = fakeState(() => ({
  /** The app looks once per process, so set this before the first look. */
  isPresent: true,
  failsToStart: false,
  configurations: [] as object[],
  /** Every rewarded ad made so far, the oldest first. */
  rewarded: [] as FakeRewardedAd[],
}));

/**
 * Serves both rewarded formats, so their ads share one list.
 */
const rewardedFormat = {
  createForAdRequest(unitId: string, options: object) {
    const ad = new FakeRewardedAd(unitId, options);
    fakeAds.rewarded.push(ad);
    return ad;
  },
};

fakeNativeModule('RNGoogleMobileAdsModule', () => (fakeAds.isPresent ? {} : undefined));

fakePackage('react-native-google-mobile-ads', {
  default: () => ({
    setRequestConfiguration: async (configuration: object) => void fakeAds.configurations.push(configuration),
    async initialize() {
      if (fakeAds.failsToStart) throw new Error('The ad network did not start.');
    },
  }),
  AdEventType: { CLOSED: 'closed', ERROR: 'error' },
  RewardedAdEventType: { LOADED: 'rewarded_loaded', EARNED_REWARD: 'rewarded_earned_reward' },
  MaxAdContentRating: { PG: 'PG' },
  BannerAdSize: { ANCHORED_ADAPTIVE_BANNER: 'ANCHORED_ADAPTIVE_BANNER' },
  RewardedAd: rewardedFormat,
  RewardedInterstitialAd: rewardedFormat,
  BannerAd: 'BannerAd',
});
