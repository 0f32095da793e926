/*
 * Runs the app on simulated phones and checks what crosses their borders: files handed to other
 * apps, backups, pictures, secrets and traffic with a server. The world outside the app is the
 * phone's `device`, which a test fills with files, picks or a server before it acts, and reads
 * afterwards. Where a test builds a phone of its own with `createPhone`, it ends by asserting that
 * `takeFaults` gives nothing. The last test starts no phone and calls the native modules directly.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { STORAGE_KEYS } from '@/storage/keys';
import type { PeriodLog, UserProfile } from '@/storage/types';
import { scenario } from '../../e2e/support/scenarios';
import { createBridge } from './bridge';
import { createClock } from './clock';
import { startEngine } from './engine';
import { createExpo } from './expoModules';
import { createPhone } from './phone';
import { expectTexts, phoneTest, tapEach } from './phoneTest';
import { createReactNativeModules } from './reactNative';
import { createViews } from './views';

phoneTest('her reports are written, printed and handed to another app', { data: 'regular' }, (phone) => {
  phone.navigate('Reports');
  tapEach(phone, 'CSV', 'PDF', 'Save PDF');
  // The URIs are read in the order of handing over, so the CSV has to be tapped before the PDF. A
  // file that is absent becomes an empty text, which fails the match below instead of breaking it.
  const [table = '', print = ''] = phone.device.handedOver.map((uri) => phone.device.files.get(uri));
  assert.match(table, /2026-06-06/);
  assert.match(print, /<html/);
});

phoneTest('a backup opens on another phone, under its password alone', { data: 'regular' }, (phone) => {
  phone.navigate('DataBackupPrivacy');
  phone.tap('Create backup');
  phone.type(/^Encryption password/, 'a long walk');
  phone.tap('Create .miravel');
  const [file = ''] = phone.device.handedOver;

  const newPhone = createPhone(scenario('empty'));
  // The two phones share no files, so the backup is carried over by hand, under the kind of URI
  // that another app would give.
  newPhone.device.files.set('content://mail/1', phone.device.files.get(file) ?? '');
  newPhone.openLink('content://mail/1');
  newPhone.type('Backup file password', 'another one');
  newPhone.tap('Pick & Restore');
  // After the wrong password nothing may have been written: even an empty list under this key
  // would fail here.
  assert.equal(newPhone.stored(STORAGE_KEYS.PERIOD_LOGS), undefined);
  // The link is not opened again, so the failed attempt must have left the chosen file in place.
  newPhone.type('Backup file password', 'a long walk');
  newPhone.tap('Pick & Restore');
  expectTexts(newPhone, 'Backup restored successfully!');
  // Seven is the count of period logs in the `regular` scenario, so a change there has to be
  // followed here and in the account test below.
  assert.equal(newPhone.stored<PeriodLog[]>(STORAGE_KEYS.PERIOD_LOGS)?.length, 7);
  assert.deepEqual(newPhone.takeFaults(), []);
});

phoneTest(
  'a photo of hers becomes her picture, and a story card a picture for others',
  { data: 'regular' },
  (phone) => {
    phone.device.files.set('content://photos/1.jpg', 'a photo');
    // The pick is queued before the tap on Photo, which has to find its answer waiting.
    phone.device.picks.push('content://photos/1.jpg');
    phone.navigate('ProfileSecurity');
    tapEach(phone, 'Edit Profile', 'Photo', 'Save');
    const picture = phone.stored<UserProfile>(STORAGE_KEYS.PROFILE)?.avatarUri ?? '';
    // The contents are compared and not the URIs, so the app is free to keep the picture under a
    // URI of its own.
    assert.equal(phone.device.files.get(picture), 'a photo');

    phone.navigate('Dashboard');
    tapEach(phone, /^Share Streak/, /^Share Image Card/);
    assert.match(phone.device.handedOver[0] ?? '', /\.png$/);
  },
);

phoneTest('her fingerprint opens the lock', { data: 'locked' }, (phone) => {
  // The phone has its fingerprint from the start, but the first unlocking still goes by the four
  // digits, since the lock learns of the fingerprint only in the settings. After `leave` and
  // `open` no digit is tapped, so the text can show only if the fingerprint sufficed.
  phone.device.hasFingerprint = true;
  tapEach(phone, '2', '4', '6', '8');
  phone.navigate('ProfileSecurity');
  tapEach(phone, 'Security', 'PIN + Bio');
  phone.leave();
  phone.open();
  expectTexts(phone, 'Profile & Sync');
});

test('a sign-in is kept by the keystore alone', () => {
  const phone = createPhone(scenario('firstRun'));
  const reply = { success: true, token: 'a token of hers', user: { id: 7, name: 'Asha', email: 'asha@example.com' } };
  // Any route but the sign-in answers 404, so the welcome must not depend on another reply.
  phone.device.server = (route) => (route === 'POST /auth/login' ? { body: reply } : { status: 404 });
  phone.open();
  phone.type('Email', reply.user.email);
  phone.type('Password or OTP', 'a long walk home');
  phone.tap('Sign In');
  expectTexts(phone, 'Welcome!');
  assert.ok([...phone.device.secrets.values()].includes(reply.token));
  // A record may hold the token inside a longer text, such as JSON, so this looks for a part,
  // whereas the secret above must equal the token.
  assert.ok(![...phone.device.records.values()].some((text) => text.includes(reply.token)));
  assert.deepEqual(phone.takeFaults(), []);
});

phoneTest('her records go to her account, and from there to a new phone', { data: 'regular' }, (phone) => {
  // Stands for the account on the server. Both phones reach it through the same `replies`, so what
  // one pushes the other can pull.
  let vault: object | undefined;
  const replies: Record<string, (body?: object) => object | undefined> = {
    'POST /auth/login': () => ({
      token: 'a token',
      vault_secret: 'secret',
      user: { id: 7, email: 'asha@example.com' },
    }),
    'GET /sync/pull': () => ({ data: null }),
    'GET /sync/vault/pull': () => vault && { vault },
    'POST /sync/vault/push'(sealed) {
      // The name of the algorithm comes after the spread, so it wins over one that the phone may
      // have sent.
      vault = { ...sealed, algorithm: 'MIRAVEL-AES256-CBC-HMAC-V2' };
      return {};
    },
  };
  const newPhone = createPhone(scenario('firstRun'));
  for (const { device } of [phone, newPhone]) {
    device.server = (route, body) => {
      // A route without an entry and a reply of undefined both end as 404. So a vault pull before
      // the first push finds nothing, while the empty object from the push is truthy and counts as
      // success.
      const reply = replies[route]?.(body);
      return reply ? { body: { success: true, ...reply } } : { status: 404 };
    };
  }

  phone.navigate('CloudSync');
  phone.tap('Log In');
  phone.type('Email', 'asha@example.com');
  phone.type('Password', 'a long walk home');
  phone.tap('Log In');
  expectTexts(phone, 'Synced');

  // The new phone opens only after the first has synced, or there would be no vault to restore.
  newPhone.open();
  newPhone.type('Email', 'asha@example.com');
  newPhone.type('Password or OTP', 'a long walk home');
  newPhone.tap('Sign In');
  expectTexts(newPhone, 'Encrypted Backup Restored');
  assert.equal(newPhone.stored<PeriodLog[]>(STORAGE_KEYS.PERIOD_LOGS)?.length, 7);
  assert.deepEqual(newPhone.takeFaults(), []);
});

test('a call that Android would refuse is refused here', () => {
  const clock = createClock(new Date());
  const faults: string[] = [];
  const report = (fault: string) => void faults.push(fault);
  const engine = startEngine(clock, report);
  const bridge = createBridge(engine, clock, {}, report);
  type Calls = Record<string, (...given: unknown[]) => void>;
  const { ExpoSecureStore: store, ExpoCrypto: crypto } = createExpo(bridge).modules as unknown as Record<string, Calls>;
  const motor = createReactNativeModules(
    bridge,
    engine,
    clock,
    createViews(() => {}),
  ).Vibration as Calls;

  // Well-formed calls come first and must leave no fault, which shows that the refusals below are
  // due to their arguments.
  store?.getValueWithKeySync?.('a key', {});
  crypto?.digest?.('SHA-256', new Uint8Array(32), new Uint8Array(1));
  motor.vibrate?.(20);
  assert.deepEqual(faults, []);

  // In turn: a key that is no text, options left out, an option of the wrong type, an unknown
  // algorithm, and a text for a number.
  for (const refused of [
    () => store?.getValueWithKeySync?.(5, {}),
    () => store?.getValueWithKeySync?.('a key'),
    () => store?.getValueWithKeySync?.('a key', { keychainService: 5 }),
    () => crypto?.digest?.('SHA-257', new Uint8Array(32), new Uint8Array(1)),
    () => motor.vibrate?.('long'),
  ]) {
    assert.throws(refused, /rejected/);
  }
  // A refusal has to be reported as well as thrown: five calls make five faults, as the list was
  // empty before them.
  assert.equal(faults.length, 5);
});
