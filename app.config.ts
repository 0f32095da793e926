// Lets this file import the app's settings, which are TypeScript too.
import 'tsx/cjs';
import { mkdir, writeFile } from 'node:fs/promises';
import path from 'node:path';
import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  CodeGenerator,
  type ConfigPlugin,
  withAndroidManifest,
  withDangerousMod,
  withMainActivity,
} from 'expo/config-plugins';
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

// Android keeps the first link or file for as long as the task lives, and hands it over at each cold start.
const FOLLOWED_ONCE = `    val isFromHistory = intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedInstanceState != null || isFromHistory) intent.data = null`;

// A link that comes before the app's script runs is asked for later, and must then be found.
const NEWEST_INTENT = `  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }`;

type AddedLines = { tag: string; newSrc: string; anchor: RegExp; offset: number };

const IN_CLASS = { anchor: /^class MainActivity\b.*\{$/, offset: 1 };

/**
 * The first keeps her last screen out of the app switcher, and leaves her own screenshots possible: the app's cover
 * comes too late for that, since React Native mounts no view between the pause and the resume.
 */
const ACTIVITY_LINES: AddedLines[] = [
  { tag: 'blank-switcher', newSrc: NO_SWITCHER_PICTURE, ...IN_CLASS },
  { tag: 'newest-intent', newSrc: NEWEST_INTENT, ...IN_CLASS },
  { tag: 'followed-once', newSrc: FOLLOWED_ONCE, anchor: /^ *super\.onCreate\(null\)/, offset: 0 },
];

const withOwnActivityLines: ConfigPlugin = (config) =>
  withMainActivity(config, (mod) => {
    for (const lines of ACTIVITY_LINES) {
      const src = mod.modResults.contents;
      mod.modResults.contents = CodeGenerator.mergeContents({ ...lines, src, comment: '  //' }).contents;
    }
    return mod;
  });

const EXTRACTION_RULES = 'extract_nothing';
const DOMAINS = ['root', 'file', 'database', 'sharedpref', 'external'];

/**
 * `allowBackup` doesn't keep a move to a new phone from copying the app's data. It would bring her reminders without
 * her records, or her records without the keys to her secrets.
 */
const withNothingExtracted: ConfigPlugin = (config) =>
  withDangerousMod(
    withAndroidManifest(config, (mod) => {
      const application = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
      Object.assign(application.$, { 'android:dataExtractionRules': `@xml/${EXTRACTION_RULES}` });
      return mod;
    }),
    [
      'android',
      async (mod) => {
        const folder = path.join(mod.modRequest.platformProjectRoot, 'app/src/main/res/xml');
        const excluded = DOMAINS.map((domain) => `    <exclude domain="${domain}" path="." />\n`).join('');
        const rules = ['cloud-backup', 'device-transfer'].map((way) => `  <${way}>\n${excluded}  </${way}>\n`).join('');
        await mkdir(folder, { recursive: true });
        await writeFile(
          path.join(folder, `${EXTRACTION_RULES}.xml`),
          `<?xml version="1.0" encoding="utf-8"?>\n<data-extraction-rules>\n${rules}</data-extraction-rules>\n`,
        );
        return mod;
      },
    ],
  );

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
    ['expo-secure-store', { configureAndroidBackup: false }],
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

export default withNothingExtracted(withOwnActivityLines(withExternalSchemes(config)));
