import { apiService } from '@/api/apiService';
import { SERVICE_KEYS } from '@/storage/keys';
import { changeRecord, inspectRecord } from '@/storage/records';
import { StorageService } from '@/storage/storageService';
import type { ServerId } from '@/storage/types';
import { type InboxNotification, readServerMessages } from './serverMessages';

export const DELIVERED_IDS_KEY = SERVICE_KEYS.DELIVERED_NOTIFICATIONS;

const MOST_AT_ONCE = 3;
const REMEMBERED_IDS = 100;

async function undeliveredMessages(): Promise<InboxNotification[]> {
  const [reply, readIds, delivered] = await Promise.all([
    apiService.getAppNotifications(),
    StorageService.getReadNotificationIds(),
    inspectRecord<ServerId[]>(DELIVERED_IDS_KEY, Array.isArray),
  ]);
  // Without the list, any message might be one that she has already been shown.
  if (delivered.status === 'failed' || delivered.status === 'unreadable') return [];
  const known = new Set([...readIds, ...(delivered.status === 'value' ? delivered.value : [])].map(String));
  return readServerMessages(reply).filter(({ id }) => !known.has(String(id)));
}

/** Presents the first few messages that are new to her and gives their number. A refused one waits for a later run. */
export async function deliverServerMessages(
  present: (message: InboxNotification) => Promise<boolean>,
): Promise<number> {
  if (!(await apiService.getToken())) return 0;
  const isSameSession = apiService.rememberSession();
  const presented: string[] = [];
  for (const message of (await undeliveredMessages()).slice(0, MOST_AT_ONCE)) {
    if (isSameSession() && (await present(message))) presented.push(String(message.id));
  }
  if (presented.length > 0 && isSameSession()) {
    await changeRecord<ServerId[]>(DELIVERED_IDS_KEY, [], (ids) =>
      [...new Set([...ids.map(String), ...presented])].slice(-REMEMBERED_IDS),
    );
  }
  return presented.length;
}
