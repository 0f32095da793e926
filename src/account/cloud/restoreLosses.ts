import { ENTRY, fingerprintOf } from '@/api/vault/fingerprints';
import { withoutLearnedLengths } from '@/api/vault/learnedLengths';
import { fieldsOf } from '@/api/vault/sections';
import type { VaultRestorePreview } from '@/api/vault/types';
import { isRecord } from '@/base/guards';
import { type Bilingual, countOf } from '@/base/text';
import { isInPregnancyMode, withResolvedMode } from '@/storage/profile';
import type { UserProfile } from '@/storage/types';

function pinInForce(appLock: unknown) {
  const { enabled, pinHash } = fieldsOf(appLock);
  return (enabled && pinHash) || undefined;
}

const passwordOf = (security: unknown) => fieldsOf(security).passwordHash || undefined;

function lostRecords({ diff }: VaultRestorePreview): Bilingual | false {
  const lost = [
    { count: diff.localOnlyPeriodCount, en: 'period', hi: 'पीरियड' },
    { count: diff.localOnlyDailyCount, en: 'day', hi: 'दिन' },
    { count: diff.localOnlyNoteCount, en: 'note', hi: 'नोट' },
  ].filter(({ count }) => count > 0);
  const inEnglish = lost.map(({ count, en }) => countOf(count, en)).join(', ');
  const inHindi = lost.map(({ count, hi }) => `${count} ${hi}`).join(', ');
  return (
    lost.length > 0 && {
      en: `Records that are only on this phone will be lost: ${inEnglish}. Syncing first keeps them.`,
      hi: `जो रिकॉर्ड केवल इस फ़ोन पर हैं, वे मिट जाएँगे: ${inHindi}। पहले सिंक करने से वे बचे रहेंगे।`,
    }
  );
}

const PROFILE = {
  changed: {
    en: 'Your profile will be the one in the backup.',
    hi: 'आपकी प्रोफ़ाइल वही हो जाएगी जो बैकअप में है।',
  },
  withoutPregnancy: {
    en: 'Your profile will be the one in the backup, and Pregnancy Mode will be off.',
    hi: 'आपकी प्रोफ़ाइल वही हो जाएगी जो बैकअप में है, और गर्भावस्था मोड बंद हो जाएगा।',
  },
};
const PIN = {
  changed: { en: 'Your PIN will be the one in the backup.', hi: 'आपका PIN वही हो जाएगा जो बैकअप में है।' },
  removed: {
    en: 'The backup has no PIN, so the app lock will be off.',
    hi: 'बैकअप में PIN नहीं है, इसलिए ऐप लॉक बंद हो जाएगा।',
  },
};
const DIARY_PASSWORD = {
  changed: {
    en: 'Your diary password will be the one in the backup.',
    hi: 'आपका डायरी पासवर्ड वही हो जाएगा जो बैकअप में है।',
  },
  removed: {
    en: 'The backup has no diary password, so yours will be removed.',
    hi: 'बैकअप में डायरी पासवर्ड नहीं है, इसलिए आपका पासवर्ड हट जाएगा।',
  },
};

/** Lengths that the phone has learned from her periods are no change of hers. */
function profileChange({ localBundle, remoteBundle }: VaultRestorePreview): keyof typeof PROFILE | undefined {
  if (!localBundle.profile || !isRecord(remoteBundle.profile)) return undefined;
  const theirs = withResolvedMode(remoteBundle.profile as UserProfile);
  const lengths = (['avgCycleLength', 'avgPeriodLength'] as const).map((name) => [ENTRY.profile(name), theirs[name]]);
  const { profile: ours } = withoutLearnedLengths(localBundle, Object.fromEntries(lengths));
  if (fingerprintOf(ours) === fingerprintOf(theirs)) return undefined;
  return isInPregnancyMode(ours) && !isInPregnancyMode(theirs) ? 'withoutPregnancy' : 'changed';
}

/** A section that the vault lacks altogether leaves the phone's as it is. */
function lockChange(local: unknown, remote: unknown, secretOf: (section: unknown) => unknown) {
  if (!isRecord(remote) || secretOf(local) === secretOf(remote)) return undefined;
  return secretOf(remote) ? 'changed' : 'removed';
}

/** What she should know before the vault replaces the phone's records. */
export function restoreLosses(preview: VaultRestorePreview) {
  const { localBundle: local, remoteBundle: remote } = preview;
  const profile = profileChange(preview);
  const pin = lockChange(local.appLock, remote.appLock, pinInForce);
  const password = lockChange(local.security, remote.security, passwordOf);
  return {
    records: lostRecords(preview),
    profile: profile && PROFILE[profile],
    startsPregnancy: isInPregnancyMode(remote.profile) && !isInPregnancyMode(local.profile),
    locks: [...(pin ? [PIN[pin]] : []), ...(password ? [DIARY_PASSWORD[password]] : [])],
  };
}
