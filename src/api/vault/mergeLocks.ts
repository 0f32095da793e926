// Of two PINs, diary passwords or recovery answers, the one that she set or removed later holds.

import { isRecord } from '@/base/guards';
import { mergeIfBoth, unite } from './mergeRules';
import { type Fields, fieldsOf, numberOf } from './sections';

/**
 * Without times of change to tell them apart, the first that has the secret: a phone that never had one still bundles
 * an empty record and a lock without a PIN, and those must not push real ones aside.
 */
function laterFirst(preferred: Fields, other: Fields, secret: string, changedAt: string): [Fields, Fields] {
  const lead = numberOf(other[changedAt]) - numberOf(preferred[changedAt]);
  const isOtherLater = lead === 0 ? other[secret] && !preferred[secret] : lead > 0;
  return isOtherLater ? [other, preferred] : [preferred, other];
}

/** The sealed texts of both stay: they may be the only way to the notes written under the password that loses. */
function laterSecurity(preferred: Fields, other: Fields): Fields {
  const [winner, loser] = laterFirst(preferred, other, 'passwordHash', 'passwordChangedAt');
  const [answered] = laterFirst(winner, loser, 'securityAnswerHash', 'answerChangedAt');
  const { securityQuestion, securityAnswerHash, answerChangedAt } = answered;
  const sealedPasswords = unite(loser.sealedPasswords, winner.sealedPasswords);
  return {
    ...winner,
    securityQuestion,
    securityAnswerHash,
    answerChangedAt,
    ...(sealedPasswords.length > 0 && { sealedPasswords }),
  };
}

export const uniteSecurity = (preferred: unknown, other: unknown) => mergeIfBoth(preferred, other, laterSecurity);

/** The whole lock goes with its PIN. */
const uniteAppLocks = (preferred: unknown, other: unknown) =>
  mergeIfBoth(preferred, other, (one, another) => laterFirst(one, another, 'pinHash', 'pinChangedAt')[0]);

export const uniteLocks = (preferred: Fields, other: Fields) => ({
  security: uniteSecurity(preferred.security, other.security),
  appLock: uniteAppLocks(preferred.appLock, other.appLock),
});

/** Wrong guesses are counted against the phone on which they were made: no vault starts or ends a lockout. */
export function withOwnGuesses(appLock: unknown, own: unknown): unknown {
  const { failedAttempts, lockedUntil } = fieldsOf(own);
  return isRecord(appLock) ? { ...appLock, failedAttempts, lockedUntil } : appLock;
}
