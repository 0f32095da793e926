import { laterCode } from '@/platform/laterCode';

/** Ciphers and merge are fetched with the first sync; start-up doesn't pay for them. */
export const loadVault = () => laterCode.import(() => import('./operations'));
