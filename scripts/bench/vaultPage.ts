// The page of the vault benchmark: the app's services, built as a release builds them, without any screen.
import { CloudSyncService } from '@/account/cloudSyncService';
import { apiService } from '@/api/apiService';
import { decryptVaultPayload, encryptVaultPayload } from '@/api/vault/envelope';
import { clearVaultKeyCache } from '@/api/vault/keyCache';
import { StorageService } from '@/storage/storageService';

/** How long the work takes, and the longest time in which the page could not have answered a tap. */
async function measure(work: () => Promise<unknown>) {
  // Keys left by the step before would spare this one their derivation and make it look faster
  // than it is.
  clearVaultKeyCache();
  const start = performance.now();
  let lastTick = start;
  let freezeMs = 0;
  // The timer can't fire while script holds the thread, so the gap between two ticks shows the
  // freeze: work that blocks for 120 ms leaves a gap of at least 120.
  function tick() {
    freezeMs = Math.max(freezeMs, performance.now() - lastTick);
    lastTick = performance.now();
  }
  const ticker = setInterval(tick, 1);
  await work();
  // Catches a freeze that lasted until the work ended, and sets `lastTick` to the end, from which
  // `ms` is taken.
  tick();
  clearInterval(ticker);
  return { ms: lastTick - start, freezeMs };
}

async function measureRound() {
  const text = JSON.stringify(await StorageService.getFullVaultBundle());
  const envelope = await encryptVaultPayload(text, 'passphrase');
  // The awaits run from top to bottom, and the order matters: the push stores the vault that the
  // later steps ask about, and the upload follows with no change in between.
  const times = {
    encrypt: await measure(() => encryptVaultPayload(text, 'passphrase')),
    decrypt: await measure(() => decryptVaultPayload(envelope, ['passphrase'])),
    push: await measure(() => apiService.pushVault()),
    'sync state': await measure(() => CloudSyncService.getSyncState()),
    'nothing to send': await measure(() => CloudSyncService.upload()),
    pull: await measure(() => apiService.pullVault()),
  };
  // Written after the pull, so the merges meet a local record that the pushed vault doesn't hold
  // in this form.
  await StorageService.addOrUpdatePeriodLog({ id: 'offline', startDate: '2000-01-01', notes: envelope.iv });
  const merge = () => measure(() => apiService.pullVault(undefined, { mode: 'merge' }));
  const threeWays = await merge();
  // Has to stand between the two merges, as the forgotten sync is what sets the second apart from
  // the first.
  await StorageService.forgetLastSync();
  return {
    characters: text.length,
    times: { ...times, 'merge three ways': threeWays, 'merge by union': await merge() },
  };
}

const vaultBench = { apiService, measureRound };

declare global {
  interface Window {
    vaultBench: typeof vaultBench;
  }
}

// A bundle's own names can't be reached from outside, so the benchmark calls the services through
// the window.
window.vaultBench = vaultBench;
