// One entry, so that the bundler makes one chunk of the vault.
export { resolvePassphraseCandidates } from './passphrases';
export { previewVaultRestore, pullVault } from './pull';
export { pushVault } from './push';
