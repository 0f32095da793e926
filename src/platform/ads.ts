import { TurboModuleRegistry } from 'react-native';
import type * as Sdk from 'react-native-google-mobile-ads';

export type AdsSdk = typeof Sdk;

export type Ads = {
  hasNativeModule(): boolean;
  /** Throws in a build without the native module, so look for that first. */
  load(): AdsSdk | null;
};

export const ads: Ads = {
  hasNativeModule: () => Boolean(TurboModuleRegistry.get('RNGoogleMobileAdsModule')),
  load: () => require('react-native-google-mobile-ads'),
};
