import type { UserNotification } from '@/api/endpoints/notifications';
import { isRecord } from '@/base/guards';
import type { BroadcastNotification } from '@/storage/types';

/** A broadcast as it comes, or a message to this user brought into the same form. */
export type InboxNotification = BroadcastNotification & { is_read?: boolean };

const isMessage = (item: unknown): item is UserNotification =>
  isRecord(item) && (typeof item.id === 'number' || typeof item.id === 'string');

/** The list stands alone, under `notifications`, or in a page there. */
function listIn(data: unknown): unknown[] {
  const wrapped = isRecord(data) ? data.notifications : data;
  const list = isRecord(wrapped) ? wrapped.data : wrapped;
  return Array.isArray(list) ? list : [];
}

function toInboxNotification(item: UserNotification, isHi: boolean): InboxNotification {
  const actionUrl = item.action_url || item.action_payload || undefined;
  const viewText = isHi ? 'देखें' : 'View';
  return {
    id: item.id,
    title: item.title ?? '',
    message: item.message || item.body || '',
    type: item.type || 'alert',
    action_url: actionUrl,
    action_text: item.action_text || (actionUrl && viewText),
    created_at: item.created_at,
    is_read: item.is_read,
  };
}

/** The user's own messages in the `data` of the server's reply, in the server's order. */
export function readServerMessages(data: unknown, isHi = false): InboxNotification[] {
  return listIn(data)
    .filter(isMessage)
    .map((item) => toInboxNotification(item, isHi));
}
