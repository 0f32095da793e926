import { ApiError, isNetworkError, isSessionRejected, statusOf } from '../apiError';
import { SessionEndedError } from './sessionGuard';
import type { VaultStanding } from './standing';
import { UploadOnHoldError } from './uploadHold';

export type SyncFailure =
  | 'signed-out'
  /** Nothing is uploaded until the restore at sign-in has succeeded. */
  | 'restore-owed'
  | 'offline'
  | 'server'
  /** The vault arrived but can't be opened. Only after this one may "Replace the backup" be offered. */
  | 'unreadable-vault'
  /** The phone's records can't be read or written, or belong to another account. */
  | 'phone';

/** The vault arrived whole, and the account's key is known, but it isn't a backup that this account can use. */
export class UnreadableVaultError extends Error {
  override name = 'UnreadableVaultError';
}

/** The answer holds no vault, yet doesn't say that there is none: it may not even be our server's. */
export class EmptyVaultError extends ApiError {
  constructor() {
    super('No cloud backup found on your account.');
  }
}

/** What a failed download says of the vault, if anything. */
export function standingAfter(failure: unknown): VaultStanding | undefined {
  if (statusOf(failure) === 404) return 'none';
  return failure instanceof UnreadableVaultError || failure instanceof EmptyVaultError ? 'doubted' : undefined;
}

/** Why `pushVault`, `pullVault` or `previewVaultRestore` has rejected. */
export function syncFailureOf(failure: unknown): SyncFailure {
  if (failure instanceof UnreadableVaultError) return 'unreadable-vault';
  if (failure instanceof UploadOnHoldError) return 'restore-owed';
  if (failure instanceof SessionEndedError || isSessionRejected(failure)) return 'signed-out';
  if (isNetworkError(failure)) return 'offline';
  return failure instanceof ApiError ? 'server' : 'phone';
}
