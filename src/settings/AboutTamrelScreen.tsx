/*
 * Shows the maker's company profile, services, registration facts and contact links as one
 * InfoPage. The sections are built once at load from MAKER and hold both languages; the small
 * components placed in their extra slots read the language or theme for themselves when they
 * render. Services and Headquarters both lay out their rows through Entry. The hero and footer are
 * put together in the screen, as they need strings in the current language.
 */
import { Building2, Code, Cpu, Mail, MapPin, PanelsTopLeft, Server, Smartphone } from 'lucide-react-native';
import { Fragment, type ReactNode } from 'react';
import { type ImageSourcePropType, View } from 'react-native';
import { MAKER } from '@/base/config';
import type { ScreenNavigationProps } from '@/base/routeNames';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Badge } from '@/ui/display/Badge';
import { Divider } from '@/ui/display/Divider';
import { IconTile } from '@/ui/display/IconTile';
import { bullet, InfoPage, type InfoSection } from '@/ui/page/InfoPage';
import { InfoParagraph } from '@/ui/page/SettingsPieces';
import { Text } from '@/ui/text/Text';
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
 * The bundler resolves this while building, so the path must stay a literal string and cannot be
 * put together at run time.
 */
const LOGO: ImageSourcePropType = require('../../assets/maker_logo.png');
/**
 * Keyed by the kind of a service in MAKER.services. A new kind there needs an entry here, or its
 * lookup gives undefined in place of an icon.
 */
const SERVICE_ICONS = { software: Code, mobile: Smartphone, design: PanelsTopLeft, hosting: Server };

/** A name of record, which is not translated. */
const REGISTRY = `${MAKER.registryOffice.en}, ${MAKER.country.en}`;

/**
 * Makes one bullet from a label and a value, joined per language by a space. The colon belongs to
 * the label: 'Classification:' and a value X read 'Classification: X'.
 */
const fact = (en: string, hi: string, value: Bilingual) => bullet(joined(' ', { en, hi }, value));

/**
 * Uses Services and Headquarters before they appear in the file, which works because function
 * declarations are hoisted. As const arrow functions they would throw while the module loads.
 * REGISTRY and fact are constants, so they must stay above this list.
 */
const SECTIONS: readonly InfoSection[] = [
  { icon: Building2, title: { en: 'Company Profile', hi: 'कंपनी प्रोफ़ाइल' }, lines: MAKER.profile },
  { icon: Cpu, title: SERVICES_OFFERED, extra: <Services /> },
  {
    icon: Building2,
    title: { en: 'Corporate Information', hi: 'कॉर्पोरेट जानकारी' },
    lines: [
      fact('Legal Name:', 'कानूनी नाम:', MAKER_NAME),
      fact('Classification:', 'वर्गीकरण:', MAKER.classification),
      fact('Incorporation Date:', 'पंजीकरण दिनांक:', INCORPORATED),
      fact('Registry Authority:', 'पंजीकरण प्राधिकरण:', { en: REGISTRY, hi: REGISTRY }),
    ],
    extra: <Headquarters />,
  },
  { icon: Mail, title: { en: 'Get in Touch', hi: 'संपर्क में रहें' }, extra: <MakerLinks /> },
];

export function AboutTamrelScreen({ onBack }: Pick<ScreenNavigationProps, 'onBack'>) {
  const { pick, language } = useLanguage();
  // Kept in both languages because the badge below needs each half: the English one is put in
  // capitals, while Hindi script has no capitals and is used as it is.
  const registration = joined(' · ', INCORPORATED, MAKER.registryOffice);
  // Keyed by the English name, so a badge keeps its identity when the language changes. Those
  // names must differ from each other.
  const businessAreas = (
    <View className="flex-row flex-wrap justify-center gap-2">
      {MAKER.businessAreas.map((area) => (
        <Badge key={area.en} label={area[language]} variant="outline" uppercase />
      ))}
    </View>
  );

  return (
    <InfoPage
      title={pick('About Tamrel Infotech', 'तामरेल इन्फोटेक के बारे में')}
      onBack={onBack}
      hero={{
        logoSource: LOGO,
        logoAlt: MAKER.name,
        logoShape: 'rect',
        title: MAKER.name,
        subtitle: MAKER.tagline[language],
        badgeText: pick(`INCORPORATED: ${registration.en.toUpperCase()}`, `पंजीकृत: ${registration.hi}`),
        badgeStyle: 'text',
        children: businessAreas,
      }}
      sections={SECTIONS}
      footer={[
        { text: rightsNotice(), isAccented: true },
        { text: joined(', ', MAKER.cityAndState, MAKER.country)[language] },
      ]}
    />
  );
}

/**
 * A divider goes before each entry except the first, so none trails after the last. The test place
 * > 0 yields false at the start, which React skips, whereas a bare place would give 0 and React
 * Native cannot draw that outside a Text. The key sits on the Fragment, since that is the
 * outermost element of each item.
 */
function Services() {
  const { colors } = useTheme();
  return MAKER.services.map(({ kind, title, description }, place) => (
    <Fragment key={kind}>
      {place > 0 && <Divider />}
      <Entry title={title} text={description}>
        <IconTile icon={SERVICE_ICONS[kind]} size={34} background={colors.cardSecondary} />
      </Entry>
    </Fragment>
  ));
}

function Headquarters() {
  const { colors } = useTheme();
  return (
    <>
      <Divider className="my-1.5" />
      <Entry title={{ en: 'Headquarters Address', hi: 'मुख्यालय का पता' }} text={FULL_ADDRESS}>
        <MapPin size={17} color={colors.primary} />
      </Entry>
    </>
  );
}

/**
 * The children come first in the row as its leading picture, and the text column takes the
 * remaining width so that long addresses wrap.
 */
function Entry({ title, text, children }: { title: Bilingual; text: Bilingual; children: ReactNode }) {
  const { language } = useLanguage();
  return (
    <View className="flex-row items-center gap-3">
      {children}
      <View className="flex-1">
        <Text className="text-sm font-semibold leading-[21px]">{title[language]}</Text>
        <InfoParagraph>{text[language]}</InfoParagraph>
      </View>
    </View>
  );
}
