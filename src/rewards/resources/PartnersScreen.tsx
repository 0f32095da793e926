import { RefreshCw, Stethoscope, Users } from 'lucide-react-native';
import { useState } from 'react';
import { apiService } from '@/api/apiService';
import { useLoad } from '@/api/useLoad';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { PartnerGiftService } from '@/partner/gifts/partnerGiftService';
import { useResponsiveLayout } from '@/theme/responsive';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/display/EmptyState';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { SettingsSegmentedTabs } from '@/ui/page/SettingsPieces';
import { LoadingView } from '../parts/LoadingView';
import { CommunityCard, SponsoredCard } from './ResourceCards';

async function loadData(bypassCache: boolean) {
  const [partners, sponsored] = await Promise.all([
    apiService.getPartners(bypassCache),
    apiService.getSponsored(undefined, bypassCache),
  ]);
  return { partners, sponsored };
}

export function PartnersScreen({ onBack }: Pick<ScreenNavigationProps, 'onBack'>) {
  const { t, pick } = useLanguage();
  const { isSmallPhone } = useResponsiveLayout();
  const toast = useToast();
  const { value: { partners = [], sponsored = [] } = {}, isLoading, reload } = useLoad(loadData);
  const [isReloading, setReloading] = useState(false);
  const [tab, setTab] = useState<'sponsored' | 'partners'>('sponsored');
  const isWaiting = isLoading || isReloading;
  const tabs = [
    { key: 'sponsored', label: pick('Doctors & Clinics', 'डॉक्टर और सेवाएं') },
    { key: 'partners', label: pick('Community', 'समुदाय संसाधन') },
  ] as const;

  async function refresh() {
    setReloading(true);
    await reload();
    setReloading(false);
  }

  async function handleOpenUrl(link?: string, listingId?: number) {
    if (await PartnerGiftService.openGift({ affiliateUrl: link, backendId: listingId })) return;
    toast.error(pick('Could not open website link.', 'लिंक खोला नहीं जा सका।'));
  }

  const cards =
    tab === 'sponsored'
      ? sponsored.map((one) => (
          <SponsoredCard key={`listing-${one.id}`} listing={one} onOpen={() => handleOpenUrl(one.cta_url, one.id)} />
        ))
      : partners.map((one) => (
          <CommunityCard key={`partner-${one.id}`} partner={one} onOpen={() => handleOpenUrl(one.website_url)} />
        ));

  return (
    <Page
      title={t('settings.doctorsResources')}
      onBack={onBack}
      header={<SettingsSegmentedTabs tabs={tabs} activeTab={tab} onSelect={setTab} crowded={isSmallPhone} />}
      toast={toast}
      onRefresh={refresh}
    >
      {isWaiting ? (
        <LoadingView message={pick('Loading resources...', 'जानकारी लोड हो रही है...')} />
      ) : cards.length > 0 ? (
        cards.map((card, place) => (
          <Animated3DEntrance key={card.key} delay={place * 45}>
            {card}
          </Animated3DEntrance>
        ))
      ) : (
        <EmptyState
          icon={tab === 'sponsored' ? Stethoscope : Users}
          title={pick('Nothing to show right now', 'अभी दिखाने के लिए कुछ नहीं है')}
          message={pick(
            'This list is empty, or it could not be loaded. It needs an internet connection.',
            'यह सूची खाली है या लोड नहीं हो पाई। इसके लिए इंटरनेट कनेक्शन चाहिए।',
          )}
        >
          <Button label={pick('Try again', 'फिर से कोशिश करें')} icon={RefreshCw} variant="soft" onPress={refresh} />
        </EmptyState>
      )}
    </Page>
  );
}
