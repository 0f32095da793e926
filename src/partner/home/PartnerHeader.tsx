/*
 * Draws the top bar of the partner home: greeting, refresh, notification bell and initials, with a
 * menu button where the parent supports one. The state of the link and of a running refresh comes
 * in through props, while the unread count is read from storage here. Presses go to the parent's
 * callbacks, and the greeting and the initials open the same screen.
 */
import { View } from 'react-native';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { StorageService } from '@/storage/storageService';
import { useStoreReload } from '@/storage/useStoreReload';
import { Touchable } from '@/ui/controls/Touchable';
import { InitialsButton, MenuButton, NotificationBell } from '@/ui/page/homeButtons';
import { FittedLine } from '@/ui/text/FittedLine';
import { RefreshButton } from '../pieces';

type PartnerHeaderProps = Pick<ScreenNavigationProps, 'onNavigate'> & {
  name: string;
  isConnected: boolean;
  isRefreshing: boolean;
  onRefresh: () => void;
  /**
   * Without this callback the menu button isn't drawn at all, and the greeting starts the row.
   */
  onOpenSidebar?: () => void;
};

export function PartnerHeader(props: PartnerHeaderProps) {
  const { name, isConnected, isRefreshing, onRefresh, onNavigate, onOpenSidebar } = props;
  const { t, pick } = useLanguage();
  // `useStoreReload` may have no value to give; `?? 0` makes sure that the bell still gets a
  // number.
  const unreadCount = useStoreReload(() => StorageService.getUnreadNotificationCount()) ?? 0;
  const openProfile = () => onNavigate('ProfileSecurity');

  return (
    <View className="min-h-12 flex-row items-center gap-2">
      {onOpenSidebar && <MenuButton accessibilityLabel={t('a11y.openSidebar')} onPress={() => onOpenSidebar()} />}
      <Touchable accessibilityLabel={name} className="min-h-11 min-w-0 flex-1 justify-center" onPress={openProfile}>
        <FittedLine className="text-[11px] font-semibold leading-4 text-muted-foreground">
          {t('appMode.partnerTitle')}
        </FittedLine>
        <FittedLine role="heading" className="text-[17px] font-extrabold leading-6">
          {pick(`Hi, ${name}`, `नमस्ते, ${name}`)}
        </FittedLine>
      </Touchable>
      <RefreshButton label={pick('Refresh partner status', 'डेटा रिफ्रेश करें')} isBusy={isRefreshing} onPress={onRefresh} />
      <NotificationBell unreadCount={unreadCount} onPress={() => onNavigate('Notifications')} />
      <InitialsButton
        name={name}
        hasDot={isConnected}
        accessibilityLabel={pick('Profile', 'प्रोफ़ाइल और सुरक्षा')}
        onPress={openProfile}
      />
    </View>
  );
}
