import { ApiError, isNetworkError, isSessionRejected } from '../apiError';
import { SessionEndedError } from './sessionGuard';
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

/** Why `pushVault`, `pullVault` or `previewVaultRestore` has rejected. */
export function syncFailureOf(failure: unknown): SyncFailure {
  if (failure instanceof UnreadableVaultError) return 'unreadable-vault';
  if (failure instanceof UploadOnHoldError) return 'restore-owed';
  if (failure instanceof SessionEndedError || isSessionRejected(failure)) return 'signed-out';
  if (isNetworkError(failure)) return 'offline';
  return failure instanceof ApiError ? 'server' : 'phone';
}
