import { HeartHandshake, Menu } from 'lucide-react-native';
import { useEffect } from 'react';
import { View } from 'react-native';
import { parseDateKey } from '@/base/dates';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { CycleRing } from '@/cycle/CycleRing';
import { useLanguage } from '@/i18n/LanguageProvider';
import { appState } from '@/platform/appState';
import { StorageService } from '@/storage/storageService';
import type { PartnerCycleStatus, PartnerPermissions } from '@/storage/types';
import { useStoreReload } from '@/storage/useStoreReload';
import { MiravelIconButton } from '@/ui/controls/MiravelIconButton';
import { Card } from '@/ui/display/Card';
import { EmptyState } from '@/ui/display/EmptyState';
import { useToday } from '@/ui/lifecycle/useToday';
import { Page } from '@/ui/page/Page';
import { Heading } from '@/ui/text/Heading';
import { Text } from '@/ui/text/Text';
import { PartnerService } from './partnerService';
import { isShared } from './permissions';

const fetchStatus = (isForced = false) => PartnerService.fetchPartnerStatusWithHashCheck(isForced);

/** The home of partner mode: her ring and her tip, as far as she shares them. */
export function SharedCycleScreen({ onOpenSidebar }: Pick<ScreenNavigationProps, 'onOpenSidebar'>) {
  const { t } = useLanguage();
  const status = useStoreReload(() => StorageService.getPartnerCycleData());
  useEffect(() => appState.onForeground(() => fetchStatus()), []);

  const header = (
    <View className="flex-row items-center gap-3">
      <MiravelIconButton icon={Menu} accessibilityLabel={t('a11y.openSidebar')} onPress={() => onOpenSidebar()} />
      <Heading className="flex-1">{t('appMode.partnerTitle')}</Heading>
    </View>
  );
  return (
    <Page header={header} onRefresh={() => fetchStatus(true)}>
      {status !== undefined && <SharedCycle status={status} />}
    </Page>
  );
}

function SharedCycle({ status }: { status: PartnerCycleStatus | null }) {
  const { pick, language } = useLanguage();
  const today = useToday();
  const payload = PartnerService.extractPayload(status);
  if (!payload) {
    return (
      <EmptyState
        icon={HeartHandshake}
        className="flex-1 justify-center"
        title={pick('Nothing shared yet', 'अभी कुछ साझा नहीं हुआ')}
        message={pick(
          'Her cycle appears here once she shares it with you.',
          'जब वह अपना चक्र आपके साथ साझा करेंगी, वह यहाँ दिखाई देगा।',
        )}
      />
    );
  }

  const name = status?.tracker_name || payload.trackerName || pick('Your Partner', 'आपका साथी');
  // The tip tells her phase or her pregnancy; the ring tells the next period and the fertile days too.
  const shares = (permission: keyof PartnerPermissions) => isShared(status?.permissions, permission);
  const showsTip = shares(payload.pregnancyMode ? 'share_pregnancy' : 'share_cycle_phase');
  const showsRing = showsTip && !payload.pregnancyMode && shares('share_next_period') && shares('share_fertility');
  const prediction = PartnerService.buildPredictionFromPartnerPayload(payload, language, parseDateKey(today));
  return (
    <Card className="items-center gap-5 rounded-3xl p-6">
      <Heading className="text-center">{name}</Heading>
      {showsRing && (
        <>
          <CycleRing prediction={prediction} showPhaseBadge={false} isPartnerView partnerName={name} />
          <Text className="text-center font-bold">{prediction.phaseDisplayName}</Text>
        </>
      )}
      {showsTip && payload.partnerTip ? (
        <Text className="text-center text-sm leading-6">{payload.partnerTip}</Text>
      ) : null}
    </Card>
  );
}
