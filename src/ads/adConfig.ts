/*
 * Holds the ad unit ids and the app's advertising policy, with its wording in English and Hindi.
 * The request options are derived from the policy, so one flag decides whether the SDK is asked
 * for non-personalised ads only.
 */
import { AD_IDS } from '@/base/config';

export const ADMOB_CONFIG = {
  appId: AD_IDS.app,
  units: {
    banner: AD_IDS.banner,
    interstitial: AD_IDS.interstitial,
    rewardedInterstitial: AD_IDS.rewardedInterstitial,
    rewardedVideo: AD_IDS.rewarded,
    appOpen: AD_IDS.appOpen,
  },
};

/**
 * The flags and the disclaimers must change together: with personalizedHealthAds set to true,
 * requestNonPersonalizedAdsOnly would become false while the texts still promised the opposite.
 */
export const ADVERTISING_POLICY = {
  adsSupported: true,
  personalizedHealthAds: false,
  sensitiveHealthDataSharedWithAds: false,
  disclaimers: {
    en: {
      presence: 'Ads may appear in the app to support ongoing development.',
      isolation: 'Your sensitive health information is never used for personalized advertising.',
      summary:
        'Ads may appear in the app, but your cycle and wellness data is kept strictly separate from advertising.',
    },
    hi: {
      presence: 'ऐप के विकास और रखरखाव में सहायता के लिए विज्ञापन प्रदर्शित हो सकते हैं।',
      isolation: 'आपका संवेदनशील स्वास्थ्य डेटा कभी भी विज्ञापनों के लिए लक्षित नहीं किया जाता।',
      summary: 'ऐप में विज्ञापन आ सकते हैं, लेकिन आपका पीरियड और स्वास्थ्य डेटा पूरी तरह गोपनीय व अलग रखा जाता है।',
    },
  },
};

/** All that the ad network is told with a request. */
export const AD_REQUEST_OPTIONS = { requestNonPersonalizedAdsOnly: !ADVERTISING_POLICY.personalizedHealthAds };

/**
 * These read single units; the rewarded ads take both of theirs from ADMOB_CONFIG directly.
 */
export const getResolvedBannerUnitId = () => ADMOB_CONFIG.units.banner;
export const getResolvedInterstitialUnitId = () => ADMOB_CONFIG.units.interstitial;
export const getResolvedRewardedVideoUnitId = () => ADMOB_CONFIG.units.rewardedVideo;
export const getResolvedAppOpenUnitId = () => ADMOB_CONFIG.units.appOpen;
