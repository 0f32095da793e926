/*
 * Turns the maker's details from the config into texts and links for the information pages. The
 * bilingual constants are worked out once at load, and MakerLinks draws the contact links as rows
 * that open outside the app. Names, addresses and links are changed in the config; this module
 * only arranges them.
 */
import { ExternalLink, Globe, Mail } from 'lucide-react-native';
import { View } from 'react-native';
import { CONTACT_EMAIL, MAKER, RIGHTS_HOLDER, WEB_PRIVACY_PAGE } from '@/base/config';
import type { Bilingual } from '@/base/text';
import { openExternal } from '@/platform/links';
import { Touchable } from '@/ui/controls/Touchable';
import { Icon } from '@/ui/display/Icon';
import { useTone } from '@/ui/look/tones';
import { Text } from '@/ui/text/Text';
import { longDate } from './heroes';

/**
 * The name isn't translated, but it is given in both languages so that it can go wherever
 * bilingual text is expected.
 */
export const MAKER_NAME: Bilingual = { en: MAKER.name, hi: MAKER.name };
export const INCORPORATED = longDate(MAKER.incorporatedOn);
export const SERVICES_OFFERED = { en: 'Services Offered', hi: 'प्रदत्त सेवाएं' };

/**
 * Joins each language separately, in the order given: with ', ' as separator, the pairs A/क and
 * B/ख become 'A, B' and 'क, ख'. With no texts at all, both sides are empty strings.
 */
export const joined = (separator: string, ...texts: readonly Bilingual[]): Bilingual => ({
  en: texts.map(({ en }) => en).join(separator),
  hi: texts.map(({ hi }) => hi).join(separator),
});

export const FULL_ADDRESS = joined(', ', MAKER.address, MAKER.country);

const FIRST_YEAR = 2025;

/**
 * Takes a string as well as a number, because the privacy screen passes a year cut from a date.
 * Without an argument the year is 2025.
 */
export const rightsNotice = (year: number | string = FIRST_YEAR) => `© ${year} ${RIGHTS_HOLDER}`;

const LINKS = [
  { icon: Mail, shown: CONTACT_EMAIL, address: `mailto:${CONTACT_EMAIL}` },
  { icon: Globe, shown: WEB_PRIVACY_PAGE, address: `https://${WEB_PRIVACY_PAGE}` },
];

/**
 * Icon, text and trailing arrow share one tone, so that a row reads as a single link. The address
 * doubles as the key, which requires the entries in LINKS to have different addresses.
 */
export function MakerLinks() {
  const { text } = useTone();
  return (
    <View>
      {LINKS.map(({ icon, shown, address }) => (
        <Touchable
          key={address}
          accessibilityRole="link"
          className="min-h-11 flex-row items-center gap-2.5"
          onPress={() => openExternal(address)}
        >
          <Icon icon={icon} size={16} color={text} />
          <Text className="flex-1 text-sm font-semibold" style={{ color: text }}>
            {shown}
          </Text>
          <ExternalLink size={14} color={text} />
        </Touchable>
      ))}
    </View>
  );
}
