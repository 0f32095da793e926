import { Bell, CheckCheck, RefreshCw } from 'lucide-react-native';
import { View } from 'react-native';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { openExternal } from '@/platform/links';
import { Button } from '@/ui/controls/Button';
import { Card } from '@/ui/display/Card';
import { EmptyState } from '@/ui/display/EmptyState';
import { Spinner } from '@/ui/display/Spinner';
import { useSlices } from '@/ui/lifecycle/useSlices';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import type { Toast } from '@/ui/overlays/useToast';
import { Text } from '@/ui/text/Text';
import type { InboxNotification } from '../serverMessages';
import { InboxCard } from './InboxCard';
import { targetOf } from './inboxEntries';
import type { Inbox } from './useInbox';

type InboxTabProps = Pick<ScreenNavigationProps, 'onNavigate'> & { inbox: Inbox; toast: Toast };

export function InboxTab({ inbox, toast, onNavigate }: InboxTabProps) {
  const { pick } = useLanguage();
  const { unreadCount, isLoading } = inbox;
  const entries = useSlices(inbox.entries, 8);

  async function follow(entry: InboxNotification) {
    inbox.handleMarkAsRead(entry);
    const { route, webUrl } = targetOf(entry.action_url ?? '');
    if (route !== undefined) onNavigate(route);
    else if (webUrl && !(await openExternal(webUrl))) toast.error(pick('Could not open link', 'लिंक नहीं खुल सका'));
  }

  return (
    <View className="gap-3">
      <View className="min-h-9 flex-row items-center justify-between gap-3 pl-1">
        <Text className="shrink text-sm font-semibold text-muted-foreground">
          {unreadCount > 0
            ? pick(`${unreadCount} unread`, `${unreadCount} अपठित`)
            : pick('All caught up', 'सब पढ़ लिया गया')}
        </Text>
        {unreadCount > 0 && (
          <Button
            label={pick('Mark read', 'सभी पढ़ें')}
            variant="soft"
            size="sm"
            icon={CheckCheck}
            haptic="medium"
            onPress={inbox.handleMarkAllAsRead}
          />
        )}
      </View>
      {entries.length === 0 && isLoading && (
        <Card className="items-center gap-3 rounded-3xl py-12">
          <Spinner />
          <Text className="text-sm text-muted-foreground">{pick('Loading alerts...', 'सिंक हो रहा है...')}</Text>
        </Card>
      )}
      {entries.length === 0 && !isLoading && (
        <Card className="rounded-3xl">
          <EmptyState icon={Bell} title={pick('No Notifications', 'कोई नई सूचना नहीं')}>
            <Button label={pick('Refresh', 'ताज़ा करें')} variant="soft" icon={RefreshCw} onPress={inbox.refresh} />
          </EmptyState>
        </Card>
      )}
      {entries.map((entry, index) => (
        <Animated3DEntrance key={entry.id} delay={Math.min(45 * index, 240)} distance={12}>
          <InboxCard
            entry={entry}
            isUnread={inbox.isUnread(entry)}
            now={inbox.now}
            onRead={() => inbox.handleMarkAsRead(entry)}
            onAction={() => follow(entry)}
          />
        </Animated3DEntrance>
      ))}
    </View>
  );
}
