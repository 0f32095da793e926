import { formatDate, HOUR_MS } from '@/base/dates';
import type { InboxNotification } from '../serverMessages';

export const timeOf = (entry: InboxNotification): string => entry.published_at || entry.created_at || '';

const momentOf = (entry: InboxNotification): number => new Date(timeOf(entry)).getTime() || 0;

/** Newest first. Of two entries with one id, the earlier in the list stays. */
export function inboxOrder(entries: readonly InboxNotification[]): InboxNotification[] {
  return entries
    .filter((entry, index) => entries.findIndex(({ id }) => String(id) === String(entry.id)) === index)
    .sort((a, b) => momentOf(b) - momentOf(a));
}

/** Empty for a time that doesn't read as one. */
export function formatRelativeDate(time: string, now: number, isHi: boolean): string {
  const date = new Date(time);
  const hours = Math.floor((now - date.getTime()) / HOUR_MS);
  const days = Math.floor(hours / 24);
  if (Number.isNaN(hours)) return '';
  if (hours < 1) return isHi ? 'अभी' : 'Now';
  if (hours < 24) return isHi ? `${hours} घं` : `${hours}h`;
  if (days === 1) return isHi ? 'कल' : '1d';
  if (days < 7) return isHi ? `${days} दि` : `${days}d`;
  return isHi ? formatDate(date, 'd MMM', 'hi') : formatDate(date, 'MMM d');
}

/** Where an entry's link leads: into the app, out to the browser, or nowhere. */
export function targetOf(url: string): { route?: string; webUrl?: string } {
  if (url.startsWith('miravel://') || url.startsWith('/')) {
    return { route: url.replace('miravel://', '').replace('/', '') };
  }
  return /^https?:\/\//.test(url) ? { webUrl: url } : {};
}
