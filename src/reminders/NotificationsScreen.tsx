import { Bell, CalendarDays } from 'lucide-react-native';
import { useState } from 'react';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { SettingsSegmentedTabs } from '@/ui/page/SettingsPieces';
import { InboxTab } from './inbox/InboxTab';
import { useInbox } from './inbox/useInbox';
import { RemindersTab } from './switches/RemindersTab';
import { useReminders } from './switches/useReminders';

export function NotificationsScreen({ onBack, onNavigate }: Pick<ScreenNavigationProps, 'onBack' | 'onNavigate'>) {
  const { pick, t } = useLanguage();
  const toast = useToast();
  const inbox = useInbox(toast);
  const reminders = useReminders(toast);
  const [tab, setTab] = useState<'inbox' | 'reminders'>('inbox');

  const tabs = [
    { key: 'inbox', label: pick('Inbox', 'इनबॉक्स'), icon: Bell, count: inbox.unreadCount },
    { key: 'reminders', label: pick('Reminders', 'रिमाइंडर'), icon: CalendarDays },
  ] as const;

  return (
    <Page
      title={t('settings.notifications')}
      onBack={onBack}
      toast={toast}
      header={<SettingsSegmentedTabs tabs={tabs} activeTab={tab} onSelect={setTab} />}
      onRefresh={tab === 'inbox' ? inbox.loadInbox : undefined}
      className="pt-3"
    >
      {tab === 'inbox' ? (
        <InboxTab inbox={inbox} toast={toast} onNavigate={onNavigate} />
      ) : (
        <RemindersTab reminders={reminders} />
      )}
    </Page>
  );
}
