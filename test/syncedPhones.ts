// Phones that share a vault on the real server, and the mishaps that can befall their syncs.

import { post } from '@/api/requestParts';
import type { VaultPullReply } from '@/api/vault/types';
import type { UserProfile } from '@/storage/types';
import type { LiveServer } from './liveServer';
import { meddleWithNext, newPhone, type Phone } from './phones';
import { SAMPLE_PROFILE } from './sampleData';

export const PUSH_PATH = '/sync/vault/push';
export const PULL_PATH = '/sync/vault/pull';

export const logPeriod = (phone: Phone, startDate: string) =>
  phone.StorageService.addOrUpdatePeriodLog({ id: startDate, startDate });

export const changeProfile = (phone: Phone, fields: Partial<UserProfile>) =>
  phone.StorageService.updateProfile((profile) => ({ ...profile, ...fields }));

export const periodsOn = async (phone: Phone) => (await phone.StorageService.getPeriodLogs()).map(({ id }) => id);

/** What phones that have synced agree on. */
export async function recordsOn(phone: Phone) {
  const { profile, periodLogs, dailyLogs, notes, security, appLock } = await phone.StorageService.getFullVaultBundle();
  return { profile, periodLogs, dailyLogs, notes, security, appLock };
}

/** As the sync button does, one phone after the other. */
export async function sync(...phones: Phone[]) {
  for (const phone of phones) expect(await phone.CloudSyncService.upload(true)).toEqual({ status: 'uploaded' });
}

export const lostConnection = () => Promise.reject(new TypeError('Network request failed'));

/** The server takes the upload, but the phone never hears of it. */
export async function uploadWithLostReply(phone: Phone) {
  meddleWithNext(PUSH_PATH, (send) => send().then(lostConnection));
  expect(await phone.CloudSyncService.upload(true)).toMatchObject({ status: 'failed', reason: 'offline' });
}

/** Runs `meanwhile` after the server has answered the next request to this path, before the phone hears of it. */
export function beforeReplyTo(path: string, meanwhile: () => Promise<unknown>) {
  meddleWithNext(path, async (send) => {
    const reply = await send();
    await meanwhile();
    return reply;
  });
}

/** Runs the action on a phone whose store refuses the writes that `isRefused` picks. */
export async function withFailingWrites<T>(phone: Phone, isRefused: (key: string) => boolean, act: () => Promise<T>) {
  const { values } = phone;
  const log = jest.spyOn(console, 'error').mockImplementation();
  values.set = (key, text) => {
    if (isRefused(key)) throw new Error('The disk is full.');
    return Map.prototype.set.call(values, key, text);
  };
  try {
    return await act();
  } finally {
    values.set = Map.prototype.set;
    log.mockRestore();
  }
}

export const storedVault = async (phone: Phone) => (await phone.apiService.request<VaultPullReply>(PULL_PATH)).vault;

export function plantVault(phone: Phone, vault: VaultPullReply['vault']) {
  const body = { ...vault, encryption_algorithm: vault?.algorithm };
  return phone.apiService.request(PUSH_PATH, post(body, { headers: { 'If-Match': '*' } }));
}

/** `loadMore` as for `newPhone`. */
export function phonesOf<More extends object = object>(server: () => LiveServer, loadMore?: () => More) {
  /** The first phone of a new account, with a profile and a period on 1 January 2024 in its vault. */
  async function backedUpPhone() {
    const phone = newPhone(server(), loadMore);
    await phone.StorageService.saveProfile(SAMPLE_PROFILE);
    await logPeriod(phone, '2024-01-01');
    const email = await phone.register();
    expect(await phone.CloudSyncService.restoreOnEmailLogin()).toMatchObject({ status: 'no_backup' });
    return { phone, email };
  }

  async function signedInPhone(email: string) {
    const phone = newPhone(server(), loadMore);
    await phone.signIn(email);
    return phone;
  }

  async function restoredPhone(email: string) {
    const phone = await signedInPhone(email);
    expect(await phone.CloudSyncService.restoreOnEmailLogin()).toMatchObject({ status: 'restored' });
    return phone;
  }

  return { backedUpPhone, signedInPhone, restoredPhone };
}
