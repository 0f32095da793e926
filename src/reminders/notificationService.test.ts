import { advanceClock } from '@test/clock';
import { fakeNotifications } from '@test/device/notifications';
import { fakeStores } from '@test/device/stores';
import { fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { failNextRead, storedTexts, storeRecords } from '@test/storeFaults';
import { apiService } from '@/api/apiService';
import { notifications } from '@/platform/notifications';
import { StorageService } from '@/storage/storageService';
import { NOTIF_IDS, NotificationService as service } from './notificationService';
import { readServerMessages } from './serverMessages';

const DELIVERED_KEY = '@miravel_delivered_remote_notif_ids';
const MARCH_10 = new Date('2025-03-10T00:00');

const scheduled = () => [...fakeNotifications.scheduled.values()];
const shownIds = () => fakeNotifications.shown.map(({ identifier }) => identifier);
const becomePartner = () => StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: 'partner' });

beforeEach(async () => {
  jest.useFakeTimers({ now: new Date('2025-03-05T12:00') });
  await apiService.setToken(null);
});
afterEach(() => jest.useRealTimers());

describe('choices and the permission', () => {
  it.each([
    [undefined, true],
    ['true', true],
    ['false', false],
    ['yes', false],
  ])('discreet mode stored as %s is %s, and on when it cannot be read', async (stored, isOn) => {
    if (stored) fakeStores.values.set('@miravel_notif_privacy', stored);
    expect(await service.isPrivacyModeEnabled()).toBe(isOn);
    failNextRead();
    expect(await service.isPrivacyModeEnabled()).toBe(true);
  });

  it('falls back on the last answer when the phone cannot be asked', async () => {
    const ask = jest.spyOn(notifications, 'hasPermission').mockRejectedValueOnce(new Error('busy'));
    expect(await service.hasPermissions()).toBe(false);
    await service.hasPermissions();
    ask.mockRejectedValueOnce(new Error('busy'));
    expect(await service.hasPermissions()).toBe(true);
  });

  it('keeps the push token while signed out and sends it once signed in', async () => {
    const server = fakeServer({ 'POST /notifications/token': OFFLINE });
    await service.registerPushTokenWithBackend();
    expect(storedTexts()['@miravel_push_token']).toBe(fakeNotifications.pushToken);
    expect(server.requests).toEqual([]);

    await apiService.setToken('session');
    expect(await service.registerPushTokenWithBackend()).toBe(fakeNotifications.pushToken);
    expect(server.requests[0]?.body?.push_token).toBe(fakeNotifications.pushToken);
  });

  it('shows a partner the test notification and no other', async () => {
    await becomePartner();
    expect(await service.presentImmediateNotification({ title: 'Hello', body: '' })).toBe(false);
    expect(await service.sendTestNotification(true)).toBe(true);
    expect(fakeNotifications.shown).toMatchObject([
      { content: { title: 'Miravel Care' }, trigger: { channelId: 'miravel-reminders' } },
    ]);
  });

  it('leaves no schedule, token or delivered id after a session reset', async () => {
    await service.scheduleTodoReminder('a', 'Walk');
    storeRecords({ [DELIVERED_KEY]: ['1'], '@miravel_push_token': 'token' });
    apiService.runSessionResetHooks();
    await advanceClock();
    expect(scheduled()).toEqual([]);
    expect(Object.keys(storedTexts())).toEqual(['@miravel_notif_permissions']);
  });
});

describe('schedules', () => {
  const schedulers = {
    period: () => service.schedulePeriodReminder(MARCH_10),
    ovulation: () => service.scheduleOvulationReminder(MARCH_10),
    late: () => service.scheduleLatePeriodAlert(MARCH_10, 1),
  };

  it.each([
    ['period', '03-08T08:59:00.000', '03-08T09:00'],
    ['period', '03-08T08:59:00.001', '04-05T09:00'],
    ['period', '05-01T12:00', '05-03T09:00'], // two cycles on
    ['ovulation', '03-10T08:59:00.000', '03-10T09:00'],
    ['late', '03-05T09:58:59.999', '03-05T10:00'],
    ['late', '03-05T09:59:00.000', '03-06T10:00'],
  ] as const)('%s, switched on at %s, comes at %s', async (kind, now, time) => {
    jest.setSystemTime(new Date(`2025-${now}`));
    expect(await schedulers[kind]()).toBe(true);
    expect(scheduled()[0]?.trigger.date).toEqual(new Date(`2025-${time}`));
  });

  it('gives the phone a moment still to come and records the one asked for', async () => {
    const triggerDate = new Date(Date.now() + 5_000);
    await service.scheduleOsTriggerNotification({ identifier: 'a', title: 'A', body: '', type: 'a', triggerDate });
    expect(scheduled()[0]?.trigger.date).toEqual(new Date(Date.now() + 15_000));
    expect(await service.getScheduled()).toMatchObject([{ triggerDate: triggerDate.toISOString() }]);
  });

  it('says nothing telling until she turns discreet mode off, and replaces what it schedules again', async () => {
    const scheduleAll = () =>
      Promise.all([
        ...Object.values(schedulers).map((schedule) => schedule()),
        service.scheduleDailyLogReminder(),
        service.scheduleTodoReminder('a', 'Buy pads'),
      ]);
    const wording = () => scheduled().map(({ content }) => `${content.title}: ${content.body}`);
    const telling = /period|ovulation|symptom|pads/i;

    await scheduleAll();
    expect(wording().filter((text) => telling.test(text))).toEqual([]);
    await service.setPrivacyMode(false);
    await scheduleAll();
    expect(wording().filter((text) => telling.test(text))).toHaveLength(5);
    expect(await service.getScheduled()).toHaveLength(5);
  });

  it("drops a partner's cycle reminder and keeps his to-do's", async () => {
    await service.scheduleDailyLogReminder();
    await becomePartner();
    expect(await service.scheduleDailyLogReminder()).toBe(false);
    expect(await service.scheduleTodoReminder('a', 'Walk')).toBe(true);
    expect(scheduled().map(({ identifier }) => identifier)).toEqual(['miravel-todo-a']);
  });

  it.each<[string, () => unknown]>([
    ['she refuses', () => Object.assign(fakeNotifications, { isGranted: false, grantsWhenAsked: false })],
    ['the phone refuses', () => jest.spyOn(notifications, 'schedule').mockRejectedValue(new Error('refused'))],
    ['there are no notifications', () => jest.spyOn(notifications, 'isAvailable').mockReturnValue(false)],
  ])('leaves the switch off when %s', async (_case, arrange) => {
    jest.spyOn(console, 'warn').mockImplementation();
    await service.scheduleDailyLogReminder();
    arrange();
    expect(await service.scheduleDailyLogReminder()).toBe(false);
    expect(await service.getScheduled()).toEqual([]);
  });

  it("also cancels under the phone's own id", async () => {
    jest.spyOn(notifications, 'schedule').mockResolvedValue('native-7');
    const cancel = jest.spyOn(notifications, 'cancel');
    await service.scheduleDailyLogReminder();
    await service.cancelById(NOTIF_IDS.DAILY_LOG);
    expect(cancel).toHaveBeenLastCalledWith('native-7');
  });
});

describe('server messages', () => {
  const inbox = (...ids: number[]) => ({ body: { data: ids.map((id) => ({ id, body: `Message ${id}` })) } });
  const delivered = () => JSON.parse(storedTexts()[DELIVERED_KEY] ?? 'null');

  beforeEach(() => apiService.setToken('session'));

  it('shows three unread ones a run, each once, also to a partner', async () => {
    fakeServer({ 'GET /notifications': inbox(6, 5, 4, 3, 2, 1) });
    await becomePartner();
    await StorageService.markNotificationAsRead(5);
    for (const count of [3, 2, 0]) expect(await service.syncAndPresentUnreadBroadcasts()).toBe(count);
    expect(shownIds()).toEqual([6, 4, 3, 2, 1].map((id) => `miravel-remote-${id}`));
    expect(fakeNotifications.shown[0]?.content).toMatchObject({ title: 'Miravel Care', body: 'Message 6' });
  });

  it('tries a refused one again and remembers the last hundred', async () => {
    fakeServer({ 'GET /notifications': inbox(201, 202) });
    const old = Array.from({ length: 100 }, (_, id) => String(id));
    storeRecords({ [DELIVERED_KEY]: old });
    jest.spyOn(notifications, 'present').mockRejectedValueOnce(new Error('refused'));
    await service.syncAndPresentUnreadBroadcasts();
    await service.syncAndPresentUnreadBroadcasts();
    expect(delivered()).toEqual([...old.slice(2), '202', '201']);
  });

  it('shows nothing that arrives after she signed out', async () => {
    const late = lateAnswer();
    fakeServer({ 'GET /notifications': late.route });
    const run = service.syncAndPresentUnreadBroadcasts();
    await late.asked;
    await apiService.setToken(null);
    late.answer(inbox(1));
    expect(await run).toBe(0);
    expect([shownIds(), delivered()]).toEqual([[], null]);
  });

  const list = [{ id: 1, title: 'Hi', body: 'Text', action_payload: '/Calendar' }, null];
  it.each([[list], [{ notifications: list }], [{ notifications: { data: list } }]])('reads shape %#', (data) => {
    expect(readServerMessages(data, true)).toEqual([
      { id: 1, title: 'Hi', message: 'Text', type: 'alert', action_url: '/Calendar', action_text: 'देखें' },
    ]);
  });
});
