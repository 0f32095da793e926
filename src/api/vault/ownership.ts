import { areDifferentAccounts } from '../accountEmail';
import { fieldsOf } from './sections';

export function assertBundleOwnershipMatches(bundle: unknown, expectedEmail: unknown): void {
  if (!areDifferentAccounts(fieldsOf(bundle).ownerEmail, expectedEmail)) return;
  throw new Error(
    'Account mismatch blocked: this backup belongs to a different email account and cannot be mixed with your current session.',
  );
}
