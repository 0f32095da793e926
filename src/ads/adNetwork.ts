import { type AdsSdk, ads } from '@/platform/ads';

/** Undefined until the one probe of this process. */
let probedSdk: AdsSdk | null | undefined;
let startUp: Promise<boolean> | undefined;
let isStarted = false;

export function hasAdMobNativeModule(): boolean {
  try {
    return ads.hasNativeModule();
  } catch {
    return false;
  }
}

function probe(): AdsSdk | null {
  try {
    const sdk = hasAdMobNativeModule() ? ads.load() : null;
    return typeof sdk?.default === 'function' ? sdk : null;
  } catch {
    return null;
  }
}

export function getAdsSdk(): AdsSdk | null {
  if (probedSdk === undefined) probedSdk = probe();
  return probedSdk;
}

export const isAdMobNativeAvailable = (): boolean => getAdsSdk() !== null;

export const isAdMobStarted = (): boolean => isStarted;

async function start(): Promise<boolean> {
  const sdk = getAdsSdk();
  if (!sdk) return false;
  await sdk.default().setRequestConfiguration({
    maxAdContentRating: sdk.MaxAdContentRating.PG,
    tagForChildDirectedTreatment: false,
    tagForUnderAgeOfConsent: false,
  });
  await sdk.default().initialize();
  isStarted = true;
  return true;
}

/** Starts the ad network once per process and tells whether it runs. A failed start is final. */
export function initializeAdMob(): Promise<boolean> {
  startUp ??= start().catch(() => false);
  return startUp;
}
