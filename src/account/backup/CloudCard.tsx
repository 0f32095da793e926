/*
 * Sums up the account status in one pressable card: whose account it is, how far the backup has
 * come, the last sync and the number of records. The card loads nothing and doesn't know where a
 * press leads, since both come from its parent. Until a status arrives, a placeholder stands in
 * and can't be pressed.
 */
import { ChevronRight, Cloud } from 'lucide-react-native';
import { View } from 'react-native';
import { localDateOf } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { IconTile } from '@/ui/display/IconTile';
import { Skeleton } from '@/ui/display/Skeleton';
import { RowGroup } from '@/ui/page/RowGroup';
import { Text } from '@/ui/text/Text';
import { SyncBadge } from '../cloud/SyncBadge';
import type { useAccountStatus } from '../cloud/useAccountStatus';
import { Figure } from '../profile/Figure';

/**
 * Taken from the hook's return type, so a change to the status there shows up here as a type
 * error.
 */
type CloudCardProps = Pick<ReturnType<typeof useAccountStatus>, 'status' | 'backupState'> & { onPress: () => void };

/** Where her records are kept, at a glance. */
export function CloudCard({ status, backupState, onPress }: CloudCardProps) {
  const { pick, t } = useLanguage();
  const { colors } = useTheme();
  const user = status?.user;
  // Without a date, the line below says that the data is stored on this device.
  const syncedOn = localDateOf(status?.lastSyncAt);

  // An empty email falls through to the name, because || also skips empty strings. The sync line
  // depends on the date and not on the user, so it can show a last sync beside the offline badge.
  return (
    <RowGroup label={t('settings.cloudSync')}>
      {status ? (
        <Touchable onPress={onPress}>
          <View className="flex-row items-center gap-3 p-4">
            <IconTile icon={Cloud} size={44} />
            <View className="flex-1 gap-1">
              <Text numberOfLines={1} ellipsizeMode="middle" className="text-[15px] font-bold">
                {user ? user.email || user.name : pick('Local Storage', 'स्थानीय स्टोरेज')}
              </Text>
              {user ? (
                <SyncBadge state={backupState} syncedLabel={pick('Synced', 'सिंक')} />
              ) : (
                <Badge tone="neutral" className="self-start" label={pick('Offline', 'ऑफ़लाइन')} />
              )}
              <Text className="text-xs leading-[18px] text-muted-foreground">
                {syncedOn
                  ? `${pick('Last synced', 'अंतिम सिंक:')} ${syncedOn}`
                  : pick('Stored securely on this device', 'डेटा इस डिवाइस पर सुरक्षित है')}
              </Text>
            </View>
            <ChevronRight size={18} color={colors.textMuted} />
          </View>
          <View className="mx-4 flex-row border-t" style={{ borderColor: colors.border }}>
            <Figure tone="accent" value={status.counts.periods} label={pick('Period logs', 'चक्र रिकॉर्ड')} />
            <Figure tone="accent" value={status.counts.notes} label={pick('Secret notes', 'निजी नोट्स')} />
          </View>
        </Touchable>
      ) : (
        <Skeleton className="m-4 h-[140px] rounded-2xl" />
      )}
    </RowGroup>
  );
}
