/*
 * Plays ad events on fake SDK ads and checks the result of each show, as well as which ads were
 * made, shown and destroyed. Each test loads both modules afresh and numbers the fake ads in the
 * order of their making, counting preloads too. A show is begun without waiting for its end, so
 * that the test can emit the events that end it.
 */
import { FakeRewardedAd, fakeAds } from '@test/device/ads';
import { ADMOB_CONFIG } from './adConfig';

let network: typeof import('./adNetwork');
let rewardedAds: typeof import('./rewardedAds');

// The probe, the start-up and the preloaded ad last as long as the process.
beforeEach(() =>
  jest.isolateModules(() => {
    network = require('./adNetwork');
    rewardedAds = require('./rewardedAds');
  }),
);

/**
 * Counts from 1. It throws when the ad was never made, so that a test fails with the number of ads
 * instead of on undefined.
 */
function adNumber(position: number): FakeRewardedAd {
  const ad = fakeAds.rewarded[position - 1];
  if (!ad) throw new Error(`Only ${fakeAds.rewarded.length} ads were made.`);
  return ad;
}

async function beginShow() {
  const result = rewardedAds.showRewardedInterstitialAd();
  // Lets the start-up and its awaits run through, so that the show has subscribed to its ad before
  // the test emits events.
  await new Promise((resolve) => setTimeout(resolve, 0));
  // Wrapped in an object, because an async function that returned the bare promise would not
  // finish until the ad had ended.
  return { result };
}

it('reports a missing ad network', async () => {
  fakeAds.isPresent = false;
  expect(await network.initializeAdMob()).toBe(false);
  expect(await rewardedAds.showRewardedInterstitialAd()).toEqual({
    rewarded: false,
    status: 'unavailable',
    message: 'AdMob native module is not available in this runtime.',
  });
});

it('starts once for overlapping callers, and loads no ad before the first show', async () => {
  expect(await Promise.all([network.initializeAdMob(), network.initializeAdMob()])).toEqual([true, true]);
  expect(fakeAds.configurations).toEqual([
    { maxAdContentRating: 'PG', tagForChildDirectedTreatment: false, tagForUnderAgeOfConsent: false },
  ]);
  expect(fakeAds.rewarded).toEqual([]);
});

it('takes a failed start as final, still tries a show, and preloads nothing', async () => {
  fakeAds.failsToStart = true;
  expect(await network.initializeAdMob()).toBe(false);
  fakeAds.failsToStart = false;

  const { result } = await beginShow();
  adNumber(1).watchToTheEnd();

  expect(await result).toEqual({ rewarded: true, status: 'earned' });
  // One configuration shows that the failed start wasn't repeated, and one ad shows that nothing
  // was preloaded after the show.
  expect([fakeAds.configurations.length, fakeAds.rewarded.length]).toEqual([1, 1]);
});

it.each([
  ['RewardedAd', ADMOB_CONFIG.units.rewardedInterstitial],
  ['RewardedInterstitialAd', ADMOB_CONFIG.units.rewardedVideo],
] as const)('without %s asks the other format for a non-personalised ad of its own unit', async (missing, unitId) => {
  // Changes the SDK object that the probe has cached, which is the same one that the show reads.
  jest.replaceProperty(network.getAdsSdk() as Record<typeof missing, unknown>, missing, undefined);
  await beginShow();
  expect(adNumber(1)).toMatchObject({ unitId, options: { requestNonPersonalizedAdsOnly: true } });
});

it.each([
  ['no fill', 'no fill'],
  ['', 'Unable to load rewarded ad right now.'],
  ['[ads/internal-error] 0', 'Ad service is temporarily initializing. Please try again in a moment.'],
])('gives no reward when the error "%s" comes before the ad closes', async (text, message) => {
  const { result } = await beginShow();
  // The reward is earned first, yet the error ends the show before the close could confirm it; the
  // close then finds it settled.
  adNumber(1).emit('rewarded_earned_reward');
  adNumber(1).emit('error', new Error(text));
  adNumber(1).emit('closed');
  expect(await result).toEqual({ rewarded: false, status: 'error', message });
});

it('reports an ad that cannot be shown', async () => {
  jest.spyOn(FakeRewardedAd.prototype, 'show').mockRejectedValue(new Error(''));
  const { result } = await beginShow();
  adNumber(1).emit('rewarded_loaded');
  expect(await result).toMatchObject({ status: 'error', message: 'Unable to display ad.' });
});

it('shows no late ad after loading threw', async () => {
  jest.spyOn(FakeRewardedAd.prototype, 'load').mockImplementationOnce(() => {
    throw new Error('No activity');
  });
  expect(await rewardedAds.showRewardedInterstitialAd()).toMatchObject({ status: 'error', message: 'No activity' });

  // The listener was removed when loading threw, so this event reaches nobody. Ad 2 is the preload
  // that followed the failure.
  adNumber(1).emit('rewarded_loaded');
  expect([adNumber(1).timesShown, adNumber(1).subscriptions.size]).toEqual([0, 0]);
  expect(adNumber(2).timesLoaded).toBe(1);
});

it('gives up a preload that is too slow, ignores its late events, and shows the next one at once', async () => {
  await beginShow();
  adNumber(1).watchToTheEnd();

  // Ad 2, preloaded after the first show, hasn't loaded yet. It is destroyed, and this show makes
  // ad 3.
  const second = await beginShow();
  adNumber(3).emit('closed');
  expect(await second.result).toMatchObject({ rewarded: false, status: 'closed_early' });

  // Ad 4 is the preload after ad 3. The late error of ad 2 must not empty the slot that ad 4 now
  // holds.
  adNumber(4).emit('rewarded_loaded');
  adNumber(2).emit('error', new Error('late'));
  await beginShow();
  // Loaded once and shown without a second load, so the show took it from the slot.
  expect(adNumber(4)).toMatchObject({ timesLoaded: 1, timesShown: 1 });
  expect(fakeAds.rewarded.map((ad) => ad.isDestroyed)).toEqual([true, true, true, false]);
});
