// Started by the vault benchmark as `node --jitless`, which computes about as fast as a phone's Hermes.
import { webcrypto } from 'node:crypto';
import { sampleDays, samplePeriods } from '@test/sampleData';
import { main } from '../lib/run';
import { medianMs, standIn } from './harness';

const RUNS = 5;

let hasNativeDigest = true;

standIn('../../src/platform/appState', { appState: { current: () => 'background' } });
standIn('expo-crypto', {
  getRandomValues: (bytes: Uint8Array<ArrayBuffer>) => webcrypto.getRandomValues(bytes),
  CryptoDigestAlgorithm: { SHA256: 'SHA-256' },
  // Fails as a rejected promise, the way an asynchronous digest would, and not by throwing at
  // once.
  digest: (name: string, bytes: Uint8Array<ArrayBuffer>) =>
    hasNativeDigest ? webcrypto.subtle.digest(name, bytes) : Promise.reject(new Error('No digest.')),
});

main(async () => {
  const vault: typeof import('@/api/vault/envelope') = require('../../src/api/vault/envelope');
  const { clearVaultKeyCache }: typeof import('@/api/vault/keyCache') = require('../../src/api/vault/keyCache');
  // Ten years: 130 periods and 3650 days.
  const records = { periodLogs: samplePeriods('2026-06-05', 130), dailyLogs: sampleDays('2026-06-17', 3650) };
  const text = JSON.stringify(records);
  const envelope = await vault.encryptVaultPayload(text, 'passphrase');
  // Clears the keys inside the timed work, so that every run derives its own. The hash below takes
  // no passphrase and goes without this.
  const withNewKeys = (work: () => unknown) => () => {
    clearVaultKeyCache();
    return work();
  };
  const steps = {
    seal: withNewKeys(() => vault.encryptVaultPayload(text, 'passphrase')),
    open: withNewKeys(() => vault.decryptVaultPayload(envelope, ['passphrase'])),
    'hash of the records': () => vault.computeBundleContentHash(records),
  };

  const table: Record<string, object> = {};
  for (const [name, step] of Object.entries(steps)) {
    // Set before each median, since the step before has left the flag at false.
    hasNativeDigest = true;
    const native = await medianMs(step, 0, RUNS);
    hasNativeDigest = false;
    table[name] = { 'native digest': native, 'in script alone': await medianMs(step, 0, RUNS) };
  }
  console.log(`Without a JIT, ${Math.round(text.length / 1000)} kB of records, at full speed`);
  console.table(table);
});
