// Every sentence here is a promise. Whoever changes what is stored or sent changes this text with it.
import { Bell, Database, Eye, Globe, Lock, Shield, Trash2 } from 'lucide-react-native';
import { API_HOST } from '@/base/config';
import { bullet, type InfoSection } from '@/ui/page/InfoPage';

export const POLICY_EFFECTIVE_ON = '2026-01-01';

/**
 * Appears in the card at the top of the page, where useLegalHero picks the entry for the current
 * language. It condenses the sections below, so a change to what they say about the phone, the
 * backup or partners must be carried over here too, in both languages.
 */
export const POLICY_IN_SHORT = {
  en: 'Without an account your logs stay on this phone. With one, our server keeps your backup, and a partner whom you invite sees what you share.',
  hi: 'खाते के बिना आपके लॉग इसी फ़ोन पर रहते हैं। खाता होने पर हमारा सर्वर आपका बैकअप रखता है, और जिस पार्टनर को आप आमंत्रित करें, उन्हें वह दिखता है जो आप साझा करें।',
};

/**
 * The same fact can appear in several sections, so look through all of them when one changes: the
 * notification ID is in sections 1 and 5, the leaderboard in 1 and 6, advertising in 1 and 3, and
 * what a partner sees in 2 and 6. Each text exists in English and Hindi, and both need the same
 * edit. The numbers are part of the titles, so a new section shifts the later ones by hand. The
 * server's host in section 2 is filled in from the config and follows it without an edit here.
 */
export const POLICY_SECTIONS: readonly InfoSection[] = [
  {
    icon: Database,
    title: { en: '1. Data We Collect', hi: '1. हम कौन सा डेटा एकत्र करते हैं' },
    lines: [
      {
        en: 'On this phone the app stores what you enter, your progress in the games and with your virtual pet, the days you open it, a log of unlocks and wrong PINs, and a random device ID.',
        hi: 'इस फ़ोन पर ऐप आपकी दर्ज की गई जानकारी, गेम और वर्चुअल पालतू की प्रगति, ऐप खोलने के दिन, लॉक खुलने और गलत पिन का लॉग और एक रैंडम डिवाइस आईडी सहेजता है।',
      },
      bullet({
        en: 'Your profile and preferences: name, nickname, birth date, cycle averages, theme and language.',
        hi: 'आपकी प्रोफ़ाइल और पसंद: नाम, निकनेम, जन्मतिथि, चक्र के औसत, थीम और भाषा।',
      }),
      bullet({
        en: 'Your cycle and wellness logs: period dates, flow, symptoms, moods, water, sleep, secret diary notes and, in Pregnancy Mode, your due date.',
        hi: 'आपके चक्र और सेहत के लॉग: पीरियड की तारीखें, फ़्लो, लक्षण, मूड, पानी, नींद, सीक्रेट डायरी के नोट्स और, गर्भावस्था मोड में, प्रसव तिथि।',
      }),
      bullet({
        en: 'With an account, our server keeps your name and e-mail, your backup, the names and e-mail addresses of partners you invite, whose invitations you have declined, your pet, the days you cared for it, your last daily intention, your streak and scores, your tokens, rewards and referrals, and a notification ID. It keeps your password only in a form that nobody can read. Your device ID goes with a backup and with a referral code.',
        hi: 'खाता होने पर हमारा सर्वर आपका नाम और ईमेल, आपका बैकअप, आपके आमंत्रित पार्टनर के नाम और ईमेल पते, यह कि आपने किनका आमंत्रण ठुकराया, आपका पालतू, उसकी देखभाल के दिन, आपका पिछला दैनिक संकल्प, स्ट्रीक और स्कोर, टोकन, रिवॉर्ड और रेफरल और एक सूचना आईडी रखता है। पासवर्ड वह केवल ऐसे रूप में रखता है जिसे कोई पढ़ नहीं सकता। बैकअप और रेफरल कोड के साथ आपकी डिवाइस आईडी भी जाती है।',
      }),
      bullet({
        en: 'With an account you are on the leaderboard, where other users see your nickname (or your name, if you have none), pet, streak and scores. The days on which you opened the app are sent with your streak; the leaderboard keeps only the latest. A friend whose referral code you use sees the first letter of your name.',
        hi: 'खाता होने पर आप लीडरबोर्ड का हिस्सा हैं, जहां दूसरे लोगों को आपका निकनेम (वह न हो तो नाम), पालतू, स्ट्रीक और स्कोर दिखते हैं। स्ट्रीक के साथ वे दिन भी भेजे जाते हैं जब आपने ऐप खोला; लीडरबोर्ड उनमें से केवल आखिरी दिन रखता है। जिनका रेफरल कोड आप इस्तेमाल करें, उन्हें आपके नाम का पहला अक्षर दिखता है।',
      }),
      bullet({
        en: 'When you write to us under Help & support, with or without an account, our server keeps your message and the name, e-mail address and phone number that you enter.',
        hi: 'सहायता और संपर्क से हमें लिखने पर, खाता हो या न हो, हमारा सर्वर आपका संदेश और उसके साथ भरा नाम, ईमेल पता और फ़ोन नंबर रखता है।',
      }),
      bullet({
        en: 'With or without an account, the app fetches our announcements, promotions and offers from clinics and shops. Our server then sees your IP address and counts how often an offer is opened, but receives none of your logs.',
        hi: 'खाता हो या न हो, ऐप हमारी घोषणाएं, प्रचार और क्लिनिक व दुकानों के ऑफ़र लाता है। तब हमारे सर्वर को आपका IP पता दिखता है और वह गिनता है कि कोई ऑफ़र कितनी बार खोला गया, पर आपका कोई लॉग उसे नहीं मिलता।',
      }),
      {
        kind: 'callout',
        en: "We don't collect your precise location, contacts, or camera or microphone recordings. Google AdMob shows ads in the app. They are not personalised, but AdMob can receive your IP address, advertising ID and device details.",
        hi: 'हम आपकी सटीक लोकेशन, संपर्क या कैमरा-माइक रिकॉर्डिंग एकत्र नहीं करते। Google AdMob ऐप में विज्ञापन दिखाता है। वे आपके हिसाब से नहीं चुने जाते, पर AdMob को आपका IP पता, विज्ञापन आईडी और डिवाइस की जानकारी मिल सकती है।',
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
        en: `With an account, your cloud backup is made when you sync, save your profile, sign in or sign out. It is encrypted on this phone before it goes to ${API_HOST}, with a key made from a secret that our server keeps, so whoever runs the server could read it.`,
        hi: `खाता होने पर क्लाउड बैकअप सिंक करने, प्रोफ़ाइल सहेजने, लॉगिन या लॉगआउट करने पर बनता है। ${API_HOST} पर जाने से पहले यह इसी फ़ोन पर एन्क्रिप्ट होता है। इसकी कुंजी हमारे सर्वर पर रखे एक गुप्त कोड से बनती है, इसलिए सर्वर चलाने वाले इसे पढ़ सकते हैं।`,
      }),
      bullet({
        en: "While you are signed in, a summary of your cycle or pregnancy, with today's symptoms and mood and the last due date you entered, is sent to our server automatically. The server can read it, and keeps it only for partners you invite.",
        hi: 'लॉगिन रहने पर आपके चक्र या गर्भावस्था का सारांश, आज के लक्षण, मूड और आपकी आखिरी दर्ज प्रसव तिथि सहित, अपने आप हमारे सर्वर पर जाता है। सर्वर इसे पढ़ सकता है और केवल आपके आमंत्रित पार्टनर के लिए रखता है।',
      }),
      bullet({
        en: 'A partner always sees your name, when your phone last sent an update and, in Pregnancy Mode, your week and due date. Beyond that, they see only what your sharing switches allow.',
        hi: 'पार्टनर को आपका नाम, आपके फ़ोन से पिछला अपडेट जाने का समय और, गर्भावस्था मोड में, आपका सप्ताह और प्रसव तिथि हमेशा दिखते हैं। इसके अलावा उन्हें केवल वही दिखता है जिसे साझा करना आपने चालू रखा है।',
      }),
      bullet({
        en: 'Updates and summaries by e-mail reach your partner as ordinary e-mail, and stay with them.',
        hi: 'ईमेल अपडेट और सारांश आपके पार्टनर को साधारण ईमेल से जाते हैं और उन्हीं के पास रहते हैं।',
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
        hi: 'हम आपका स्वास्थ्य डेटा कभी नहीं बेचते, और न ही उसे विज्ञापन नेटवर्क या डेटा ब्रोकर के साथ साझा करते हैं।',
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
      {
        en: 'You make a backup file in Settings, under Backup & restore, and a report file on the Reports page.',
        hi: 'बैकअप फ़ाइल सेटिंग्स के बैकअप और रीस्टोर में बनती है, और रिपोर्ट की फ़ाइल रिपोर्ट्स पेज पर।',
      },
      bullet({
        en: 'A backup file (.miravel) holds no diary notes, and is encrypted with a password that you choose.',
        hi: 'बैकअप फ़ाइल (.miravel) में डायरी के नोट्स नहीं होते, और वह आपके चुने हुए पासवर्ड से एन्क्रिप्ट होती है।',
      }),
      bullet({
        en: 'A report (PDF or CSV) has no password: whoever has the file can read it.',
        hi: 'रिपोर्ट (PDF या CSV) पर पासवर्ड नहीं होता: जिसके पास फ़ाइल है, वह उसे पढ़ सकता है।',
      }),
    ],
  },
  {
    icon: Bell,
    title: { en: '5. App Permissions', hi: '5. ऐप अनुमतियां' },
    lines: [
      bullet({
        en: 'Notifications: for the reminders that you switch on, and for messages and announcements from the app. Once you allow them, the push services of Expo and Google give this phone a notification ID.',
        hi: 'सूचनाएं: आपके चालू किए हुए रिमाइंडर और ऐप के संदेशों व घोषणाओं के लिए। अनुमति देने पर Expo और Google की पुश सेवाएं इस फ़ोन को एक सूचना आईडी देती हैं।',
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
        en: 'Reset All Data, under Backup & restore, erases your records on this phone, except your to-do list and a few settings. If you are signed in and our server can be reached, it erases your account and its data there too; otherwise it erases only this phone.',
        hi: "बैकअप और रीस्टोर में 'डेटा रीसेट करें' टू-डू सूची और कुछ सेटिंग्स को छोड़कर इस फ़ोन के रिकॉर्ड मिटाता है। आप लॉगिन हों और हमारे सर्वर से संपर्क हो सके, तो वहां से आपका खाता और उसका डेटा भी मिट जाता है; वरना केवल यह फ़ोन साफ़ होता है।",
      }),
      bullet({
        en: 'Signing out erases your records on this phone, except your to-do list, your profile photo and a few settings. Everything on our server stays: you remain on the leaderboard, and a partner still sees what you last shared.',
        hi: 'लॉगआउट करने से टू-डू सूची, प्रोफ़ाइल फ़ोटो और कुछ सेटिंग्स को छोड़कर इस फ़ोन के रिकॉर्ड मिट जाते हैं। हमारे सर्वर पर सब कुछ बना रहता है: लीडरबोर्ड में आपकी जगह बनी रहती है, और पार्टनर को वह दिखता रहता है जो आपने आखिरी बार साझा किया था।',
      }),
      bullet({
        en: 'Disconnecting a partner deletes what you shared with them from our server at once, and from their phone when the app there next goes online.',
        hi: 'पार्टनर का कनेक्शन हटाने पर उनके साथ साझा किया गया डेटा हमारे सर्वर से तुरंत मिट जाता है, और उनके फ़ोन से तब, जब वहां ऐप अगली बार ऑनलाइन होता है।',
      }),
      bullet({
        en: 'Support messages also reach us by e-mail, and one that you sent while signed out stays on our server when you delete your account. Write to us if you want them deleted.',
        hi: 'सहायता संदेश हमें ईमेल से भी मिलते हैं, और लॉगिन किए बिना भेजा गया संदेश खाता मिटाने पर भी हमारे सर्वर पर रहता है। उन्हें हटवाने के लिए हमें लिखें।',
      }),
      bullet({
        en: 'Uninstalling the app clears its storage on this phone, but not your account on our server. Files that you exported stay where you saved them.',
        hi: 'ऐप अनइंस्टॉल करने पर इस फ़ोन से उसका स्टोरेज साफ़ हो जाता है, पर हमारे सर्वर पर आपका खाता बना रहता है। आपकी निर्यात की हुई फ़ाइलें वहीं रहती हैं जहां आपने उन्हें सहेजा था।',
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
