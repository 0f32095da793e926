import { Heart } from 'lucide-react-native';
import type { RouteName } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { backKey } from '@/platform/backKey';
import type { UserProfile } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import { FestivalSkyOverlay } from '@/ui/sky/FestivalSkyOverlay';
import { LogSheet } from './LogSheet';
import { activeRouteOf, type Navigation } from './navigation';
import { PromotionalPopupModal } from './PromotionalPopupModal';
import { ClaySidebar } from './sideMenu/ClaySidebar';

type ShellOverlaysProps = {
  navigation: Navigation;
  profile: UserProfile;
  isCovered: boolean;
  isLocked: boolean;
  set: (flags: Partial<Navigation>) => void;
  onNavigate: (route: RouteName) => void;
};

/** What may open above any screen. */
export function ShellOverlays({ navigation, profile, isCovered, isLocked, set, onNavigate }: ShellOverlaysProps) {
  return (
    <>
      {!isLocked && <PromotionalPopupModal />}
      <LogSheet visible={navigation.logSheetOpen} onClose={() => set({ logSheetOpen: false })} />
      <ClaySidebar
        isOpen={navigation.sidebarOpen}
        onClose={() => set({ sidebarOpen: false })}
        activeTab={activeRouteOf(navigation)}
        onNavigate={onNavigate}
        profile={profile}
      />
      <ExitDialog visible={navigation.exitDialogOpen} onClose={() => set({ exitDialogOpen: false })} />
      {!isCovered && <FestivalSky />}
    </>
  );
}

function ExitDialog({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { t } = useLanguage();
  const { primary } = useTheme().colors;
  return (
    <MiravelDialog
      visible={visible}
      onClose={onClose}
      icon={<Heart size={28} color={primary} fill={primary} />}
      title={t('alerts.exitTitle')}
      description={t('alerts.exitDesc')}
      cancelLabel={t('alerts.cancel')}
      confirmLabel={t('alerts.exitConfirm')}
      onConfirm={() => {
        onClose();
        backKey.exitApp();
      }}
    />
  );
}

function FestivalSky() {
  const { festivalEffectsEnabled, festivalAnimationType, themeMode } = useTheme();
  const snowsAnyway = festivalAnimationType === 'none' && themeMode === 'christmas';
  const type = snowsAnyway ? 'snow_skyshoot' : festivalAnimationType;
  return <FestivalSkyOverlay enabled={festivalEffectsEnabled && type !== 'none'} animationType={type} />;
}
