/*
 * Builds the terms of service page, with its text held in this module in English and Hindi. The
 * constants are made once, when the module loads, and the component only picks the language for
 * the title, contact and footer before handing everything to InfoPage. The effective date is shown
 * twice, in the top card and in the footer, and both come from the same constant.
 */
import { CircleCheck, FileText, TriangleAlert } from 'lucide-react-native';
import { CONTACT_EMAIL, MAKER } from '@/base/config';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { bullet, InfoPage, type InfoSection } from '@/ui/page/InfoPage';
import { longDate, useLegalHero } from './about/heroes';

/**
 * Formatted once in both languages, so that a change of language needs only a different field: the
 * English one reads '1 August 2025'. Change the date here when the terms change, and both places
 * that show it follow.
 */
const EFFECTIVE = longDate('2025-08-01');

/**
 * Both languages must say the same, since a reader sees just one of them. useLegalHero takes the
 * entry for the current language as the body of the top card.
 */
const IN_SHORT = {
  en: 'Please read these terms before you use Miravel Care. By using the app, you agree to them.',
  hi: 'मिरावेल केयर का उपयोग करने से पहले कृपया ये शर्तें पढ़ लें। ऐप का उपयोग करने का अर्थ है कि आप इनसे सहमत हैं।',
};

/**
 * The section numbers are typed into the titles, so adding, removing or moving a section means
 * renumbering the later ones in both languages. A line without a kind is an ordinary paragraph;
 * 'heading' and 'emphasis' set a line apart, and bullet() makes a list entry from a pair of texts.
 * The operator's name comes from the config and is the same in both languages.
 */
const SECTIONS: readonly InfoSection[] = [
  {
    icon: CircleCheck,
    title: { en: '1. Acceptance of Terms', hi: '1. शर्तों की स्वीकृति' },
    lines: [
      {
        en: 'When you download, install or use Miravel Care, these terms apply to you.',
        hi: 'मिरावेल केयर को डाउनलोड, इंस्टॉल या उपयोग करने पर ये शर्तें आप पर लागू होती हैं।',
      },
      { en: `The app is operated by ${MAKER.name}.`, hi: `इस ऐप का संचालन ${MAKER.name} करती है।` },
    ],
  },
  {
    icon: FileText,
    title: { en: '2. License to Use', hi: '2. उपयोग का लाइसेंस' },
    lines: [
      {
        en: 'We give you a limited license to use the app for your own personal, non-commercial purposes. It is non-exclusive, non-transferable and revocable.',
        hi: 'हम आपको इस ऐप के निजी, गैर-व्यावसायिक उपयोग का सीमित लाइसेंस देते हैं।',
      },
      { kind: 'heading', en: 'You may NOT:', hi: 'आप ये नहीं कर सकते:' },
      bullet({ en: 'Reverse engineer the app.', hi: 'ऐप की रिवर्स इंजीनियरिंग करना।' }),
      bullet({
        en: 'Sell, lease or sublicense the app or its features.',
        hi: 'ऐप या इसकी सुविधाओं को बेचना, किराए पर देना या आगे लाइसेंस देना।',
      }),
    ],
  },
  {
    icon: TriangleAlert,
    title: { en: '3. Medical Disclaimer', hi: '3. चिकित्सा अस्वीकरण' },
    lines: [
      {
        kind: 'emphasis',
        en: 'Miravel Care is not a medical device and gives no medical advice.',
        hi: 'मिरावेल केयर कोई चिकित्सा उपकरण नहीं है और चिकित्सा सलाह नहीं देता।',
      },
      {
        en: 'Predictions, cycle estimates, symptom tracking and fertility information are for information and education only.',
        hi: 'पूर्वानुमान, चक्र के अनुमान, लक्षणों की ट्रैकिंग और प्रजनन से जुड़ी बातें केवल जानकारी और सीखने के लिए हैं।',
      },
    ],
  },
  {
    icon: CircleCheck,
    title: { en: '4. User Responsibilities', hi: '4. उपयोगकर्ता की जिम्मेदारियां' },
    lines: [
      { en: 'By using the App, you agree to:', hi: 'ऐप का उपयोग करके, आप सहमत होते हैं:' },
      bullet({ en: 'Enter accurate information.', hi: 'सही जानकारी दर्ज करने के लिए।' }),
      bullet({ en: 'Keep your phone and your backup files secure.', hi: 'अपना फ़ोन और बैकअप फ़ाइलें सुरक्षित रखने के लिए।' }),
    ],
  },
];

export function TermsOfServiceScreen({ onBack }: Pick<ScreenNavigationProps, 'onBack'>) {
  const { pick } = useLanguage();
  const title = pick('Terms of Service', 'सेवा की शर्तें');
  // The date goes in with both languages, because the hook picks the language itself and puts the
  // English in capitals: the card reads 'EFFECTIVE: 1 AUGUST 2025' while the footer keeps
  // 'Effective: 1 August 2025'.
  const hero = useLegalHero(title, EFFECTIVE, IN_SHORT);
  return (
    <InfoPage
      title={title}
      onBack={onBack}
      hero={hero}
      sections={SECTIONS}
      contact={{
        title: pick('Legal Questions?', 'कानूनी प्रश्न?'),
        subtitle: pick('Contact our legal team at:', 'कानूनी टीम से संपर्क करें:'),
        email: CONTACT_EMAIL,
      }}
      footer={[
        { text: 'Miravel Care · Terms of Service' },
        { text: pick(`Effective: ${EFFECTIVE.en}`, `प्रभावी: ${EFFECTIVE.hi}`) },
      ]}
    />
  );
}
