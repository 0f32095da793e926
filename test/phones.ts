// Several phones in one test, each running its own copy of the app against a server from `liveServer`.

import { pbkdf2Sync } from 'node:crypto';
import { runInThisContext } from 'node:vm';
import type { KeyValueStore } from '@/platform/keyValueStore';
import type { LiveServer } from './liveServer';

export const PASSWORD = 'a long walk home';
const NOWHERE = 'http://localhost:1/api/v1';

/** Node's own `fetch`, which the React Native preset hides. */
export const realFetch: typeof fetch = runInThisContext('fetch');

/** Hands the next request to this path, from whichever phone, to `meddle`, which may `send` it on. */
export function meddleWithNext(path: string, meddle: (send: () => Promise<Response>) => Promise<Response>) {
  globalThis.fetch = (url, init) => {
    if (!String(url).endsWith(path)) return realFetch(url, init);
    globalThis.fetch = realFetch;
    return meddle(() => realFetch(url, init));
  };
}

let accountCount = 0;

/** An address that no other test of this file has used. */
export const newEmail = (name = 'asha') => `${name}${++accountCount}@example.org`;

function storeOver(values: Map<string, string>): KeyValueStore {
  return {
    getItem: async (key) => values.get(key) ?? null,
    setItem: async (key, value) => void values.set(key, value),
    removeItem: async (key) => void values.delete(key),
    getAllKeys: async () => [...values.keys()],
    async multiRemove(keys) {
      for (const key of keys) values.delete(key);
    },
    wipeRemoved: async () => {},
  };
}

type Memory = { values: Map<string, string>; secrets: Map<string, string> };

/** Must run inside `jest.isolateModules`. */
function loadApp({ values, secrets }: Memory) {
  Object.assign(require('@/platform/keyValueStore').keyValueStore, storeOver(values));
  Object.assign(require('@/platform/protectedStorage').protectedStorage, storeOver(secrets));
  // The same keys, many times sooner: under Jest their derivation would be most of every sync.
  const { cryptoInSlices }: typeof import('@/platform/crypto') = require('@/platform/crypto');
  cryptoInSlices.pbkdf2Sha256 = async (...args) => Uint8Array.from(pbkdf2Sync(...args, 'sha256'));
  // Left for later, this import would be served by the test's own modules instead of the phone's.
  const vault = require('@/api/vault/operations');
  require('@/api/vault/loadVault').loadVault = async () => vault;

  const { apiService }: typeof import('@/api/apiService') = require('@/api/apiService');
  const { StorageService }: typeof import('@/storage/storageService') = require('@/storage/storageService');
  const { CloudSyncService }: typeof import('@/account/cloudSyncService') = require('@/account/cloudSyncService');
  return { apiService, StorageService, CloudSyncService };
}

function isolated<T>(load: () => T): T {
  let loaded: { value: T } | undefined;
  jest.isolateModules(() => {
    loaded = { value: load() };
  });
  if (!loaded) throw new Error('The app was not loaded.');
  return loaded.value;
}

/**
 * A phone with empty stores. Its other device services are the fakes of `test/device`, which all phones share.
 * `loadMore` adds the services under test:
 *
 *     newPhone(server, (): typeof import('@/partner/partnerService') => require('@/partner/partnerService'))
 */
export function newPhone<More extends object = object>(server: LiveServer, loadMore?: () => More): Phone<More> {
  return startPhone(server, { values: new Map(), secrets: new Map() }, loadMore);
}

export type Phone<More extends object = object> = ReturnType<typeof loadApp> &
  More &
  Memory & {
    /** Makes an account and confirms it with the code from the server's outbox. Gives its address. */
    register(email?: string, name?: string): Promise<string>;
    /** Only signs in; the restore that the screens start next is `CloudSyncService.restoreOnEmailLogin`. */
    signIn(email: string): Promise<void>;
    setOnline(isOnline: boolean): void;
    /** Ends its session on the server, without the phone's knowledge. */
    revokeToken(): Promise<void>;
    /** The same stores under a freshly started app. */
    restart(): Phone<More>;
  };

function startPhone<More extends object>(server: LiveServer, memory: Memory, loadMore?: () => More): Phone<More> {
  globalThis.fetch = realFetch;
  const app = isolated(() => Object.assign(loadApp(memory), loadMore?.()));
  const { apiService } = app;

  function setOnline(isOnline: boolean) {
    // A stored override would be erased by the first sign-out.
    apiService.getBaseUrl = async () => (isOnline ? server.apiUrl : NOWHERE);
  }
  setOnline(true);

  return Object.assign(app, memory, {
    setOnline,
    restart: () => startPhone(server, memory, loadMore),
    signIn: async (email: string) => void (await apiService.login(email, PASSWORD)),
    async revokeToken() {
      const headers = { Authorization: `Bearer ${await apiService.getToken()}` };
      await realFetch(`${server.apiUrl}/auth/logout`, { method: 'POST', headers });
    },
    async register(email = newEmail(), name = 'Asha Verma') {
      await apiService.register(name, email, PASSWORD);
      await apiService.verifyOtp(email, (await server.lastCode(email)) ?? '');
      return email;
    },
  });
}
