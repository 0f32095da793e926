import { keyValueStore } from '@/platform/keyValueStore';
import { SERVICE_KEYS } from '@/storage/keys';
import { removeRecord, writeText } from '@/storage/records';

const PENDING_CODE_KEY = SERVICE_KEYS.PENDING_REFERRAL_CODE;

export const MIN_REFERRAL_CODE_LENGTH = 4;

const CODE_IN_PATH = /(?:zididevoved:\/\/|https?:\/\/[^/]+\/)refer\/([a-z0-9]{4,24})/i;
const CODE_IN_QUERY = /[?&](?:ref|referral|code)=([a-z0-9]{4,24})/i;

export function extractReferralCodeFromUrl(link: string | null | undefined): string | null {
  if (!link) return null;
  return (CODE_IN_PATH.exec(link) ?? CODE_IN_QUERY.exec(link))?.[1]?.toUpperCase() ?? null;
}

/** Keeps the code of a link until it is applied. One that is too short leaves the earlier code in place. */
export async function savePendingReferralCode(code: string): Promise<void> {
  // Cleaned first: upper-casing would turn "ß" into two ASCII letters.
  const cleaned = code.replace(/[^a-zA-Z0-9]/g, '').toUpperCase();
  if (cleaned.length >= MIN_REFERRAL_CODE_LENGTH) await writeText(PENDING_CODE_KEY, cleaned);
}

export const getPendingReferralCode = (): Promise<string | null> => keyValueStore.getItem(PENDING_CODE_KEY);

export const clearPendingReferralCode = (): Promise<void> => removeRecord(PENDING_CODE_KEY);
