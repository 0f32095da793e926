import { Globe, Lock, ShieldCheck } from 'lucide-react-native';
import { useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { getSeasonalLogoSource } from '@/theme/seasonalLogo';
import { Card } from '@/ui/display/Card';
import { Divider } from '@/ui/display/Divider';
import {
  InfoBulletRow,
  InfoParagraph,
  InfoSectionCard,
  SettingsHeroCard,
  SettingsNavRow,
  SettingsSegmentedTabs,
  SupportEmailCard,
} from '@/ui/page/SettingsPieces';
import { doNothing } from './Specimen';

const LOGO = getSeasonalLogoSource();

export function InfoPieces() {
  const { pick } = useLanguage();
  const [tab, setTab] = useState('privacy');
  const tabs = [
    { key: 'privacy', label: pick('Privacy', 'गोपनीयता'), icon: Lock },
    { key: 'web', label: pick('Website', 'वेबसाइट'), icon: Globe },
  ];
  const title = pick('Privacy Policy', 'गोपनीयता नीति');
  const line = pick(
    'Everything you log stays on this phone unless you share it.',
    'जब तक आप साझा न करें, सब कुछ इसी फ़ोन पर रहता है।',
  );

  return (
    <>
      <SettingsSegmentedTabs tabs={tabs} activeTab={tab} onSelect={setTab} />
      <SettingsHeroCard
        logoSource={LOGO}
        title={title}
        badgeText={pick('Version 2', 'संस्करण 2')}
        badgeStyle="text"
        body={line}
      />
      <SettingsHeroCard icon={ShieldCheck} title={title} subtitle={line} badgeText={pick('Offline', 'ऑफ़लाइन')} />
      <InfoSectionCard icon={Lock} title={title}>
        <InfoParagraph>{line}</InfoParagraph>
        <InfoBulletRow text={line} />
      </InfoSectionCard>
      <Card className="gap-0 rounded-3xl p-0">
        <SettingsNavRow icon={Lock} label={title} subtitle={line} onPress={doNothing} />
        <Divider />
        <SettingsNavRow icon={Globe} tone="info" external label={pick('Website', 'वेबसाइट')} onPress={doNothing} />
      </Card>
      <SupportEmailCard title={pick('Contact Us', 'संपर्क करें')} subtitle={line} email="care@example.com" />
    </>
  );
}
