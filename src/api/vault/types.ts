import type { ServerId, VaultBundle } from '@/storage/types';
import type { ApiResponse } from '../types';
import type { VaultDiffSummary } from './diff';

export type VaultPushRequest = {
  encrypted_vault_blob: string;
  encrypted_app_lock_logs: string;
  encryption_algorithm: string;
  initialization_vector: string;
  auth_tag: string;
  checksum: string;
  key_salt: string;
  client_version: string;
  device_uuid: string;
  device_id: string;
};

export type VaultPushReply = ApiResponse<{ vault_secret?: string; synced_at?: string }>;

export type CloudVaultRecord = {
  encrypted_vault_blob?: string;
  key_salt?: string | null;
  initialization_vector?: string | null;
  auth_tag?: string | null;
  /** Older vaults carry another text, or none. */
  algorithm?: string | null;
  synced_at?: string;
};

export type VaultPullReply = ApiResponse<{ vault_secret?: string; vault?: CloudVaultRecord | null }>;

/** `primary` seals, and is empty when no key can be formed; `fallbacks` are tried in turn to open. */
export type VaultPassphraseCandidates = { primary: string; fallbacks: string[] };

export type VaultRestorePreview = {
  /** Unchecked: any version of the app may have written it. */
  remoteBundle: Record<string, unknown>;
  localBundle: VaultBundle;
  syncedAt?: string;
  algorithm?: string | null;
  expectedOwnerEmail: string | null;
  expectedOwnerUserId: ServerId | null;
  diff: VaultDiffSummary;
};

export type VaultRestoreResult = {
  success: true;
  message: string;
  syncedAt?: string;
  algorithm?: string | null;
  merged: boolean;
};

export type VaultPushOptions = {
  /** Overwrites whatever the account holds, also while uploads are on hold. Only after asking the user. */
  replaceBackup?: boolean;
};

export type VaultPullOptions = {
  silent?: boolean;
  /** "merge" keeps what only the phone holds; by default the vault replaces the phone's records. */
  mode?: 'merge' | 'replace';
};
