import { fakeContacts } from '@test/device/contacts';
import { fakeFiles } from '@test/device/files';
import { fakeServer, OFFLINE } from '@test/fakeServer';
import { renderInApp, tap, wait } from '@test/render';
import { firstPage, payload } from '@test/rewardFixtures';
import { storedTexts } from '@test/storeFaults';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { RefreshControl } from 'react-native';
import { apiService } from '@/api/apiService';
import { WEB_URL } from '@/base/config';
import { clipboard } from '@/platform/clipboard';
import { share } from '@/platform/share';
import { RewardService } from '../rewardService';
import type { ReferralSummary } from '../types';
import { ReferralCentreScreen } from './ReferralCentreScreen';

const SUMMARY = 'GET /referrals/summary';
const APPLY = 'POST /referrals/apply-code';

const summary = (fields?: Partial<ReferralSummary>) =>
  payload({ referral_code: 'ASHA2026', eligible: true, was_referred: false, ...fields });

async function open(fields?: Partial<ReferralSummary>, history: object[] = []) {
  await apiService.setToken(`session-${Math.random()}`);
  const server = fakeServer({ [SUMMARY]: summary(fields), 'GET /referrals/history?page=1': firstPage(history) });
  await renderInApp(<ReferralCentreScreen onBack={jest.fn()} onNavigate={jest.fn()} />);
  await wait();
  return server;
}

const pullToRefresh = () => act(() => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());

beforeEach(() => jest.useFakeTimers());

it('shows only the way to verify while the server does not call her eligible', async () => {
  await open({ eligible: undefined });
  expect(screen.getByText('Verify with Email OTP')).toBeOnTheScreen();
  expect(screen.queryByText('ASHA2026')).toBeNull();
});

it('counts past the milestone, and shows a status that it does not know as it comes', async () => {
  await open({ qualified_referrals: 5 }, [{ id: 1, status: 'paused', referred_label: 'Friend B', granted_tokens: 0 }]);
  expect(screen.getByText('5/3 Qualified')).toBeVisible();
  expect(screen.getByRole('progressbar')).toHaveAccessibilityValue({ now: 100 });
  expect(screen.getByText('paused')).toBeVisible();
  expect(screen.queryByText('+0')).toBeNull();
});

it('gives way to the failure of a refresh, and comes back without the skeleton', async () => {
  const server = await open();
  server.routes[SUMMARY] = OFFLINE;
  await pullToRefresh();
  expect(screen.queryByText('ASHA2026')).toBeNull();
  server.routes[SUMMARY] = new Promise(() => {});
  await tap('Retry');
  expect(screen.getByText('ASHA2026')).toBeOnTheScreen();
});

it('shares her link; failing that copies the code; failing that shows it', async () => {
  await open();
  await tap('Share Link');
  expect(fakeFiles.sharedTexts[0]?.message).toContain(`code ASHA2026: ${WEB_URL}/refer/ASHA2026`);

  jest.spyOn(share, 'text').mockRejectedValue(new Error('No share sheet.'));
  await tap('Share Link');
  expect(fakeFiles.clipboard).toBe('ASHA2026');
  expect(screen.getByText('Copied')).toBeOnTheScreen();
  await wait(2000);

  jest.spyOn(clipboard, 'copy').mockResolvedValue(false);
  await tap('Copy');
  expect(screen.getByRole('button', { name: 'Copy' })).toBeOnTheScreen();
  expect(screen.getByText("Couldn't copy the code: ASHA2026")).toBeOnTheScreen();
});

it("offers a link's code only in an empty field, and sends nothing that is too short", async () => {
  await RewardService.savePendingReferralCode('bina77');
  const server = await open();
  await tap(/Enter Code/);
  fireEvent.changeText(screen.getByDisplayValue('BINA77'), 'me ');
  await pullToRefresh();
  await tap('Apply Referral Code');
  expect(screen.getByText('Enter a valid referral code.')).toBeOnTheScreen();
  expect(server.sent()).not.toContain(APPLY);

  fireEvent.changeText(screen.getByDisplayValue('ME'), 'meera1');
  server.routes[APPLY] = { status: 422, body: { message: 'This referral code is not valid.' } };
  await tap('Apply Referral Code');
  expect(screen.getByTestId('bottom-sheet')).toHaveTextContent(/This referral code is not valid/);
  expect(screen.getByDisplayValue('MEERA1')).toBeOnTheScreen();
});

it.each([
  ['is lost', OFFLINE],
  ['never comes', new Promise<never>(() => {})],
  ['says that she has used one', { status: 409 }],
])("reads the page anew when the answer to a friend's code %s", async (_case, answer) => {
  await RewardService.savePendingReferralCode('bina77');
  const server = await open();
  await tap(/Enter Code/);
  Object.assign(server.routes, { [APPLY]: answer, [SUMMARY]: summary({ was_referred: true }) });
  await tap('Apply Referral Code');
  await wait(15_000);
  await wait(1000);
  expect(screen.queryByText(/Enter Code|Apply Referral Code|Applying/)).toBeNull();
  expect(await RewardService.getPendingReferralCode()).toBeNull();
});

describe('the contacts sheet', () => {
  const listed = () => screen.queryAllByText(/^(Bina|Meera)$/).map((name) => name.props.children);

  beforeEach(() => {
    fakeContacts.addressBook = [
      { id: '1', name: 'Bina', phoneNumbers: [{ number: '+91 98111 22333' }] },
      { id: '2', name: 'Meera', phoneNumbers: [{ number: '020-5550123' }] },
    ];
  });

  it.each([
    [' MEE ', ['Meera']],
    ['1122', ['Bina']], // across the space in her number
    ['+91', []],
  ])('searching "%s" finds %j', async (search, names) => {
    await open();
    await tap('Choose Contacts');
    fireEvent.changeText(screen.getByPlaceholderText('Search name or number...'), search);
    await wait();
    expect(listed()).toEqual(names);
  });

  it('marks whom she has invited, and lets no contact reach the store or the server', async () => {
    const server = await open();
    await tap('Invite Contacts');
    await tap(/^Invite: Bina/);
    expect(fakeContacts.composed).toEqual([
      { recipients: ['+919811122333'], message: expect.stringContaining('ASHA2026') },
    ]);
    fakeContacts.composeResult = 'cancelled';
    await tap(/^Invite: Meera/);
    expect(screen.getByText('Could not open SMS messenger.')).toBeOnTheScreen();
    expect(screen.getByRole('button', { name: /^Invited: / })).toHaveAccessibleName(/Bina/);
    expect(JSON.stringify([storedTexts(), server.requests])).not.toMatch(/Bina|98111/);
  });

  it('stays open and says why when she refuses the permission', async () => {
    fakeContacts.permission = { granted: false, canAskAgain: true };
    await open();
    await tap('Invite Contacts');
    expect(screen.getByText('Contact permission is required to select friends.')).toBeOnTheScreen();
    expect(screen.getByText('No contacts found.')).toBeOnTheScreen();
  });
});
