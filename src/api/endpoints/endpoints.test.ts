import { fakeServer, OFFLINE } from '@test/fakeServer';
import { apiService } from '../apiService';

beforeEach(() => apiService.setToken('token'));

it('gives empty results offline where the app does as well without', async () => {
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(OFFLINE);
  expect(await apiService.getActivePopup()).toBeNull();
  expect([await apiService.getPartners(), await apiService.getSponsored()]).toEqual([[], []]);
  expect(await apiService.getAppNotifications()).toEqual({ notifications: [] });
  expect(await apiService.getReportCategories()).toHaveProperty('sync_issue');
  await apiService.trackSponsoredClick(1);
  await expect(apiService.getBroadcastNotifications()).rejects.toMatchObject({ isNetworkError: true });
});

it.each<[string, () => Promise<unknown>]>([
  ['POST /sponsored/..%2Fauth%2Flogout%3F/click', () => apiService.trackSponsoredClick('../auth/logout?')],
  ['GET /sponsored?type=a%26b', () => apiService.getSponsored('a&b')],
  ['POST /notifications/read', () => apiService.markNotificationAsRead()],
  ['POST /notifications/read/0', () => apiService.markNotificationAsRead(0)],
  ['GET /partner-sharing/cycle-status/a%2Fb?last_hash=c%2B', () => apiService.getPartnerCycleStatus('a/b', 'c+')],
  ['GET /partner-sharing/cycle-status', () => apiService.getPartnerCycleStatus()],
])('asks for %s', async (route, call) => {
  const server = fakeServer({ [route]: {} });
  await call();
  expect(server.sent()).toEqual([route]);
});

it('builds a partner reply’s data only when the server sent none', async () => {
  const { routes } = fakeServer({
    'GET /partner-sharing': { body: { incoming: [{ id: 4 }] } },
    'POST /partner-sharing/sync-cycle': { body: { payload_hash: 'h', synced_partners_count: 0 } },
  });
  expect((await apiService.getPartnerConnections()).data).toEqual({
    outgoing: [],
    incoming: [{ id: 4 }],
    user: { id: 0, name: '', email: '' },
  });
  expect((await apiService.syncPartnerCycle({})).data).toEqual({ payload_hash: 'h', synced_partners_count: 1 });
  routes['POST /partner-sharing/sync-cycle'] = { body: { data: { synced_partners_count: 0 } } };
  expect((await apiService.syncPartnerCycle({})).data).toEqual({ synced_partners_count: 0 });
});

it('accepts an invitation by its code, by its id or by neither', async () => {
  const { requests } = fakeServer({ 'POST /partner-sharing/accept': {} });
  for (const invitation of ['CODE', { partner_sharing_id: 4 }, undefined]) {
    await apiService.acceptPartnerInvite(invitation);
  }
  expect(requests.map(({ body }) => body)).toEqual([{ invite_code: 'CODE' }, { partner_sharing_id: 4 }, {}]);
});

it('revokes by POST where DELETE is refused', async () => {
  fakeServer({ 'DELETE /partner-sharing/4': { status: 405 }, 'POST /partner-sharing/4/revoke': {} });
  expect(await apiService.revokePartner(4)).toMatchObject({ success: true });
});

it('claims no consent to marketing', async () => {
  const { requests } = fakeServer({ 'POST /notifications/token': {} });
  await apiService.registerPushToken('push');
  expect(requests[0]?.body).toMatchObject({ push_token: 'push', marketing_opt_in: false });
});
