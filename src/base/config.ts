// Every setting of the app. Addresses under ".example" are invented: a release replaces them with its own.
// The server and the Expo config read this file too, so it imports nothing.

export const APP_VERSION = '2.0.5';
export const ANDROID_VERSION_CODE = 1;
export const ANDROID_PACKAGE = 'rav.evidodadivivad.odedazidovo';
export const APP_STORE_WEB_URL = 'https://play.google.com';

export const API_HOST = 'api.miravel.example';
export const API_PATH = '/api/v1';
export const PRODUCTION_API_BASE_URL = `https://${API_HOST}${API_PATH}`;
/** Set at build time; when empty, a phone uses the production server and a browser the page's own origin. */
export const CONFIGURED_API_BASE_URL = process.env.EXPO_PUBLIC_API_BASE_URL ?? '';

export const WEB_HOST = 'miravel.example';
export const WEB_URL = `https://${WEB_HOST}`;
export const WEB_PRIVACY_PAGE = `${WEB_HOST}/privacy`;
export const SUPPORT_EMAIL = 'support@miravel.example';
export const CONTACT_EMAIL = 'hello@tamrel.example';
/** The address from which the server sends its letters. */
export const CODE_SENDER_EMAIL = 'no-reply@miravel.example';
/** How long the code in such a letter is good for. */
export const CODE_LIFE_MINUTES = 10;
/** An address in this domain stands for a device, not for a person's account. */
export const INTERNAL_ACCOUNT_DOMAIN = 'device.miravel.invalid';

// A vault opens only with the suffix that it was sealed with: changing one locks every existing backup away.
export const VAULT_ACCOUNT_SUFFIX = process.env.EXPO_PUBLIC_VAULT_ACCOUNT_SUFFIX || 'qorbelt_crate_k4';
export const VAULT_LEGACY_SUFFIX = process.env.EXPO_PUBLIC_VAULT_LEGACY_SUFFIX || 'vordexa_m9q3';

export const PUSH_PROJECT_ID = process.env.EXPO_PUBLIC_PUSH_PROJECT_ID || '00000000-0000-4000-8000-000000000000';

/** The ad network's public test ids, which show sample ads and earn nothing. */
export const AD_IDS = {
  app: 'ca-app-pub-3940256099942544~3347511713',
  banner: 'ca-app-pub-3940256099942544/9214589741',
  interstitial: 'ca-app-pub-3940256099942544/1033173712',
  rewarded: 'ca-app-pub-3940256099942544/5224354917',
  rewardedInterstitial: 'ca-app-pub-3940256099942544/5354046379',
  appOpen: 'ca-app-pub-3940256099942544/9257395921',
};

export const AMAZON_ASSOCIATE_TAG = 'miravel-sample-21';
export const STORE_SITE_URL = 'https://www.amazon.in';
export const STORE_DOMAIN_MARKER = 'amazon.';
export const STORE_SHORT_LINK_HOST = 'amzn.to';

/** Invented, like the addresses above. */
export const MAKER = {
  name: 'Tamrel Infotech Private Limited',
  tagline: { en: 'Small software, made with care', hi: 'छोटे सॉफ़्टवेयर, पूरे ध्यान से बने' },
  lineOfBusiness: { en: 'Software design and development', hi: 'सॉफ़्टवेयर डिज़ाइन और विकास' },
  businessAreas: [
    { en: 'Software', hi: 'सॉफ़्टवेयर' },
    { en: 'Apps', hi: 'ऐप' },
    { en: 'Design', hi: 'डिज़ाइन' },
    { en: 'Cloud', hi: 'क्लाउड' },
  ],
  profile: [
    {
      en: 'Tamrel Infotech is a small software company based in Sampleville, India.',
      hi: 'तामरेल इन्फोटेक भारत के नमूनापुर में स्थित एक छोटी सॉफ़्टवेयर कंपनी है।',
    },
    {
      en: 'Incorporated there in January 2020, it works for clinics, schools and young businesses.',
      hi: 'जनवरी 2020 में वहीं पंजीकृत यह कंपनी क्लिनिक, स्कूल और नए व्यवसायों के लिए काम करती है।',
    },
  ],
  services: [
    {
      kind: 'software',
      title: { en: 'Custom software', hi: 'ज़रूरत के अनुसार सॉफ़्टवेयर' },
      description: { en: 'Tools built around the way a team works.', hi: 'टीम के काम के ढंग से मेल खाते टूल।' },
    },
    {
      kind: 'mobile',
      title: { en: 'Mobile apps', hi: 'मोबाइल ऐप' },
      description: { en: 'Apps that also work without a signal.', hi: 'ऐसे ऐप जो बिना नेटवर्क भी चलें।' },
    },
    {
      kind: 'design',
      title: { en: 'Websites and design', hi: 'वेबसाइट और डिज़ाइन' },
      description: { en: 'Clear pages, in more than one language.', hi: 'साफ़-सुथरे पेज, कई भाषाओं में।' },
    },
    {
      kind: 'hosting',
      title: { en: 'Hosting and upkeep', hi: 'होस्टिंग और रखरखाव' },
      description: { en: 'Servers, backups and updates.', hi: 'सर्वर, बैकअप और अपडेट।' },
    },
  ],
  classification: { en: 'Private company limited by shares', hi: 'शेयरों द्वारा सीमित निजी कंपनी' },
  incorporatedOn: '2020-01-01',
  registryOffice: { en: 'Registrar of Companies, Sampleville', hi: 'कंपनी रजिस्ट्रार, नमूनापुर' },
  address: { en: '1 Example Lane, Sampleville 000000', hi: '1 उदाहरण गली, नमूनापुर 000000' },
  cityAndState: { en: 'Sampleville, Sample Pradesh', hi: 'नमूनापुर, नमूना प्रदेश' },
  country: { en: 'India', hi: 'भारत' },
} as const;
export const RIGHTS_HOLDER = MAKER.name;
