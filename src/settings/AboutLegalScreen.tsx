/*
 * Lists the legal and company links of the app under a hero card, in two groups of rows. A row
 * does one of three things: it goes to another screen through onNavigate, leaves the app through
 * openExternal, or opens the disclaimer sheet that this screen holds itself. The one piece of
 * state is whether that sheet is open. The small print at the foot takes its year from the current
 * day.
 */
import { Building2, CircleAlert, FileText, Globe, Mail, ShieldCheck } from 'lucide-react-native';
import { useState } from 'react';
import { MAKER, SUPPORT_EMAIL, WEB_PRIVACY_PAGE } from '@/base/config';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { openExternal } from '@/platform/links';
import { FilledHeart } from '@/ui/display/FilledHeart';
import { useToday } from '@/ui/lifecycle/useToday';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { SmallPrint } from '@/ui/page/InfoPage';
import { Page } from '@/ui/page/Page';
import { RowGroup } from '@/ui/page/RowGroup';
import { SettingsHeroCard, SettingsNavRow } from '@/ui/page/SettingsPieces';
import { DISCLAIMER_TITLE, DisclaimerSheet } from './about/DisclaimerSheet';
import { useAppHero } from './about/heroes';
import { rightsNotice } from './about/maker';

export function AboutLegalScreen({ onBack, onNavigate }: Pick<ScreenNavigationProps, 'onBack' | 'onNavigate'>) {
  // Text comes in three ways: t takes a key, pick takes an English and Hindi pair written in
  // place, and language indexes records that hold both, such as DISCLAIMER_TITLE.
  const { t, pick, language } = useLanguage();
  // Spread into the hero card before body is set, so the body written here wins over one the hook
  // might supply. Keep that order when adding props.
  const hero = useAppHero();
  // Relies on a date string that begins with a four-digit year: '2031-05-09' gives '2031'. The
  // result goes to rightsNotice as text, not as a number.
  const year = useToday().slice(0, 4);
  // The disclaimer is a sheet over this page and not a route, so its row sets this flag where the
  // other legal rows navigate or open a link. The sheet stays in the tree while closed and is
  // steered by isOpen alone.
  const [showsDisclaimer, setShowsDisclaimer] = useState(false);

  return (
    <Page title={t('settings.aboutLegal')} onBack={onBack} className="gap-5 pt-3">
      <Animated3DEntrance>
        <SettingsHeroCard
          {...hero}
          body={pick(
            'A menstrual-cycle and wellness companion that works offline, kept running by ads (Google AdMob) and affiliate products.',
            'मासिक चक्र और सेहत का ख़याल रखने वाला ऐप, जो ऑफ़लाइन भी काम करता है और विज्ञापनों (Google AdMob) व एफ़िलिएट उत्पादों के सहारे चलता है।',
          )}
        />
      </Animated3DEntrance>

      <Animated3DEntrance delay={50}>
        <RowGroup label={pick('LEGAL & POLICIES', 'कानूनी नीतियां एवं शर्तें')}>
          <SettingsNavRow
            icon={ShieldCheck}
            tone="success"
            label={pick('Privacy Policy (In-App)', 'गोपनीयता नीति (ऐप में)')}
            subtitle={pick('How we safeguard your logs', 'डेटा सुरक्षा व अधिकार')}
            onPress={() => onNavigate('PrivacyPolicy')}
          />
          <SettingsNavRow
            icon={Globe}
            tone="info"
            label={pick('Privacy Policy (Web)', 'गोपनीयता नीति (वेब)')}
            subtitle={WEB_PRIVACY_PAGE}
            external
            onPress={() => openExternal(`https://${WEB_PRIVACY_PAGE}`)}
          />
          <SettingsNavRow
            icon={FileText}
            tone="purple"
            label={pick('Terms of Service', 'सेवा की शर्तें')}
            subtitle={pick('Rights, license & limits', 'उपयोग की शर्तें और नियम')}
            onPress={() => onNavigate('TermsOfService')}
          />
          <SettingsNavRow
            icon={CircleAlert}
            tone="warning"
            label={DISCLAIMER_TITLE[language]}
            subtitle={pick('Clinical & usage advisory', 'महत्वपूर्ण स्वास्थ्य सूचना')}
            onPress={() => setShowsDisclaimer(true)}
          />
        </RowGroup>
      </Animated3DEntrance>

      <Animated3DEntrance delay={100}>
        <RowGroup label={pick('COMPANY & PRODUCT', 'कंपनी एवं उत्पाद')}>
          <SettingsNavRow
            icon={FilledHeart}
            label={pick('About Miravel Care', 'मिरावेल केयर के बारे में')}
            subtitle={pick('Mission, features & architecture', 'मिशन, सुविधाएं एवं संरचना')}
            onPress={() => onNavigate('About')}
          />
          <SettingsNavRow
            icon={Building2}
            label={pick('About Tamrel Infotech', 'तामरेल इन्फोटेक के बारे में')}
            subtitle={pick('Company profile & vision', 'कंपनी प्रोफ़ाइल एवं विज़न')}
            onPress={() => onNavigate('AboutTamrel')}
          />
          <SettingsNavRow
            icon={Mail}
            tone="info"
            label={pick('Official Support Email', 'आधिकारिक सहायता ईमेल')}
            subtitle={SUPPORT_EMAIL}
            external
            onPress={() => openExternal(`mailto:${SUPPORT_EMAIL}`)}
          />
        </RowGroup>
      </Animated3DEntrance>

      <SmallPrint
        lines={[
          { text: "Dedicated to women's health & wellbeing" },
          { text: MAKER.name, isAccented: true },
          { text: rightsNotice(year) },
        ]}
      />
      <DisclaimerSheet isOpen={showsDisclaimer} onClose={() => setShowsDisclaimer(false)} />
    </Page>
  );
}
