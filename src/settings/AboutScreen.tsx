/*
 * Presents the app, its features, its maker and its technologies as one InfoPage. The sections are
 * a constant built when the module loads and hold both languages, so a language switch needs no
 * rebuilding; the component adds what depends on the render, namely the title, hero and footer.
 * The maker section is put together from the shared MAKER record and the helpers in about/maker.
 */
import { Building2, Code, ShieldCheck } from 'lucide-react-native';
import { View } from 'react-native';
import { MAKER } from '@/base/config';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Badge } from '@/ui/display/Badge';
import { Divider } from '@/ui/display/Divider';
import { FilledHeart } from '@/ui/display/FilledHeart';
import { bullet, InfoPage, type InfoSection } from '@/ui/page/InfoPage';
import { useAppHero } from './about/heroes';
import {
  FULL_ADDRESS,
  INCORPORATED,
  joined,
  MAKER_NAME,
  MakerLinks,
  rightsNotice,
  SERVICES_OFFERED,
} from './about/maker';

/**
 * Handed to bullet by a bare map, which also passes the index and the array. A second parameter
 * added to bullet would therefore receive a number here. The service titles below go through an
 * arrow function and pass the title alone.
 */
const FEATURES = [
  { en: 'Cycle & period tracking', hi: 'चक्र एवं मासिक धर्म ट्रैकिंग' },
  { en: 'Beautiful clay-design calendar', hi: 'सुंदर क्ले-डिजाइन कैलेंडर' },
  { en: 'Offline prediction engine', hi: 'ऑफ़लाइन चक्र अनुमान' },
  { en: 'Symptom & mood logging', hi: 'लक्षण एवं मनोदशा लॉगिंग' },
  { en: 'Cycle reports & analytics', hi: 'चक्र रिपोर्ट एवं विश्लेषण' },
  { en: 'Lifestyle metrics (sleep, water)', hi: 'जीवनशैली मीट्रिक्स (नींद, पानी)' },
  { en: 'Manual backup & restore (.miravel)', hi: 'मैनुअल बैकअप एवं रिस्टोर (.miravel)' },
  { en: '6 beautiful color themes', hi: '6 सुंदर रंगीन थीम्स' },
];

/**
 * Plain strings, as these names read the same in both languages. Each is also the React key of its
 * badge, so a name may appear only once.
 */
const TECHNOLOGIES = ['React Native', 'Expo SDK 57', 'TypeScript', 'SQLite', 'NativeWind', 'Lucide'];

/**
 * The order of lines is the order on the page, and a 'part' line heads the bullets that follow it.
 * In the maker section joined folds the profile paragraphs into a single line with spaces between
 * them, and the last spread turns three values into three bullets, the middle one being the
 * incorporation and registry office with ' · ' between them. The elements under extra are created
 * once here, but their components run when the page renders them, so hooks inside them work as
 * usual.
 */
const SECTIONS: readonly InfoSection[] = [
  {
    icon: FilledHeart,
    title: { en: 'Our Mission & Sustainability', hi: 'हमारा मिशन एवं स्थिरता' },
    lines: [
      {
        en: 'Miravel Care helps you follow your menstrual cycle, your daily wellness and your reminders, simply and comfortably.',
        hi: 'मिरावेल केयर आपके मासिक चक्र, रोज़ की सेहत और रिमाइंडर का ध्यान रखना सरल और सहज बनाता है।',
      },
      {
        en: 'Core tracking stays free for everyone, thanks to non-intrusive ads (Google AdMob) and affiliate links to wellness products that we pick. Your private health logs are never sold.',
        hi: 'मुख्य ट्रैकिंग सबके लिए मुफ़्त रहती है, क्योंकि ऐप हल्के विज्ञापनों (Google AdMob) और हमारे चुने हुए वेलनेस उत्पादों के एफ़िलिएट लिंक से चलता है। आपके निजी स्वास्थ्य लॉग कभी नहीं बेचे जाते।',
      },
    ],
  },
  { icon: ShieldCheck, title: { en: 'Core Features', hi: 'प्रमुख विशेषताएं' }, lines: FEATURES.map(bullet) },
  {
    icon: Building2,
    title: MAKER_NAME,
    lines: [
      { kind: 'caption', ...MAKER.lineOfBusiness },
      joined(' ', ...MAKER.profile),
      { kind: 'part', ...SERVICES_OFFERED },
      ...MAKER.services.map(({ title }) => bullet(title)),
      { kind: 'part', en: 'Corporate Overview', hi: 'कॉर्पोरेट विवरण' },
      ...[MAKER.classification, joined(' · ', INCORPORATED, MAKER.registryOffice), FULL_ADDRESS].map(bullet),
    ],
    extra: (
      <>
        <Divider className="mt-1.5" />
        <MakerLinks />
      </>
    ),
  },
  {
    icon: Code,
    title: { en: 'Built With Excellence', hi: 'उत्कृष्टता के साथ निर्मित' },
    lines: [
      {
        en: 'The app is built with widely used open-source technologies.',
        hi: 'यह ऐप जानी-मानी ओपन-सोर्स तकनीकों से बना है।',
      },
    ],
    extra: (
      <View className="flex-row flex-wrap gap-2">
        {TECHNOLOGIES.map((name) => (
          <Badge key={name} label={name} variant="outline" />
        ))}
      </View>
    ),
  },
];

export function AboutScreen({ onBack }: Pick<ScreenNavigationProps, 'onBack'>) {
  const { t, pick } = useLanguage();
  const hero = useAppHero();
  // The footer takes finished strings, unlike the sections, so the language has to be chosen here
  // during the render.
  const dedication = pick("Dedicated to women's health and wellbeing", 'महिलाओं के स्वास्थ्य और कल्याण के लिए समर्पित');
  return (
    <InfoPage
      title={t('about')}
      onBack={onBack}
      hero={hero}
      sections={SECTIONS}
      footer={[{ text: dedication }, { text: rightsNotice(), isAccented: true }]}
    />
  );
}
