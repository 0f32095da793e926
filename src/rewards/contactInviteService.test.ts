import { fakeContacts } from '@test/device/contacts';
import { fakeFiles } from '@test/device/files';
import { fakeSystem } from '@test/device/system';
import { contacts } from '@/platform/contacts';
import { share } from '@/platform/share';
import { textMessages } from '@/platform/textMessages';
import { ContactInviteService } from './contactInviteService';

const LINK = 'https://miravel.example/refer/AB12?a=$&b#c';
const invite = (hindi?: boolean) => ContactInviteService.sendSmsInvite('+91 (98) 765-43210', 'AB12', LINK, hindi);
const numbers = (...texts: (string | undefined)[]) => texts.map((number) => ({ number }));

it('lists each number once, under the first contact that holds it', async () => {
  fakeContacts.addressBook = [
    { id: 'a', name: ' asha  rani verma', phoneNumbers: numbers(' 98765-43210 ', '(98765) 43210', '121', undefined) },
    { id: 'b', firstName: '🌸 Bina', phoneNumbers: numbers('9876543210', '+91 9876543210') },
    { id: '', phoneNumbers: numbers('1234567') },
    { id: 'd', name: '  ', phoneNumbers: numbers('7654321') },
  ];
  expect(await ContactInviteService.getDeviceContacts()).toEqual([
    { id: 'a_9876543210', name: 'asha  rani verma', phoneNumber: '98765-43210', initials: 'AR' },
    { id: 'b_919876543210', name: '🌸 Bina', phoneNumber: '+91 9876543210', initials: '🌸B' },
    { id: '1234567_1234567', name: 'Friend', phoneNumber: '1234567', initials: 'F' },
    { id: 'd_7654321', name: '', phoneNumber: '7654321', initials: 'MC' },
  ]);
});

it.each([
  [true, 0],
  [false, 1],
])('with the permission granted: %s, asks for it %i times', async (granted, times) => {
  fakeContacts.permission = { granted, canAskAgain: true };
  expect(await ContactInviteService.requestContactsPermission()).toEqual(fakeContacts.permission);
  expect(fakeContacts.timesAsked).toBe(times);
});

it('takes a failing address book for a refused and empty one', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(contacts, 'requestPermission').mockRejectedValue(new Error('No activity.'));
  fakeContacts.permission.granted = false;
  expect(await ContactInviteService.requestContactsPermission()).toEqual({ granted: false, canAskAgain: false });
  expect(await ContactInviteService.getDeviceContacts()).toEqual([]);
  expect(warn).toHaveBeenCalledWith('Failed to load local contacts:', expect.any(Error));
});

it.each([
  ['unknown', true],
  ['cancelled', false],
] as const)('a composer that answers "%s" ends the attempt with %s', async (result, isHandedOver) => {
  fakeContacts.composeResult = result;
  expect(await invite()).toBe(isHandedOver);
  expect(fakeContacts.composed).toEqual([
    { recipients: ['+919876543210'], message: expect.stringContaining(`AB12 to join and unlock rewards: ${LINK}`) },
  ]);
  expect([...fakeSystem.openedLinks, ...fakeFiles.sharedTexts]).toEqual([]);
});

it.each([
  [[], 'sms:+919876543210'],
  [['sms:'], 'smsto:+919876543210'],
])('after a failing composer, with %j unopenable, the whole message goes to %s', async (unopenable, address) => {
  jest.spyOn(textMessages, 'compose').mockRejectedValue(new Error('No activity.'));
  fakeSystem.unopenableLinks = unopenable;
  expect(await invite(true)).toBe(true);
  const opened = new URL(fakeSystem.openedLinks.join());
  expect(opened.protocol + opened.pathname).toBe(address);
  expect(opened.searchParams.get('body')).toContain(`AB12 इस्तेमाल करें: ${LINK}`);
});

it('falls back on the share sheet, which may be dismissed or fail', async () => {
  fakeContacts.hasComposer = false;
  fakeSystem.unopenableLinks = ['sms'];
  expect(await invite()).toBe(true);
  expect(fakeFiles.sharedTexts).toEqual([{ title: 'ZididevOved Invitation', message: expect.stringContaining(LINK) }]);

  fakeFiles.dismissesShareSheet = true;
  expect(await invite()).toBe(false);
  jest.spyOn(share, 'text').mockRejectedValue(new Error('No activity.'));
  expect(await invite()).toBe(false);
});
