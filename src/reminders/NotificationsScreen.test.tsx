import { fakeNotifications } from '@test/device/notifications';
import { moveAppTo } from '@test/device/system';
import { fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { renderInApp, tap, wait } from '@test/render';
import { pregnancyAfter, SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { failNextWrite } from '@test/storeFaults';
import { expectTexts } from '@test/texts';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { RefreshControl } from 'react-native';
import { apiService } from '@/api/apiService';
import { links } from '@/platform/links';
import { StorageService } from '@/storage/storageService';
import type { AppMode } from '@/storage/types';
import { NotificationsScreen } from './NotificationsScreen';
import { NOTIF_IDS, NotificationService } from './notificationService';

const NOT_SAVED = "That couldn't be saved. Please try again.";
const onNavigate = jest.fn();

const entry = (id: string | number, fields?: object) => ({ id, title: `Title ${id}`, message: 'Text', ...fields });
const replyWith = (data: unknown) => ({ body: { status: true, success: true, data } });
const titles = () => screen.queryAllByText(/^Title/).map((text) => text.props.children);

async function open() {
  await renderInApp(<NotificationsScreen onBack={jest.fn()} onNavigate={onNavigate} />);
  await wait();
}

beforeEach(async () => {
  jest.useFakeTimers({ now: new Date('2025-04-16T12:00') });
  onNavigate.mockClear();
  apiService.invalidateCacheBucket();
  await StorageService.saveProfile(SAMPLE_PROFILE);
  await StorageService.updatePeriodLogs(() => samplePeriods('2025-04-10', 1));
});
afterEach(() => jest.useRealTimers());

describe('the inbox', () => {
  it('joins her messages with the broadcasts, newest first, and keeps the read marks', async () => {
    await apiService.setToken('token');
    fakeServer({
      'GET /broadcasts': replyWith([entry('a', { published_at: '2025-04-01T10:00:00Z' }), entry(7)]),
      'GET /notifications': replyWith([
        entry(7, { title: 'Title again' }),
        entry(8, { type: 'partner_invite', created_at: '2025-04-15T10:00:00Z', is_read: true }),
      ]),
    });
    await open();
    expect(titles()).toEqual(['Title 8', 'Title a', 'Title 7']);
    expect(screen.getByText('partner invite')).toBeTruthy();
    expect(screen.getByText('2 unread')).toBeTruthy();
    await tap('Mark read');
    expect(screen.getByText('All caught up')).toBeTruthy();
    expect(await StorageService.getReadNotificationIds()).toEqual(['8', 'a', '7']);
  });

  it('shows the cached broadcasts offline', async () => {
    await StorageService.saveCachedNotifications([entry('a')]);
    fakeServer({ 'GET /broadcasts': OFFLINE });
    await open();
    expect(titles()).toEqual(['Title a']);
    expect(screen.getByText('Could not sync notifications')).toBeTruthy();
  });

  it('keeps an invitation before her, unread, when the next pull finds no connection', async () => {
    await apiService.setToken('token');
    const { routes } = fakeServer({
      'GET /broadcasts': replyWith([]),
      'GET /notifications': replyWith([entry(8, { type: 'partner_invite' })]),
    });
    await open();
    apiService.invalidateCacheBucket();
    Object.assign(routes, { 'GET /broadcasts': OFFLINE, 'GET /notifications': OFFLINE });
    await act(() => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());
    await wait();
    expect(titles()).toEqual(['Title 8']);
    expect(screen.getByText('1 unread')).toBeTruthy();
    expect(screen.getByText('Could not sync notifications')).toBeTruthy();
  });

  it('shows new broadcasts beside her messages when only hers cannot be fetched', async () => {
    await apiService.setToken('token');
    const { routes } = fakeServer({ 'GET /broadcasts': replyWith([]), 'GET /notifications': replyWith([entry(8)]) });
    await open();
    apiService.invalidateCacheBucket();
    Object.assign(routes, { 'GET /broadcasts': replyWith([entry('a')]), 'GET /notifications': { status: 500 } });
    await act(() => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());
    await wait();
    expect(titles()).toEqual(['Title a', 'Title 8']);
    expect(screen.getByText('Could not sync notifications')).toBeTruthy();
  });

  it('drops an answer that comes after a sign-out', async () => {
    await apiService.setToken('token');
    const late = lateAnswer();
    fakeServer({ 'GET /broadcasts': replyWith([]), 'GET /notifications': late.route });
    await open();
    await apiService.clearSessionAndLocalAccountData();
    late.answer(replyWith([entry(8, { is_read: true })]));
    await wait();
    expect([titles(), await StorageService.getReadNotificationIds()]).toEqual([[], []]);
  });

  it('leaves an entry unread when its mark was not stored', async () => {
    jest.spyOn(console, 'error').mockImplementation();
    fakeServer({ 'GET /broadcasts': replyWith([entry('a')]) });
    await open();
    failNextWrite();
    await tap('Mark read');
    expect(screen.getByText('1 unread')).toBeTruthy();
    expect(screen.getByText(NOT_SAVED)).toBeTruthy();
  });

  it.each([
    ['miravel://Calendar', [['Calendar']], []],
    ['/Reports', [['Reports']], []],
    ['https://example.com/a', [], [['https://example.com/a']]],
    ['tel:123', [], []],
  ])('follows %s and marks it read', async (action_url, routes, opened) => {
    const openLink = jest.spyOn(links, 'open').mockResolvedValue();
    fakeServer({ 'GET /broadcasts': replyWith([entry('a', { action_url })]) });
    await open();
    await tap('Open');
    expect([onNavigate.mock.calls, openLink.mock.calls]).toEqual([routes, opened]);
    expect(await StorageService.getReadNotificationIds()).toEqual(['a']);
  });
});

describe('the reminders', () => {
  const row = (name: string) => screen.getByRole('switch', { name });

  async function openReminders() {
    fakeServer({ 'GET /broadcasts': replyWith([]) });
    await open();
    await tap('Reminders', 'tab');
  }

  it('moves a switch at the tap, and arms the late alert for the morning after the expected day', async () => {
    await NotificationService.scheduleTodoReminder('a', 'Walk');
    await openReminders();
    fireEvent.press(row('Late alert'));
    expect(row('Late alert')).toBeChecked();
    await wait();
    expect(fakeNotifications.scheduled.get(NOTIF_IDS.LATE_PERIOD_ALERT)?.trigger.date).toEqual(
      new Date('2025-05-09T10:00'),
    );
    expect(screen.getByText('2 scheduled')).toBeTruthy();

    await tap('Turn off all reminders');
    expect(row('Late alert')).not.toBeChecked();
    expect(fakeNotifications.scheduled.size).toBe(0);
  });

  it('words the late alert for the morning on which it comes', async () => {
    await NotificationService.setPrivacyMode(false);
    await StorageService.savePeriodLogs(samplePeriods('2025-03-16', 1));
    await openReminders();
    await tap('Late alert', 'switch');
    expect(fakeNotifications.scheduled.get(NOTIF_IDS.LATE_PERIOD_ALERT)?.content.title).toBe('Period 4 Days Late');
  });

  it('counts no reminder that rests, and says why it does', async () => {
    await StorageService.saveProfile({ ...SAMPLE_PROFILE, pregnancies: [pregnancyAfter('2024-06-20')] });
    await StorageService.savePeriodLogs([{ id: '1', startDate: '2024-06-20' }]);
    await openReminders();
    await tap('Period reminder', 'switch');
    expect(row('Period reminder')).toBeChecked();
    expectTexts('0 scheduled', 'Cycle alerts begin once you log a period.', 'Turn off all reminders');
    expectTexts('On. It begins once you log your next period.');
    expect(fakeNotifications.scheduled.size).toBe(0);
  });

  it.each<[AppMode, number]>([
    ['period', 0],
    ['mother', 3],
    ['partner', 4],
  ])('in %s mode disables %i switches', async (appMode, count) => {
    await StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode });
    await openReminders();
    expect(screen.queryAllByRole('switch', { disabled: true })).toHaveLength(count);
    expect(screen.queryByText("Cycle alerts don't ring in this mode.") !== null).toBe(count > 0);
  });

  it("reads the permission again on her return from the phone's settings", async () => {
    Object.assign(fakeNotifications, { isGranted: false, grantsWhenAsked: false });
    await openReminders();
    await tap(/Notifications disabled/);
    expect(screen.getByText('Enable notifications in device settings.')).toBeTruthy();
    expect(row('Daily check-in')).toBeDisabled();
    fakeNotifications.isGranted = true;
    moveAppTo('active');
    await wait();
    expect(screen.getByText('Notifications active')).toBeTruthy();
  });

  it('puts a switch back when its choice was not stored', async () => {
    await openReminders();
    failNextWrite();
    await tap('Discreet alerts', 'switch');
    expect(row('Discreet alerts')).toBeChecked();
    expect(screen.getByText(NOT_SAVED)).toBeTruthy();
  });
});
