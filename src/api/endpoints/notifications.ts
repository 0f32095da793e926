import { APP_VERSION } from '@/base/config';
import type { BroadcastNotification, ServerId } from '@/storage/types';
import { listOrEmpty } from '../reply';
import { idSegment, post } from '../requestParts';
import type { Requester } from '../types';

export type UserNotification = {
  id: ServerId;
  title?: string;
  message?: string;
  body?: string;
  type?: string;
  action_url?: string | null;
  action_payload?: string | null;
  action_text?: string | null;
  created_at?: string;
  published_at?: string;
  is_read?: boolean;
};

export function notificationEndpoints(api: Requester) {
  const getUserNotifications = (bypassCache = false) =>
    api.request<{ data?: UserNotification[] }>('/notifications', { silent: true, cacheTtlMs: 15_000, bypassCache });

  /** Never fails: the list is empty instead. */
  const getNotifications = () => listOrEmpty(getUserNotifications());

  return {
    getUserNotifications,
    getNotifications,

    getAppNotifications: async () => ({ notifications: await getNotifications() }),

    getBroadcastNotifications: (bypassCache = false) =>
      api.request<{ data?: BroadcastNotification[] }>('/broadcasts', {
        silent: true,
        cacheTtlMs: 120_000,
        bypassCache,
      }),

    /** Marks all of them when no id is given. */
    markNotificationAsRead(id?: ServerId | null) {
      return api.request(`/notifications/read${idSegment(id)}`, post(undefined, { silent: true }));
    },

    registerPushToken(pushToken: string) {
      // The app never asks about marketing, so she has not agreed to it.
      const body = {
        push_token: pushToken,
        platform: 'android',
        app_version: APP_VERSION,
        marketing_opt_in: false,
      };
      return api.request('/notifications/token', post(body, { silent: true }));
    },
  };
}
