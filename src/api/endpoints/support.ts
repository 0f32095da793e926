import { APP_VERSION } from '@/base/config';
import { post } from '../requestParts';
import { TICKET_CATEGORIES } from '../ticketCategories';
import type { Requester } from '../types';

export type SupportTicket = { name?: string; email?: string; category: string; subject: string; message: string };

export type ContactMessage = { name: string; email: string; phone?: string; subject?: string; message: string };

export function supportEndpoints(api: Requester) {
  return {
    /** Labels by key. Never fails. */
    getReportCategories: (): Promise<Record<string, string>> =>
      api.request<{ categories?: Record<string, string> }>('/report').then(
        ({ categories }) => categories ?? {},
        () => ({ ...TICKET_CATEGORIES }),
      ),

    submitReport: (ticket: SupportTicket) =>
      api.request('/report', post({ ...ticket, platform: 'android', app_version: APP_VERSION })),

    submitContact: (message: ContactMessage) => api.request('/contact', post(message)),
  };
}
