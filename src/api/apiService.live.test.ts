import { type LiveServer, startLiveServer } from '@test/liveServer';
import { newPhone, type Phone } from '@test/phones';

let server: LiveServer;
let api: Phone['apiService'];

beforeAll(async () => {
  server = await startLiveServer();
  const phone = newPhone(server);
  await phone.register();
  api = phone.apiService;
});

afterAll(() => server.stop());

// These calls hide their failures, so only their content shows that client and server agree.
it('receives what the operator offers', async () => {
  const [listing] = await api.getSponsored();
  expect(await api.getSponsored(listing?.type)).toContainEqual(expect.objectContaining({ id: listing?.id }));
  expect(await api.getPartners()).not.toEqual([]);
});

it('has its tickets, messages, read marks and push token accepted', async () => {
  const [category = ''] = Object.keys(await api.getReportCategories());
  const words = { name: 'Asha', email: 'asha@example.org', subject: 'My backup', message: 'It will not come back.' };
  const replies = [
    await api.submitReport({ ...words, category }),
    await api.submitContact({ ...words, phone: '' }),
    await api.registerPushToken('ExponentPushToken[abc]'),
    await api.markNotificationAsRead(),
    await api.getUserNotifications(),
    await api.getBroadcastNotifications(),
  ];
  expect(replies.filter(({ success }) => !success)).toEqual([]);
});
