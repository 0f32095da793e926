// Lets this file import the app's settings, which are TypeScript too.
import 'tsx/cjs';
import type { ExpoConfig } from 'expo/config';
import { CodeGenerator, type ConfigPlugin, withAndroidManifest, withMainActivity } from 'expo/config-plugins';
import {
  AD_IDS,
  ANDROID_PACKAGE,
  ANDROID_VERSION_CODE,
  APP_VERSION,
  PUSH_PROJECT_ID,
  WEB_HOST,
} from './src/base/config';

const SPLASH_BACKGROUND = '#F5F2F4';

/** Built in, so that they are there for the first frame: Android doesn't redraw a text when its font comes late. */
const FONT_FILES = ['400Regular', '500Medium', '600SemiBold', '700Bold', '800ExtraBold'].map(
  (weight) => `./node_modules/@expo-google-fonts/plus-jakarta-sans/${weight}/PlusJakartaSans_${weight}.ttf`,
);

/** What the app asks of the phone, each with the reason that a user is given. */
const PERMISSIONS = {
  INTERNET: 'To reach your optional cloud backup and your partner, and to load ads.',
  ACCESS_NETWORK_STATE: 'To load ads only while you are online.',
  POST_NOTIFICATIONS: 'To show the reminders that you switch on.',
  RECEIVE_BOOT_COMPLETED: 'To keep your reminders after the phone restarts.',
  WAKE_LOCK: 'To deliver a notification while the screen is off.',
  VIBRATE: 'To answer your taps with a light tick.',
  USE_BIOMETRIC: 'To unlock Miravel with your fingerprint or face.',
  USE_FINGERPRINT: 'To unlock Miravel with your fingerprint on older phones.',
  READ_CONTACTS: 'To let you choose a friend to invite. Your contacts never leave the phone.',
};

/** What our libraries or the project template would ask for, and the app has no use for. */
const BLOCKED_PERMISSIONS = [
  'ACTIVITY_RECOGNITION',
  'READ_EXTERNAL_STORAGE',
  'WRITE_EXTERNAL_STORAGE',
  'WRITE_CONTACTS',
  'SYSTEM_ALERT_WINDOW',
];

const androidName = (permission: string) => `android.permission.${permission}`;

// A pattern's ".*" stops at the first dot, so each count of dots before the extension needs its own.
const BACKUP_FILE_PATTERNS = [1, 2, 3, 4].map((dots) => `${'.*\\\\.'.repeat(dots)}miravel`);

/** Android hides the apps for these links from `links.canOpen` unless they are named here. */
const EXTERNAL_SCHEMES = ['http', 'https', 'tel', 'mailto', 'sms', 'smsto', 'market'];

const withExternalSchemes: ConfigPlugin = (config) =>
  withAndroidManifest(config, (mod) => {
    const intent = EXTERNAL_SCHEMES.map((scheme) => ({
      action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
      data: [{ $: { 'android:scheme': scheme } }],
    }));
    mod.modResults.manifest.queries = [{ intent }];
    return mod;
  });

// The flag is cleared before React resumes, since a sheet that opens then would copy it and keep it.
const NO_SWITCHER_PICTURE = `  override fun onResume() {
    if (android.os.Build.VERSION.SDK_INT >= 33) setRecentsScreenshotEnabled(false)
    window.clearFlags(android.view.WindowManager.LayoutParams.FLAG_SECURE)
    super.onResume()
  }

  override fun onPause() {
    window.addFlags(android.view.WindowManager.LayoutParams.FLAG_SECURE)
    super.onPause()
  }`;

/**
 * Keeps her last screen out of the app switcher, and leaves her own screenshots possible. The app's cover comes too
 * late for that: React Native mounts no view between the pause and the resume.
 */
const withBlankSwitcher: ConfigPlugin = (config) =>
  withMainActivity(config, (mod) => {
    mod.modResults.contents = CodeGenerator.mergeContents({
      src: mod.modResults.contents,
      newSrc: NO_SWITCHER_PICTURE,
      tag: 'blank-switcher',
      anchor: /^class MainActivity\b.*\{$/,
      offset: 1,
      comment: '  //',
    }).contents;
    return mod;
  });

const config: ExpoConfig = {
  name: 'Miravel',
  slug: 'miravel',
  version: APP_VERSION,
  platforms: ['android', 'web'],
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  icon: './assets/icon.png',
  scheme: ['miravel', 'zididevoved'],
  android: {
    package: ANDROID_PACKAGE,
    versionCode: ANDROID_VERSION_CODE,
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE,
    // Health records leave the phone only in the app's own, encrypted, backups.
    allowBackup: false,
    adaptiveIcon: {
      foregroundImage: './assets/adaptive-icon-foreground.png',
      backgroundImage: './assets/adaptive-icon-background.png',
      monochromeImage: './assets/adaptive-icon-monochrome.png',
    },
    permissions: Object.keys(PERMISSIONS).map(androidName),
    blockedPermissions: BLOCKED_PERMISSIONS.map(androidName),
    intentFilters: [
      {
        action: 'VIEW',
        category: ['DEFAULT', 'BROWSABLE'],
        autoVerify: true,
        data: [{ scheme: 'https', host: WEB_HOST, pathPrefix: '/refer/' }],
      },
      {
        action: 'VIEW',
        category: ['DEFAULT'],
        data: [
          { scheme: 'content', host: '*', mimeType: '*/*' },
          { scheme: 'file' },
          ...BACKUP_FILE_PATTERNS.map((pathPattern) => ({ pathPattern })),
        ],
      },
    ],
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/favicon.png' },
  plugins: [
    ['expo-splash-screen', { image: './assets/splash.png', imageWidth: 140, backgroundColor: SPLASH_BACKGROUND }],
    ['expo-notifications', { icon: './assets/notification-icon.png', color: '#E91E63', defaultChannel: 'default' }],
    ['expo-local-authentication', { faceIDPermission: PERMISSIONS.USE_BIOMETRIC }],
    ['expo-contacts', { contactsPermission: PERMISSIONS.READ_CONTACTS }],
    'expo-secure-store',
    'expo-sqlite',
    ['expo-font', { fonts: FONT_FILES }],
    // Without an id for iOS, which we don't build for, the plugin warns at every start.
    [
      'react-native-google-mobile-ads',
      { androidAppId: AD_IDS.app, iosAppId: AD_IDS.app, delayAppMeasurementInit: true },
    ],
  ],
  extra: { eas: { projectId: PUSH_PROJECT_ID } },
  experiments: { reactCompiler: true },
};

export default withBlankSwitcher(withExternalSchemes(config));
