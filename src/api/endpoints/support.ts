import { APP_VERSION } from '@/base/config';
import { post } from '../requestParts';
import type { Requester } from '../types';

export type SupportTicket = { name?: string; email?: string; category: string; subject: string; message: string };

export type ContactMessage = { name: string; email: string; phone?: string; subject?: string; message: string };

const FALLBACK_CATEGORIES = {
  sync_issue: 'Cloud Sync or Data Restore Issue',
  app_lock_bug: 'App Lock / Secret PIN Issue',
  cycle_prediction: 'Cycle or Ovulation Prediction Question',
  privacy_question: 'Privacy & Encryption Inquiry',
  general_help: 'General Help / Bug Report',
};

export function supportEndpoints(api: Requester) {
  return {
    /** Labels by key. Never fails. */
    getReportCategories: (): Promise<Record<string, string>> =>
      api.request<{ categories?: Record<string, string> }>('/report').then(
        ({ categories }) => categories ?? {},
        () => ({ ...FALLBACK_CATEGORIES }),
      ),

    submitReport: (ticket: SupportTicket) =>
      api.request('/report', post({ ...ticket, platform: 'android', app_version: APP_VERSION })),

    submitContact: (message: ContactMessage) => api.request('/contact', post(message)),
  };
}
