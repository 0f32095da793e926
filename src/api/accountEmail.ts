import { INTERNAL_ACCOUNT_DOMAIN } from '@/base/config';

/** An address as it is sent, compared and stored. */
export function cleanEmail(email: string): string {
  return email.trim().toLowerCase();
}

/** The address of a real account; null for anything else, the server's synthetic addresses included. */
export function normalizeAccountEmail(value: unknown): string | null {
  if (typeof value !== 'string') return null;
  const email = cleanEmail(value);
  return email.includes('@') && !email.endsWith(`@${INTERNAL_ACCOUNT_DOMAIN}`) ? email : null;
}

export function isRealCloudAccount<User extends { email?: unknown }>(
  user: User | null | undefined,
): user is User & { email: string } {
  return normalizeAccountEmail(user?.email) !== null;
}

/** True only when both are real accounts: an unknown owner contradicts nobody. */
export function areDifferentAccounts(oneEmail: unknown, otherEmail: unknown): boolean {
  const one = normalizeAccountEmail(oneEmail);
  const other = normalizeAccountEmail(otherEmail);
  return one !== null && other !== null && one !== other;
}
