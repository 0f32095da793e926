import type {
  CloudUser,
  PartnerConnection,
  PartnerConnectionLists,
  PartnerCycleStatus,
  PartnerPermissions,
  ServerId,
} from '@/storage/types';
import { idSegment, post } from '../requestParts';
import type { ApiRequestOptions, ApiResponse, Requester } from '../types';

export type PartnerConnectionsReply = PartnerConnectionLists & { user: CloudUser };

export type PartnerInviteRequest = {
  partner_email: string;
  partner_name?: string;
  relationship: string;
  permissions: PartnerPermissions;
  shared_payload?: object;
  mode_changed_at?: string;
  auto_email_updates: boolean;
};

export type PartnerInviteReply = { invite_code?: string; email_sent?: boolean; partner_sharing?: PartnerConnection };

export type PartnerAcceptance = { invite_code?: string; partner_sharing_id?: ServerId };

export type PartnerCycleSyncReply = {
  payload_hash?: string;
  synced_partners_count: number;
  /** When a pregnancy began or ended of which a partner knows, but not the payload, which he therefore didn't get. */
  missed_change_at?: string;
};

type ReadOptions = Pick<ApiRequestOptions, 'silent' | 'bypassCache'>;

const read = ({ silent = true, bypassCache = false }: ReadOptions = {}) => ({
  silent,
  bypassCache,
  cacheTtlMs: 10_000,
});

export function partnerSharingEndpoints(api: Requester) {
  /** These replies carry their fields either in `data` or at the top level; callers always find them in `data`. */
  async function requestData<Data extends object>(
    path: string,
    options: ApiRequestOptions,
    gather: (topLevel: Partial<Data>) => Data,
  ): Promise<ApiResponse<Partial<Data> & { data: Data }>> {
    const reply = await api.request<Partial<Data> & { data?: Data }>(`/partner-sharing${path}`, options);
    return { ...reply, data: reply.data ?? gather(reply) };
  }

  return {
    /** `lacksLists` tells the empty lists made up for a reply without any, such as a hotspot's page, from real ones. */
    async getPartnerConnections(
      options?: ReadOptions,
    ): Promise<ApiResponse<{ data: PartnerConnectionsReply; lacksLists?: boolean }>> {
      let lacksLists = false;
      const reply = await requestData<PartnerConnectionsReply>('', read(options), ({ outgoing, incoming, user }) => {
        lacksLists = !incoming;
        return { outgoing: outgoing ?? [], incoming: incoming ?? [], user: user ?? { id: 0, name: '', email: '' } };
      });
      return { ...reply, lacksLists };
    },

    invitePartner: (invitation: PartnerInviteRequest) =>
      requestData<PartnerInviteReply>('/invite', post(invitation), ({ invite_code, email_sent, partner_sharing }) => ({
        invite_code,
        email_sent,
        partner_sharing,
      })),

    acceptPartnerInvite: (invitation?: string | PartnerAcceptance) =>
      requestData<{ partner_sharing?: PartnerConnection }>(
        '/accept',
        post(typeof invitation === 'string' ? { invite_code: invitation } : (invitation ?? {})),
        ({ partner_sharing }) => ({ partner_sharing }),
      ),

    /** The switches that aren't named stay as they are. Without a payload the server filters its copy anew. */
    syncPartnerCycle: (
      sharedPayload: object | undefined,
      permissions?: Partial<PartnerPermissions>,
      { autoEmailUpdates, modeChangedAt }: { autoEmailUpdates?: boolean; modeChangedAt?: string } = {},
    ) =>
      requestData<PartnerCycleSyncReply>(
        '/sync-cycle',
        post({
          shared_payload: sharedPayload,
          permissions,
          auto_email_updates: autoEmailUpdates,
          mode_changed_at: modeChangedAt,
        }),
        (reply) => ({ payload_hash: reply.payload_hash, synced_partners_count: reply.synced_partners_count || 1 }),
      ),

    getPartnerCycleStatus(linkId?: ServerId | null, lastHash?: string | null, options?: ReadOptions) {
      const query = lastHash ? `?last_hash=${encodeURIComponent(lastHash)}` : '';
      return requestData<PartnerCycleStatus>(`/cycle-status${idSegment(linkId)}${query}`, read(options), (reply) => ({
        not_modified: reply.not_modified,
        partner_sharing: reply.partner_sharing,
        tracker_name: reply.tracker_name,
        shared_payload: reply.shared_payload,
        payload_hash: reply.payload_hash,
        permissions: reply.permissions,
        last_synced_at: reply.last_synced_at,
      }));
    },

    /** The server refuses a cycle that has missed a pregnancy, or its end. */
    sendPartnerEmailSummary: (
      cycleData: object,
      targetEmail?: string,
      summaryType = 'partner_update',
      modeChangedAt?: string,
    ) =>
      api.request(
        '/partner-sharing/email-summary',
        post({
          cycle_data: cycleData,
          target_email: targetEmail,
          summary_type: summaryType,
          mode_changed_at: modeChangedAt,
        }),
      ),

    revokePartner(linkId: ServerId) {
      const path = `/partner-sharing${idSegment(linkId)}`;
      // Some networks let no DELETE through.
      return api.request(path, { method: 'DELETE', silent: true }).catch(() => api.request(`${path}/revoke`, post()));
    },
  };
}
