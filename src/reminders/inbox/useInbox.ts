import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { apiService } from '@/api/apiService';
import { fetchBroadcasts } from '@/api/broadcasts';
import { useLanguage } from '@/i18n/LanguageProvider';
import { StorageService } from '@/storage/storageService';
import type { Toast } from '@/ui/overlays/useToast';
import { type InboxNotification, readServerMessages } from '../serverMessages';
import { inboxOrder } from './inboxEntries';

export type Inbox = ReturnType<typeof useInbox>;

const idOf = (entry: InboxNotification) => String(entry.id);

async function fetchOwnMessages(isHi: boolean): Promise<InboxNotification[]> {
  if (!(await apiService.getToken())) return [];
  const { success, status, data } = await apiService.getUserNotifications();
  if (!success && !status) throw new Error('The server refused the notifications.');
  return readServerMessages(data, isHi);
}

/** The broadcasts and her own messages, with their read marks. Storing a mark sends a notice, so none is followed. */
export function useInbox(toast: Toast) {
  const { isHi, pick, t } = useLanguage();
  const [entries, setEntries] = useState<InboxNotification[]>([]);
  const [readIds, setReadIds] = useState<ReadonlySet<string>>(new Set());
  const [isLoading, setLoading] = useState(true);
  const [now, setNow] = useState(Date.now);
  const newestLoad = useRef(0);

  const showAsRead = (ids: string[]) => setReadIds((shown) => new Set([...shown, ...ids]));

  async function showEntries(isWanted: () => boolean) {
    const [cached, storedIds] = await Promise.all([
      StorageService.getCachedNotifications(),
      StorageService.getReadNotificationIds(),
    ]);
    if (!isWanted()) return;
    showAsRead(storedIds);
    setNow(Date.now());
    setEntries((shown) => (shown.length > 0 ? shown : inboxOrder(cached)));

    const broadcasts = await fetchBroadcasts();
    const own = await fetchOwnMessages(isHi).catch((failure) => {
      // What is shown stays beside them: an invitation among it is still unread.
      if (isWanted()) setEntries((shown) => inboxOrder([...broadcasts, ...shown]));
      throw failure;
    });
    if (!isWanted()) return;
    const readElsewhere = own.filter((entry) => entry.is_read).map(idOf);
    showAsRead(readElsewhere);
    setEntries(inboxOrder([...broadcasts, ...own]));
    if (readElsewhere.length > 0) await StorageService.markAllNotificationsAsRead(readElsewhere);
  }

  async function loadInbox() {
    newestLoad.current += 1;
    const mine = newestLoad.current;
    const isSameSession = apiService.rememberSession();
    const isWanted = () => mine === newestLoad.current && isSameSession();
    await showEntries(isWanted).catch(() => {
      if (isWanted()) toast.error(pick('Could not sync notifications', 'सूचनाएँ सिंक नहीं हो सकीं'));
    });
    if (mine === newestLoad.current) setLoading(false);
  }

  const open = useEffectEvent(() => void loadInbox());
  // biome-ignore lint/correctness/useExhaustiveDependencies: her own messages are worded in her language
  useEffect(() => open(), [isHi]);

  /** The store only logs a failed write, so the marks are read back. Tells whether they are there. */
  async function mark(ids: string[], write: Promise<void>): Promise<boolean> {
    showAsRead(ids);
    await write;
    const stored = await StorageService.getReadNotificationIds();
    const lost = ids.filter((id) => !stored.includes(id));
    if (lost.length === 0) return true;
    setReadIds((shown) => new Set([...shown].filter((id) => !lost.includes(id))));
    toast.error(t('errors.notSaved'));
    return false;
  }

  const isUnread = (entry: InboxNotification) => !readIds.has(idOf(entry));
  const unreadIds = entries.filter(isUnread).map(idOf);

  return {
    entries,
    /** The moment from which the entries' ages are counted. */
    now,
    isLoading,
    isUnread,
    unreadCount: unreadIds.length,
    loadInbox,

    refresh() {
      setLoading(true);
      void loadInbox();
    },

    handleMarkAsRead(entry: InboxNotification) {
      if (isUnread(entry)) void mark([idOf(entry)], StorageService.markNotificationAsRead(entry.id));
    },

    async handleMarkAllAsRead() {
      const isStored = await mark(unreadIds, StorageService.markAllNotificationsAsRead(unreadIds));
      if (isStored) toast.success(pick('All notifications marked read.', 'सभी सूचनाएँ पढ़ी गईं।'));
    },
  };
}
