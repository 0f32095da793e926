import { execFileSync } from 'node:child_process';
import { fakeStores } from '@test/device/stores';
import { SAMPLE_PROFILE, sampleDays, samplePeriods } from '@test/sampleData';
import { countNotices, failNextRead, STORE_FAILURE, storedTexts } from '@test/storeFaults';
import { STORAGE_KEYS } from './keys';
import { StorageService } from './storageService';

const PASSWORD = ' मेरा Secret ';
const RECORDS = {
  profile: { ...SAMPLE_PROFILE, name: 'आशा 🌸' },
  periodLogs: samplePeriods('2024-08-01', 3),
  dailyLogs: sampleDays('2024-08-05', 5),
};

const plainBackup = (data: unknown, appName = 'ZididevOved') => JSON.stringify({ appName, data });
const sealedFile = (data: string) => JSON.stringify({ format: 'miravel-encrypted-v1', data });
const openssl = (input: string, direction: '-e' | '-d') =>
  execFileSync('openssl', ['enc', direction, '-aes-256-cbc', '-md', 'md5', '-a', '-A', '-pass', `pass:${PASSWORD}`], {
    input,
    encoding: 'utf8',
    stdio: 'pipe',
  });

beforeEach(() => StorageService.importBackup(plainBackup(RECORDS)));

it('writes a file that the openssl command opens', async () => {
  const file = JSON.parse(await StorageService.exportEncryptedBackup(PASSWORD));
  expect(file.format).toBe('miravel-encrypted-v1');
  const opened = openssl(file.data, '-d');
  expect(opened).toMatch(/^{\n {2}"version": "1.0",\n {2}"appName": "ZididevOvedMobile",\n {2}"exportedAt": /);
  expect(JSON.parse(opened).data).toEqual(RECORDS);
});

it('restores a file that the openssl command sealed', async () => {
  const before = storedTexts();
  await StorageService.clearAllData();
  const file = sealedFile(openssl(plainBackup(RECORDS), '-e'));
  expect(await StorageService.importEncryptedBackup(file, PASSWORD)).toBe('ok');
  expect(storedTexts()).toEqual(before);
});

describe('leaves the records untouched', () => {
  const other = { profile: SAMPLE_PROFILE, periodLogs: [] };
  const sealed = openssl(plainBackup(other), '-e').trim();
  const changed = `${sealed.slice(0, 100)}${sealed[100] === 'A' ? 'B' : 'A'}${sealed.slice(101)}`;
  const nonsense = () => 'x'.repeat(50_000_000);

  it.each([
    ['a trimmed password', () => sealedFile(sealed), PASSWORD.trim(), 'wrong-password'],
    ['a cut file', () => sealedFile(sealed).slice(0, -40), PASSWORD, 'wrong-password'],
    ['cut sealed data', () => sealedFile(sealed.slice(0, -44)), PASSWORD, 'wrong-password'],
    // The format has no checksum: the garbled block shows as bad UTF-8, or failing that as bad JSON.
    ['one changed byte', () => sealedFile(changed), PASSWORD, /wrong-password|error/],
    ['50 MB of nonsense', nonsense, PASSWORD, 'wrong-password'],
    ['the backup of another app', () => plainBackup(other, 'Other'), '', 'error'],
    ['a document without data', () => plainBackup(undefined), '', 'error'],
    ['a last part of the wrong kind', () => plainBackup({ ...other, dailyLogs: [] }), '', 'error'],
    ['JSON that is no document', () => 'null', '', 'error'],
  ])('given %s', async (_what, file, password, result) => {
    const before = storedTexts();
    expect(await StorageService.importEncryptedBackup(file(), password)).toMatch(result);
    expect(storedTexts()).toEqual(before);
  });
});

it('takes an empty list as present and a null profile as absent', async () => {
  expect(await StorageService.importEncryptedBackup(plainBackup({ profile: null, periodLogs: [] }), 'any')).toBe('ok');
  expect(JSON.parse(await StorageService.exportBackup()).data).toEqual({ ...RECORDS, periodLogs: [] });
});

it('leaves out entries that are no records, and sends no notice for the days', async () => {
  const period = { id: '1', startDate: '2024-01-01' };
  const day = { date: '2024-01-01' };
  const backup = plainBackup({ periodLogs: [null, { id: '2' }, period], dailyLogs: { [day.date]: day, x: null } });
  expect(await countNotices(() => StorageService.importBackup(backup))).toBe(1);
  expect(await StorageService.getPeriodLogs()).toEqual([period]);
  expect(await StorageService.getDailyLogs()).toEqual({ [day.date]: day });
});

it('refuses to export records that it cannot read', async () => {
  failNextRead();
  await expect(StorageService.exportBackup()).rejects.toBe(STORE_FAILURE);
  fakeStores.values.set(STORAGE_KEYS.DAILY_LOGS, '{"2024-');
  await expect(StorageService.exportEncryptedBackup(PASSWORD)).rejects.toThrow('damaged');
});
