/*
 * Shows rewarded ads and keeps at most one further ad, loading or loaded, in a slot shared by the
 * whole module. A show takes the slot's ad if that has loaded and makes its own otherwise, then
 * lets the first ending event or failure decide the result. It next cleans up, refills the slot if
 * the network has started, and hands over the result. Failures become results as well, so callers
 * read the status.
 */
import { messageOf } from '@/api/apiError';
import type { AdsSdk } from '@/platform/ads';
import { AD_REQUEST_OPTIONS, ADMOB_CONFIG } from './adConfig';
import { getAdsSdk, initializeAdMob, isAdMobStarted } from './adNetwork';

export type RewardedAdResult = {
  rewarded: boolean;
  status: 'earned' | 'closed_early' | 'error' | 'unavailable';
  /** In English; absent for an earned reward. */
  message?: string;
};

type RewardedAd = ReturnType<AdsSdk['RewardedAd' | 'RewardedInterstitialAd']['createForAdRequest']>;

/** The errors of an SDK that is still warming up. */
const WARMING_UP = /internal-error|JavascriptEngine/;

/**
 * Whoever holds an ad must destroy it: the slot until takeLoadedAd hands the ad over, the show
 * from then on.
 */
let preloaded: { ad: RewardedAd; isLoaded: boolean } | undefined;

const unrewarded = (status: RewardedAdResult['status'], message: string): RewardedAdResult => ({
  rewarded: false,
  status,
  message,
});

function resultOfErrorEvent(error: unknown): RewardedAdResult {
  const message = messageOf(error) || 'Unable to load rewarded ad right now.';
  const warmingUp = 'Ad service is temporarily initializing. Please try again in a moment.';
  return unrewarded('error', WARMING_UP.test(message) ? warmingUp : message);
}

function quietly(cleanUp: () => void) {
  try {
    cleanUp();
  } catch {
    // What can't be cleaned up mustn't keep the rest from it.
  }
}

/** An ad holds its video in native memory until it is destroyed. */
const release = (ad: RewardedAd | undefined) => quietly(() => ad?.destroy());

/**
 * Prefers the rewarded interstitial and falls back to the rewarded video. Format and unit id are
 * chosen by the same test, as a unit belongs to one format. Undefined when the chosen format can't
 * create ads.
 */
function findAdMaker(sdk: AdsSdk): (() => RewardedAd) | undefined {
  const { rewardedInterstitial, rewardedVideo } = ADMOB_CONFIG.units;
  const format = sdk.RewardedInterstitialAd ?? sdk.RewardedAd;
  const unitId = sdk.RewardedInterstitialAd ? rewardedInterstitial : rewardedVideo;
  if (typeof format?.createForAdRequest !== 'function') return undefined;
  return () => format.createForAdRequest(unitId, AD_REQUEST_OPTIONS);
}

function dropPreloaded() {
  release(preloaded?.ad);
  preloaded = undefined;
}

/** Empties the slot; an ad that is still loading is given up. */
function takeLoadedAd(): RewardedAd | undefined {
  if (!preloaded?.isLoaded) dropPreloaded();
  const ad = preloaded?.ad;
  preloaded = undefined;
  return ad;
}

/**
 * Keeps an ad that has loaded, but replaces one that is still loading, so a repeated call begins
 * the load again. Does nothing before the network has started.
 */
export function preloadRewardedInterstitial(): void {
  const sdk = getAdsSdk();
  const makeAd = sdk && findAdMaker(sdk);
  if (!sdk || !makeAd || !isAdMobStarted() || preloaded?.isLoaded) return;
  dropPreloaded();
  try {
    // The listeners hold on to their own slot object, so an old ad can't mark its successor as
    // loaded.
    const slot = { ad: makeAd(), isLoaded: false };
    preloaded = slot;
    slot.ad.addAdEventListener(sdk.RewardedAdEventType.LOADED, () => {
      slot.isLoaded = true;
    });
    slot.ad.addAdEventListener(sdk.AdEventType.ERROR, () => {
      // These listeners are never removed, so an error may come after the slot has been emptied or
      // refilled; only the current ad may clear it.
      if (preloaded === slot) dropPreloaded();
    });
    slot.ad.load();
  } catch {
    dropPreloaded();
  }
}

function runShow(sdk: AdsSdk, makeAd: () => RewardedAd, onResult: (result: RewardedAdResult) => void) {
  const loadedAd = takeLoadedAd();
  const cleanUps: (() => void)[] = [];
  let isEarned = false;
  let isSettled = false;

  function end(result: RewardedAdResult) {
    // Several events can end one show, such as an error followed by a close. The first one wins.
    if (isSettled) return;
    isSettled = true;
    // Backwards, so that the listeners are removed before the ad, which was registered first, is
    // destroyed.
    cleanUps.reverse().forEach(quietly);
    preloadRewardedInterstitial();
    onResult(result);
  }

  function endThrown(failure: unknown) {
    end(unrewarded('error', failure instanceof Error ? failure.message : 'Unable to show rewarded ad.'));
  }

  function show(ad: RewardedAd) {
    if (isSettled) return;
    try {
      ad.show().catch((failure) => end(unrewarded('error', messageOf(failure) || 'Unable to display ad.')));
    } catch (failure) {
      endThrown(failure);
    }
  }

  // Only takes note. The result waits for the close, and an error in between still ends the show
  // without a reward.
  function earn() {
    isEarned = true;
  }

  function close() {
    end(
      isEarned
        ? { rewarded: true, status: 'earned' }
        : unrewarded('closed_early', 'Ad closed before reward completion.'),
    );
  }

  try {
    const ad = loadedAd ?? makeAd();
    // Registered before any listener, so the ad is destroyed even if subscribing throws.
    cleanUps.push(() => release(ad));
    cleanUps.push(ad.addAdEventListener(sdk.RewardedAdEventType.EARNED_REWARD, earn));
    cleanUps.push(ad.addAdEventListener(sdk.AdEventType.CLOSED, close));
    cleanUps.push(ad.addAdEventListener(sdk.AdEventType.ERROR, (error) => end(resultOfErrorEvent(error))));
    // A preloaded ad has already sent its LOADED event; waiting for another would leave the show
    // hanging.
    if (loadedAd) return show(ad);
    cleanUps.push(ad.addAdEventListener(sdk.RewardedAdEventType.LOADED, () => show(ad)));
    ad.load();
  } catch (failure) {
    endThrown(failure);
  }
}

/** Shows one rewarded ad and tells how it ended. Never fails. */
export async function showRewardedInterstitialAd(): Promise<RewardedAdResult> {
  const sdk = getAdsSdk();
  if (!sdk) return unrewarded('unavailable', 'AdMob native module is not available in this runtime.');
  // After a failed start the show is tried all the same; the SDK's own error then says more.
  await initializeAdMob();
  const makeAd = findAdMaker(sdk);
  if (!makeAd) return unrewarded('unavailable', 'Rewarded ad module is initializing or unavailable.');
  return new Promise((resolve) => runShow(sdk, makeAd, resolve));
}
