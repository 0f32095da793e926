/*
 * Builds the privacy policy page from text kept in ./about/privacyPolicy. The title is picked in
 * the current language, useLegalHero combines it with the effective date and the short version
 * into the top card, and InfoPage receives the sections with both languages still in them. The
 * contact wording is picked here, because InfoPage gets it as plain strings.
 */
import { CONTACT_EMAIL } from '@/base/config';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useToday } from '@/ui/lifecycle/useToday';
import { InfoPage } from '@/ui/page/InfoPage';
import { longDate, useLegalHero } from './about/heroes';
import { rightsNotice } from './about/maker';
import { POLICY_EFFECTIVE_ON, POLICY_IN_SHORT, POLICY_SECTIONS } from './about/privacyPolicy';

export function PrivacyPolicyScreen({ onBack }: Pick<ScreenNavigationProps, 'onBack'>) {
  const { pick } = useLanguage();
  const title = pick('Privacy Policy', 'गोपनीयता नीति');
  const hero = useLegalHero(title, longDate(POLICY_EFFECTIVE_ON), POLICY_IN_SHORT);
  const year = useToday().slice(0, 4);
  return (
    <InfoPage
      title={title}
      onBack={onBack}
      hero={hero}
      sections={POLICY_SECTIONS}
      staggerMs={35}
      contact={{
        title: pick('Contact Us', 'संपर्क करें'),
        subtitle: pick('For any privacy or data deletion requests:', 'गोपनीयता या डेटा हटाने से जुड़े प्रश्नों के लिए:'),
        email: CONTACT_EMAIL,
      }}
      footer={[{ text: rightsNotice(year) }]}
    />
  );
}
