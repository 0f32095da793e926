// Every sentence here is a promise. Whoever changes what is stored or sent changes this text with it.
import { Bell, Database, Eye, Globe, Lock, Shield, Trash2 } from 'lucide-react-native';
import { API_HOST } from '@/base/config';
import { bullet, type InfoSection } from '@/ui/page/InfoPage';

export const POLICY_EFFECTIVE_ON = '2026-01-01';

export const POLICY_IN_SHORT = {
  en: 'Without an account your logs stay on this phone. Signing in starts the cloud backup and the other transfers described below.',
  hi: 'खाते के बिना आपके लॉग इसी फ़ोन पर रहते हैं। साइन इन करते ही क्लाउड बैकअप और नीचे बताए गए डेटा का भेजा जाना शुरू हो जाता है।',
};

export const POLICY_SECTIONS: readonly InfoSection[] = [
  {
    icon: Database,
    title: { en: '1. Data We Collect', hi: '1. हम कौन सा डेटा एकत्र करते हैं' },
    lines: [
      {
        en: 'The app stores what you enter, your game and pet progress, the days you open it, an app-lock log and a random device ID.',
        hi: 'ऐप आपकी दर्ज की गई जानकारी, गेम और साथी की प्रगति, ऐप खोलने के दिन, ऐप लॉक का लॉग और एक रैंडम डिवाइस आईडी सहेजता है।',
      },
      bullet({
        en: 'Your profile and preferences: name, nickname, birth date, cycle averages, theme and language.',
        hi: 'आपकी प्रोफ़ाइल और पसंद: नाम, उपनाम, जन्मतिथि, चक्र के औसत, थीम और भाषा।',
      }),
      bullet({
        en: 'Your cycle and wellness logs: period dates, flow, symptoms, moods, water, sleep, secret diary notes and, in pregnancy mode, your due date.',
        hi: 'आपके चक्र और सेहत के लॉग: पीरियड की तारीखें, फ़्लो, लक्षण, मूड, पानी, नींद, सीक्रेट डायरी के नोट्स और, गर्भावस्था मोड में, डिलीवरी की संभावित तारीख।',
      }),
      bullet({
        en: 'With an account, our server keeps your name, e-mail, partner links, pet, streak, scores, tokens and notification token. Other users can see your nickname, or else your full name, on the leaderboard with your pet, streak and scores.',
        hi: 'खाता होने पर हमारा सर्वर आपका नाम, ईमेल, पार्टनर लिंक, साथी, स्ट्रीक, स्कोर, टोकन और सूचना टोकन रखता है। लीडरबोर्ड पर दूसरे लोग आपका उपनाम, या वह न हो तो पूरा नाम, आपके साथी, स्ट्रीक और स्कोर के साथ देख सकते हैं।',
      }),
      bullet({
        en: 'It also keeps a hash of your password, the e-mail address of each partner you invite, your rewards and referrals, and the support messages that you send. Your device ID goes with a cloud backup and with a referral code.',
        hi: 'वह आपके पासवर्ड का हैश, आमंत्रित पार्टनर के ईमेल पते, आपके रिवॉर्ड व रेफरल और आपके भेजे सहायता संदेश भी रखता है। क्लाउड बैकअप और रेफरल कोड के साथ आपकी डिवाइस आईडी भी जाती है।',
      }),
      bullet({
        en: 'With or without an account, the app fetches announcements, ads and listings from our server, which sees your IP address and counts how often a listing is opened. None of your logs goes with these requests.',
        hi: 'खाता हो या न हो, ऐप घोषणाएं, विज्ञापन और लिस्टिंग हमारे सर्वर से लाता है। सर्वर को आपका IP पता दिखता है और वह गिनता है कि कोई लिस्टिंग कितनी बार खोली गई। इन अनुरोधों के साथ आपका कोई लॉग नहीं जाता।',
      }),
      {
        kind: 'callout',
        en: "We don't collect your precise location, contacts, or camera or microphone recordings. Ads come from Google AdMob. They are not personalised, but AdMob can receive your IP address, advertising ID and device details.",
        hi: 'हम आपकी सटीक लोकेशन, संपर्क या कैमरा-माइक रिकॉर्डिंग एकत्र नहीं करते। विज्ञापन Google AdMob से आते हैं। वे व्यक्तिगत नहीं होते, पर AdMob को आपका IP पता, विज्ञापन आईडी और डिवाइस की जानकारी मिल सकती है।',
      },
    ],
  },
  {
    icon: Lock,
    title: { en: '2. How Your Data is Stored', hi: '2. डेटा कैसे संग्रहीत होता है' },
    lines: [
      {
        en: 'Your tracking works fully offline, without an account.',
        hi: 'आपकी ट्रैकिंग बिना खाते के, पूरी तरह ऑफ़लाइन चलती है।',
      },
      bullet({
        en: "Your records live first of all on this phone, in the app's private storage.",
        hi: 'आपके रिकॉर्ड सबसे पहले इसी फ़ोन पर, ऐप के निजी स्टोरेज में रहते हैं।',
      }),
      bullet({
        en: `Your cloud backup is encrypted on this phone before it goes to ${API_HOST}. The key is made from a secret that our server keeps, so whoever runs the server could read it.`,
        hi: `क्लाउड बैकअप ${API_HOST} पर जाने से पहले इसी फ़ोन पर एन्क्रिप्ट होता है। इसकी कुंजी हमारे सर्वर पर रखे एक गुप्त कोड से बनती है, इसलिए सर्वर चलाने वाले इसे पढ़ सकते हैं।`,
      }),
      bullet({
        en: "While you are signed in, a summary of your cycle or pregnancy, with today's symptoms and mood, goes to our server, which can read it and keeps it only for partners you invite. A partner receives only what your sharing switches allow. The one exception: in Pregnancy Mode, your week and due date are always shared.",
        hi: 'साइन इन रहने पर आपके चक्र या गर्भावस्था का सारांश, आज के लक्षण और मूड सहित, हमारे सर्वर पर जाता है। सर्वर इसे पढ़ सकता है और केवल आपके आमंत्रित पार्टनर के लिए रखता है। पार्टनर को वही मिलता है जिसकी अनुमति आपके शेयरिंग स्विच देते हैं। एक अपवाद है: गर्भावस्था मोड में आपका सप्ताह और प्रसव तिथि हमेशा साझा होते हैं।',
      }),
      bullet({
        en: 'E-mail updates carry what is shared to your partner as ordinary e-mail, which we cannot take back.',
        hi: 'ईमेल अपडेट में साझा की गई बातें आपके पार्टनर को साधारण ईमेल से जाती हैं, जिसे हम वापस नहीं ले सकते।',
      }),
    ],
  },
  {
    icon: Eye,
    title: { en: '3. Data Sharing & Care Store', hi: '3. डेटा साझाकरण और केयर सुझाव' },
    lines: [
      {
        kind: 'emphasis',
        en: 'We never sell your health data, and never share it with ad networks or data brokers.',
        hi: 'हम आपका स्वास्थ्य डेटा कभी नहीं बेचते, और न ही उसे विज्ञापन नेटवर्क या डेटा ब्रोकर से साझा करते हैं।',
      },
      {
        en: 'Suggestions in the Care Store and gift ideas for partners, Amazon associate links among them, are matched on the phone itself. An outside store sees which product you open, but receives none of your cycle data.',
        hi: 'केयर स्टोर के सुझाव और पार्टनर के लिए उपहार, जिनमें Amazon एसोसिएट लिंक भी हैं, फ़ोन पर ही चुने जाते हैं। बाहरी स्टोर को यह दिखता है कि आपने कौन सा उत्पाद खोला, पर आपके चक्र का कोई डेटा उसे नहीं मिलता।',
      },
    ],
  },
  {
    icon: Globe,
    title: { en: '4. Backup & Export', hi: '4. बैकअप एवं निर्यात' },
    lines: [
      { en: 'Open Settings, then Backup & restore.', hi: 'सेटिंग्स में बैकअप और रीस्टोर खोलें।' },
      bullet({
        en: 'A backup file (.miravel) is encrypted with a password that you choose.',
        hi: 'बैकअप फ़ाइल (.miravel) आपके चुने हुए पासवर्ड से एन्क्रिप्ट होती है।',
      }),
      bullet({
        en: 'Reports export as PDF or CSV, without a password.',
        hi: 'रिपोर्ट बिना पासवर्ड के PDF या CSV में निर्यात होती हैं।',
      }),
    ],
  },
  {
    icon: Bell,
    title: { en: '5. App Permissions', hi: '5. ऐप अनुमतियां' },
    lines: [
      bullet({
        en: 'Notifications: for the reminders that you switch on, and for messages and announcements from the app. Once you allow them, the phone gets a notification token from the push services of Expo and Google.',
        hi: 'सूचनाएं: आपके चालू किए हुए रिमाइंडर और ऐप के संदेशों व घोषणाओं के लिए। अनुमति देने पर फ़ोन Expo और Google की पुश सेवाओं से एक सूचना टोकन लेता है।',
      }),
      bullet({
        en: 'Biometrics: checked by the phone itself, and only for the app lock.',
        hi: 'बायोमेट्रिक्स: इनकी जांच फ़ोन खुद करता है, और केवल ऐप लॉक के लिए।',
      }),
      bullet({
        en: 'Files and sharing: only when you export or import a backup, share a report, a story card, an invitation or a product, or choose a profile photo.',
        hi: 'फ़ाइलें और शेयरिंग: केवल तब, जब आप बैकअप निर्यात या आयात करें, रिपोर्ट, स्टोरी कार्ड, आमंत्रण या उत्पाद साझा करें, या प्रोफ़ाइल फ़ोटो चुनें।',
      }),
      bullet({
        en: 'Contacts: read on this phone when you invite a friend, never stored or sent to us.',
        hi: 'संपर्क: मित्र को आमंत्रित करते समय इसी फ़ोन पर पढ़े जाते हैं; न सहेजे जाते हैं, न हमें भेजे जाते हैं।',
      }),
    ],
  },
  {
    icon: Trash2,
    title: { en: '6. Data Deletion', hi: '6. डेटा विलोपन' },
    lines: [
      bullet({
        en: 'Reset All Data erases your records on this phone, except your to-do list and a few settings. While you are signed in, it also deletes your account and its data on our server. That needs a connection; the app tells you if it failed.',
        hi: "'डेटा रीसेट करें' टू-डू सूची और कुछ सेटिंग्स को छोड़कर इस फ़ोन के रिकॉर्ड मिटाता है। साइन इन होने पर यह सर्वर से आपका खाता और उसका डेटा भी हटाता है। इसके लिए इंटरनेट चाहिए; खाता न हट पाए तो ऐप बता देता है।",
      }),
      bullet({
        en: 'Signing out erases your records on this phone, not on our server. To remove support messages sent while signed out, write to us.',
        hi: 'साइन आउट करने से रिकॉर्ड इस फ़ोन से मिटते हैं, सर्वर से नहीं। बिना साइन इन भेजे गए सहायता संदेश हटवाने के लिए हमें लिखें।',
      }),
      bullet({
        en: 'Your to-do list, your profile photo and a few settings stay on this phone when you sign out.',
        hi: 'साइन आउट करने पर टू-डू सूची, प्रोफ़ाइल फ़ोटो और कुछ सेटिंग्स इसी फ़ोन पर रहती हैं।',
      }),
      bullet({
        en: 'Uninstalling the app clears its storage on this phone. Files that you exported stay where you saved them.',
        hi: 'ऐप अनइंस्टॉल करने पर इस फ़ोन से उसका स्टोरेज साफ़ हो जाता है। आपकी निर्यात की हुई फ़ाइलें वहीं रहती हैं जहां आपने उन्हें सहेजा था।',
      }),
    ],
  },
  {
    icon: Shield,
    title: { en: "7. Children's Privacy", hi: '7. बच्चों की गोपनीयता' },
    lines: [
      {
        en: "Miravel Care is meant for people aged 13 and above. We don't knowingly collect data from children under 13.",
        hi: 'मिरावेल केयर 13 वर्ष और उससे अधिक उम्र के लोगों के लिए है। हम जानबूझकर 13 वर्ष से छोटे बच्चों का डेटा एकत्र नहीं करते।',
      },
    ],
  },
];
