import { type FakeReply, fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { doubleTap, renderInApp, wait } from '@test/render';
import { SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { storeRecords } from '@test/storeFaults';
import { shows } from '@test/texts';
import { fireEvent, screen } from '@testing-library/react-native';
import { apiService } from '@/api/apiService';
import { holdUploads } from '@/api/vault/uploadHold';
import { PetCompanionProvider } from '@/pet/PetCompanionProvider';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import type { PartnerConnectionLists, UserProfile } from '@/storage/types';
import { PartnerCalendarScreen } from './calendar/PartnerCalendarScreen';
import { formatLastUpdated } from './home/liveTexts';
import { PartnerDashboardScreen } from './home/PartnerDashboardScreen';
import { PartnerService } from './partnerService';
import { filterPayload, type LinkPermissions } from './permissions';
import { PartnerSharingScreen } from './sharing/PartnerSharingScreen';

const NOW = new Date(2026, 5, 17, 13, 5);
const LINK = { id: 7, status: 'accepted', tracker_name: 'Asha', partner_name: 'Rohan', partner_email: 'r@example.com' };
const REFUSAL = { body: { success: false, message: 'Not this time.' } };

async function tap(name: string | RegExp, role = 'button') {
  // The last one is that of a sheet, where one is open.
  for (const control of screen.getAllByRole(role, { name }).slice(-1)) fireEvent.press(control);
  await wait();
}

function serve(lists: Partial<PartnerConnectionLists>, posts: Record<string, FakeReply | Error> = {}) {
  const server = fakeServer({
    'GET /partner-sharing': { body: { data: { outgoing: [], incoming: [], ...lists } } },
    ...Object.fromEntries(Object.entries(posts).map(([path, reply]) => [`POST /partner-sharing/${path}`, reply])),
  });
  const bodiesOf = (path: string) =>
    server.requests.filter(({ route }) => route.endsWith(path)).map(({ body }) => body);
  return { ...server, bodiesOf };
}

async function serveHerCycle(permissions?: LinkPermissions) {
  const shared_payload = filterPayload(await PartnerService.buildCurrentCyclePayload(), permissions);
  const status = { partner_sharing: LINK, shared_payload };
  const server = serve({ incoming: [LINK] });
  server.routes['GET /partner-sharing/cycle-status/7'] = { body: { data: status } };
  return { ...server, status };
}

beforeEach(async () => {
  jest.useFakeTimers({ now: NOW });
  storeRecords({ [STORAGE_KEYS.PROFILE]: SAMPLE_PROFILE, [STORAGE_KEYS.PERIOD_LOGS]: samplePeriods('2026-06-05', 1) });
  await apiService.setToken('token');
});
afterEach(() => jest.useRealTimers());

describe('his home', () => {
  const openHome = () =>
    renderInApp(
      <PetCompanionProvider>
        <PartnerDashboardScreen onNavigate={() => {}} />
      </PetCompanionProvider>,
    );

  it('loads until the server answers, accepts nothing by itself, and tells of a refusal', async () => {
    const server = serve({}, { accept: REFUSAL });
    const list = lateAnswer();
    server.routes['GET /partner-sharing'] = list.route;
    await openHome();
    expect(shows(/Sign In|Connect Now/)).toBe(false);
    list.answer({ body: { data: { incoming: [{ id: 8, status: 'pending', invite_code: 'abcd2345' }] } } });
    await wait();

    fireEvent.changeText(screen.getByLabelText('Enter invite code'), ' abcde ');
    await tap('Connect Now');
    expect([shows('Code Required'), server.bodiesOf('accept')]).toEqual([true, []]);
    await tap('OK');
    await tap('Accept');
    await wait(500);
    expect([shows('Not this time.'), server.bodiesOf('accept')]).toEqual([true, [{ invite_code: 'ABCD2345' }]]);
  });

  it('keeps the stored cycle offline, owns up to a failed refresh, and stops asking when it is left', async () => {
    const server = await serveHerCycle();
    storeRecords({
      [STORAGE_KEYS.PARTNER_CACHE]: { incoming: [LINK] },
      [STORAGE_KEYS.PARTNER_CYCLE_DATA]: server.status,
    });
    server.routes['GET /partner-sharing'] = OFFLINE;
    const home = await openHome();
    await tap('Refresh partner status');
    expect([shows('Day 13'), shows(/Unable to connect/), shows('Partner updates synced')]).toEqual([true, true, false]);

    const asks = () => server.sent().filter((route) => route.includes('partner-sharing')).length;
    const before = asks();
    await wait(20_000);
    home.unmount();
    await wait(60_000);
    expect(asks()).toBe(before + 1);
  });

  it.each([
    [-300, 'Just now'],
    [29, 'Just now'],
    [30, '1m ago'],
    [3580, 'Jun 17, 12:05 PM'],
  ])('writes a sync of %i seconds ago as "%s"', (seconds, text) => {
    expect(formatLastUpdated(new Date(NOW.getTime() - seconds * 1000).toISOString(), NOW.getTime(), 'en')).toBe(text);
  });
});

it('gives her tip of today for no other day of his calendar', async () => {
  storeRecords({ [STORAGE_KEYS.PERIOD_LOGS]: samplePeriods('2026-06-11', 1) });
  await serveHerCycle();
  await renderInApp(<PartnerCalendarScreen onNavigate={() => {}} />);
  expect(shows(/Estrogen is rising/)).toBe(true);
  await tap('2026-06-18');
  expect([shows('Regular Cycle Day'), shows(/Estrogen is rising/)]).toEqual([true, false]);
});

it('calls no day regular on which she is late', async () => {
  storeRecords({ [STORAGE_KEYS.PERIOD_LOGS]: samplePeriods('2026-05-10', 1) });
  await serveHerCycle();
  await renderInApp(<PartnerCalendarScreen onNavigate={() => {}} />);
  expect([shows('10 Days Late'), shows('Regular Cycle Day')]).toEqual([true, false]);
});

it.each([
  ['phases', { share_cycle_phase: false, share_fertility: false }, '2026-06-05'],
  ['next period', { share_next_period: false }, '2026-07-03'],
])('calls no day of her period regular while she hides her %s', async (_, permissions, day) => {
  await serveHerCycle(permissions);
  await renderInApp(<PartnerCalendarScreen onNavigate={() => {}} />);
  await tap(day);
  expect([shows('She keeps these details private.'), shows('Regular Cycle Day')]).toEqual([true, false]);
});

it.each([
  ['before the first period that he knows of', '2026-06-05', 0, '2026-05-31'],
  ['once her period is late', '2026-05-10', 0, '2026-06-18'],
  ['beyond the last forecast', '2026-06-05', 6, '2026-12-10'],
])('calls no day regular %s', async (_, lastPeriod, monthsAhead, day) => {
  storeRecords({ [STORAGE_KEYS.PERIOD_LOGS]: samplePeriods(lastPeriod, 1) });
  await serveHerCycle();
  await renderInApp(<PartnerCalendarScreen onNavigate={() => {}} />);
  for (let month = 0; month < monthsAhead; month++) await tap('Next month');
  await tap(day);
  expect([shows(/^No period or high-sensitivity phase marked/), shows('Regular Cycle Day')]).toEqual([true, false]);
});

it('owns up to a failed refresh of his calendar, and keeps what it shows', async () => {
  const server = await serveHerCycle();
  await renderInApp(<PartnerCalendarScreen onNavigate={() => {}} />);
  server.routes['GET /partner-sharing'] = OFFLINE;
  await tap('Refresh calendar');
  expect([shows(/Unable to connect/), shows('Upcoming Milestones')]).toEqual([true, true]);
});

it('turns his calendar to a neighbouring day’s month, and keeps the selection under the arrows', async () => {
  await serveHerCycle();
  await renderInApp(<PartnerCalendarScreen onNavigate={() => {}} />);
  await tap('2026-07-03');
  expect([shows('July 2026'), shows('Predicted Period')]).toEqual([true, true]);
  await tap('Next month');
  expect([shows('August 2026'), shows('Friday, Jul 3')]).toEqual([true, true]);
});

const PREGNANT: UserProfile = { ...SAMPLE_PROFILE, appMode: 'mother', pregnancies: [{ from: '2025-01-06' }] };

describe('the sharing screen', () => {
  const open = () => renderInApp(<PartnerSharingScreen />);
  const closedLink = { ...LINK, permissions: { share_moods: false } };

  async function openForm(outgoing: PartnerConnectionLists['outgoing'], push: FakeReply | Error = {}) {
    const server = serve({ outgoing }, { 'sync-cycle': push, 'email-summary': {}, invite: {} });
    await open();
    await tap(/Add Partner/);
    fireEvent.changeText(screen.getByLabelText("Partner's Email Address *"), 'dev@example.com');
    server.requests.length = 0;
    const posts = () => server.sent().flatMap((route) => route.match(/(?<=^POST .*\/)[\w-]+$/) ?? []);
    const pushes = () => server.bodiesOf('sync-cycle');
    const switchesSent = () =>
      pushes().map((body) => ({ ...body, shared_payload: undefined, mode_changed_at: undefined }));
    return { posts, switchesSent, changesKnown: () => pushes().map((body) => body?.mode_changed_at) };
  }

  it('starts from her links, and syncs what it shows off every time but what she has opened only once', async () => {
    const { switchesSent } = await openForm([LINK, { ...closedLink, id: 8, auto_email_updates: false }]);
    for (const name of [/Mood/, /Auto Email/]) expect(screen.getByRole('switch', { name })).not.toBeChecked();
    await tap(/Cycle Phase/, 'switch');
    await tap(/Mood/, 'switch');
    await tap('Sync');
    await tap('Sync');
    const closed = { share_cycle_phase: false, share_fertility: false };
    expect(switchesSent()).toEqual([
      { permissions: { ...closed, share_moods: true }, auto_email_updates: false },
      { permissions: closed, auto_email_updates: false },
    ]);
  });

  describe.each([
    [/Email Cycle Summary/, 'email-summary'],
    [/Send Partner Invitation/, 'invite'],
  ])('%s', (button, request) => {
    it('first closes on every link what the form shows off, and opens nothing', async () => {
      const { posts, switchesSent } = await openForm([closedLink]);
      for (const name of [/Next Period/, /Mood/, /Auto Email/]) await tap(name, 'switch');
      await tap(button);
      expect(posts()).toEqual(['sync-cycle', request]);
      expect(switchesSent()).toEqual([{ permissions: { share_next_period: false }, auto_email_updates: false }]);
    });

    it.each([REFUSAL, OFFLINE])('sends nothing when that fails (%#)', async (failure) => {
      const { posts } = await openForm([LINK], failure);
      await tap(/Next Period/, 'switch');
      await tap(button);
      expect([posts(), shows(/Not this time|Unable to connect/)]).toEqual([['sync-cycle'], true]);
    });
  });

  it('says of a switch that it shows off whether a partner still has it on, and syncs it without a cycle too', async () => {
    await holdUploads();
    const { switchesSent } = await openForm([LINK, { ...closedLink, id: 8, auto_email_updates: false }]);
    const stillOn = () => screen.queryAllByText(/^Still on until/).length;
    expect(stillOn()).toBe(2);
    await tap('Sync');
    expect(switchesSent()).toEqual([{ permissions: { share_moods: false }, auto_email_updates: false }]);
    await tap(/Next Period/, 'switch');
    expect(stillOn()).toBe(3);
  });

  it('shows who still follows her in Partner Mode, and lets her end that', async () => {
    storeRecords({ [STORAGE_KEYS.PROFILE]: { ...SAMPLE_PROFILE, appMode: 'partner' } });
    const server = serve({ outgoing: [LINK] });
    await open();
    await tap('Disconnect');
    await tap('Disconnect');
    expect(server.sent()).toContain('DELETE /partner-sharing/7');
  });

  it('leaves two partners their different switches while the form is closed, but for what she has moved', async () => {
    const { switchesSent } = await openForm([LINK, { ...closedLink, id: 8 }]);
    await tap('Cancel');
    await tap('Sync');
    await tap(/Add Partner/);
    await tap(/Next Period/, 'switch');
    await tap('Cancel');
    await tap(/Email Cycle Summary/);
    expect(switchesSent()).toEqual([{}, { permissions: { share_next_period: false } }]);
  });

  it('leaves closed for an earlier partner what she has opened for an invitation', async () => {
    const { switchesSent } = await openForm([closedLink]);
    await tap(/Mood/, 'switch');
    await tap('Send Partner Invitation');
    await tap('Got It');
    await tap('Sync');
    expect(switchesSent()).toEqual([{}]);
  });

  it.each([
    ['Cancel', [undefined], /^Your switches were applied\. No cycle was sent/],
    ['Continue', [expect.any(String)], 'Cycle data synced with partner!'],
  ])('asks before "Sync" shows him a pregnancy that she has kept to herself: %s', async (answer, known, outcome) => {
    await StorageService.saveProfile({ ...PREGNANT, isPregnancyPrivate: true });
    const { changesKnown } = await openForm([LINK]);
    await tap(/Mood/, 'switch');
    await tap('Sync');
    expect([shows('Your partner will see this'), changesKnown()]).toEqual([true, []]);
    await tap(answer);
    expect([changesKnown(), shows(outcome)]).toEqual([known, true]);
  });

  it.each([
    ['she has no partner left, and invites one', [], /Send Partner Invitation/, ['invite']],
    ['she mails a summary, and lets him see it first', [LINK], /Email Cycle Summary/, ['sync-cycle', 'email-summary']],
  ])('asks for a pregnancy that she has kept to herself also when %s', async (_, outgoing, button, requests) => {
    await StorageService.saveProfile({ ...PREGNANT, isPregnancyPrivate: true });
    const { posts } = await openForm(outgoing);
    await tap(button);
    expect([shows('Your partner will see this'), posts()]).toEqual([true, []]);
    await tap('Continue');
    expect(posts()).toEqual(requests);
  });

  it.each([
    ['begins a pregnancy', PREGNANT, 'Your partner will see this'],
    ['ends a pregnancy', SAMPLE_PROFILE, 'Show your partner this cycle?'],
  ])('asks before "Sync" %s for a partner who knows more than this phone', async (_, profile, question) => {
    // The other phone's clock is ahead.
    const missed = { missed_change_at: '2099-01-01T00:00:00.000Z' };
    storeRecords({ [STORAGE_KEYS.PROFILE]: profile });
    const { changesKnown } = await openForm([LINK], { body: { data: { synced_partners_count: 1, ...missed } } });
    await tap(/Mood/, 'switch');
    await tap('Sync');
    expect(shows(question)).toBe(true);
    await tap('Cancel');
    expect([changesKnown(), shows('Your switches were applied.')]).toEqual([[undefined], true]);

    await tap('Sync');
    await tap('Continue');
    expect(changesKnown()).toEqual([undefined, undefined, '2099-01-01T00:00:00.001Z']);
    expect(shows('Cycle data synced with partner!')).toBe(true);
  });

  it('sends switches and invitations but no cycle before the restore, and says why', async () => {
    await holdUploads();
    const server = serve({ outgoing: [closedLink] }, { 'sync-cycle': {}, invite: {} });
    await open();
    await tap(/Email Cycle Summary/);
    expect([shows(/restore your cloud backup/), server.bodiesOf('email-summary')]).toEqual([true, []]);

    await tap(/Add Partner/);
    await tap(/Next Period/, 'switch');
    await tap('Sync');
    expect(server.bodiesOf('sync-cycle')).toEqual([{ permissions: { share_next_period: false, share_moods: false } }]);

    fireEvent.changeText(screen.getByLabelText("Partner's Email Address *"), ' Dev@Example.com ');
    fireEvent.changeText(screen.getByLabelText("Partner's Name (Optional)"), ' ');
    await tap('Cancel');
    await tap(/Add Partner/);
    await tap('Send Partner Invitation');
    const permissions = expect.objectContaining({
      share_next_period: false,
      share_moods: false,
      share_symptoms: false,
    });
    expect(server.bodiesOf('invite')).toEqual([
      { partner_email: 'dev@example.com', relationship: 'Spouse', permissions, auto_email_updates: true },
    ]);
  });

  it('asks before she leaves an invitation that she has not sent', async () => {
    await openForm([LINK]);
    await tap('Back');
    expect(shows('Your invitation has not been sent yet.')).toBe(true);
  });

  it('asks before she leaves a switch turned off that is still on for him', async () => {
    serve({ outgoing: [LINK] }, { 'sync-cycle': {} });
    const onBack = jest.fn();
    await renderInApp(<PartnerSharingScreen onBack={onBack} />);
    await tap(/Add Partner/);
    await tap(/Mood/, 'switch');
    await tap('Back');
    expect([shows(/still on for your partner/), onBack.mock.calls.length]).toEqual([true, 0]);
    await tap('Stay');
    await tap('Sync');
    await tap('Back');
    expect(onBack).toHaveBeenCalled();
  });

  it('doesn’t call her unlinked before the server has told of her links', async () => {
    const server = serve({});
    server.routes['GET /partner-sharing'] = OFFLINE;
    await open();
    expect([shows(/links couldn't be checked/), shows('No Partner Connected Yet')]).toEqual([true, false]);
    server.routes['GET /partner-sharing'] = { body: { data: { outgoing: [], incoming: [] } } };
    await tap('Try again');
    expect([shows(/links couldn't be checked/), shows('No Partner Connected Yet')]).toEqual([false, true]);
  });

  it('says what to do when the server refuses a summary for its mode', async () => {
    serve({ outgoing: [LINK] }, { 'email-summary': { status: 409, body: { message: 'Refused' } } });
    await open();
    await tap(/Email Cycle Summary/);
    expect([shows(/Change the mode here, or tap "Sync"/), shows(/Refused|Sending/)]).toEqual([true, false]);
  });

  it('declines the invitation of somebody whom she doesn’t know', async () => {
    const server = serve({ incoming: [{ ...LINK, status: 'pending', user: { name: 'Somebody' } }] });
    server.routes['DELETE /partner-sharing/7'] = {};
    await open();
    await tap('Decline');
    expect(shows(/invitations from Somebody any more/)).toBe(true);
    expect(server.sent()).not.toContain('DELETE /partner-sharing/7');
    await tap('Decline');
    expect(server.sent()).toContain('DELETE /partner-sharing/7');
    expect(shows('Invitation declined.')).toBe(true);
  });

  it('accepts once for a double tap, and drops an invitation that has been taken back', async () => {
    const lists = { incoming: [{ ...LINK, status: 'pending' }] };
    const server = serve(lists, { accept: {} });
    await open();
    await doubleTap('Accept & Connect');
    expect([server.bodiesOf('accept').length, shows(/Successfully connected/)]).toEqual([1, true]);

    server.routes['POST /partner-sharing/accept'] = REFUSAL;
    server.routes['GET /partner-sharing'] = { body: { data: { outgoing: [], incoming: [] } } };
    await tap('Accept & Connect');
    expect([shows('Not this time.'), shows('Accept & Connect')]).toEqual([true, false]);
  });

  it('sends one letter for a double tap', async () => {
    const server = serve({ outgoing: [LINK] }, { 'email-summary': {} });
    await open();
    await doubleTap(/Email Cycle Summary/);
    expect(server.bodiesOf('email-summary')).toHaveLength(1);
  });

  it('opens on her cycle for one who only follows, names her in the question, and undoes a refused disconnect', async () => {
    const server = await serveHerCycle();
    const revocation = lateAnswer();
    server.routes['DELETE /partner-sharing/7'] = revocation.route;
    await open();
    await tap('Disconnect');
    expect(shows(/updates with Asha\?/)).toBe(true);
    await tap('Disconnect');
    expect(shows("Asha's Cycle")).toBe(false);
    revocation.answer(REFUSAL);
    await wait();
    expect([shows('Not this time.'), shows("Asha's Cycle")]).toEqual([true, true]);
  });
});
