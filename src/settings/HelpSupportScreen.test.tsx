/*
 * Drives the help screen as a user would, against a fake server, and checks validation, leaving
 * with unsent text, failed and slow sending, and filling in the account. Promises that the test
 * settles itself hold a request or the account open, so that typing can happen in between.
 */
import { deferred } from '@test/deferred';
import { fakeServer, lateAnswer, OFFLINE } from '@test/fakeServer';
import { fill } from '@test/forms';
import { renderInApp, settle } from '@test/render';
import { fireEvent, screen } from '@testing-library/react-native';
import { StorageService } from '@/storage/storageService';
import type { CloudUser } from '@/storage/types';
import { HelpSupportScreen } from './HelpSupportScreen';

const open = () => renderInApp(<HelpSupportScreen onBack={() => {}} />);
const typedIn = (label: string) => screen.getByLabelText(label).props.value;
/**
 * Counts the messages by their opening word, so a new error text must begin with 'Please ' to be
 * seen. The queryAll form gives 0 when there are none, where getAll would throw.
 */
const errors = () => screen.queryAllByText(/^Please /).length;

async function press(text: string) {
  fireEvent.press(screen.getByText(text));
  await settle();
}

it('shows every error at once, and each goes when she types or changes the form', async () => {
  const server = fakeServer();
  await open();
  // Thirteen characters as typed but nine once trimmed, which is too short; the ten of
  // '0123456789' pass in the tests below. With the empty email and subject this makes three
  // errors.
  fill({ Details: '  nine more  ' });
  await press('Submit Ticket');
  expect([errors(), server.requests]).toEqual([3, []]);
  fill({ Subject: 'x' });
  expect(errors()).toBe(2);
  // Going to the other form and back drops the errors but keeps the text.
  await press('Contact Us');
  await press('Report Issue');
  expect([errors(), typedIn('Subject')]).toEqual([0, 'x']);
});

it('asks before she leaves an unsent message, also one in the other form', async () => {
  const onBack = jest.fn();
  await renderInApp(<HelpSupportScreen onBack={onBack} />);
  fill({ Details: 'It began on Monday' });
  // The details belong to the ticket form, so Back must ask even while the contact form is the one
  // on show.
  await press('Contact Us');
  fireEvent.press(screen.getByLabelText('Back'));
  expect(onBack).not.toHaveBeenCalled();
  await press('Discard');
  expect(onBack).toHaveBeenCalledTimes(1);
});

it('keeps a ticket that failed, and empties only its subject and details once it is sent', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const server = fakeServer({ 'POST /report': OFFLINE });
  await open();
  fill({ 'Email Address': ' Asha@Example.com ', Subject: ' PIN ', Details: '0123456789' });
  await press('App Lock / PIN');
  await press('Submit Ticket');
  expect(screen.getByText(/^Unable to connect/)).toBeOnTheScreen();

  // Swaps the answer on the same server, so the second press sends the kept text without filling
  // the form again.
  server.routes['POST /report'] = { body: {} };
  await press('Submit Ticket');
  // The last request is the one that succeeded. Its email is trimmed and in lower case, while the
  // toast keeps the capitals and the field keeps even the spaces.
  expect(server.requests.at(-1)?.body).toMatchObject({
    email: 'asha@example.com',
    category: 'app_lock_bug',
    subject: 'PIN',
    message: '0123456789',
  });
  expect(screen.getByText('Ticket submitted. We will reply to Asha@Example.com.')).toBeOnTheScreen();
  expect(['Email Address', 'Subject', 'Details'].map(typedIn)).toEqual([' Asha@Example.com ', '', '']);
});

it('keeps what she has added to a ticket while it was being sent', async () => {
  const late = lateAnswer();
  fakeServer({ 'POST /report': late.route });
  await open();
  fill({ 'Your Name': 'Asha', 'Email Address': 'asha@example.com', Subject: 'PIN', Details: '0123456789' });
  // Fired directly, without the settling in press, because the answer must still be pending;
  // late.asked then waits for the request to reach the server.
  fireEvent.press(screen.getByText('Submit Ticket'));
  await late.asked;
  fill({ Details: '0123456789 And it was Monday.' });
  late.answer({ body: {} });
  await settle();
  // The sent '0123456789' is cut from the front of the details and the rest is trimmed. As
  // something remains, the subject stays too.
  expect(['Subject', 'Details'].map(typedIn)).toEqual(['PIN', 'And it was Monday.']);
});

it('fills in her account, but not over what she has typed meanwhile', async () => {
  const account = deferred<CloudUser>();
  jest.spyOn(StorageService, 'getCloudUser').mockReturnValue(account.promise);
  await open();
  fill({ 'Email Address': 'other@example.com' });
  account.resolve({ id: 1, name: 'Asha', email: 'asha@example.com' });
  await settle();
  expect(['Your Name', 'Email Address'].map(typedIn)).toEqual(['Asha', 'other@example.com']);
  // Each form has its own entries, so the address typed in the ticket does not keep the account's
  // out of here.
  await press('Contact Us');
  expect(typedIn('Email Address')).toBe('asha@example.com');
});
