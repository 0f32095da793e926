/*
 * Shows the account part of the profile in one of three states: a bare title while the status
 * loads, the sign-in forms when there is no user, and her identity, streak and vault controls once
 * there is one. All of it rests on the single account object from useCloudAccount, which is passed
 * on to the forms, the sign-out button, the vault panel and the sheets, so they share one status
 * and one busy flag. Messages go to the host through onShowToast.
 */
import { CalendarDays, CircleCheck, Cloud } from 'lucide-react-native';
import { View } from 'react-native';
import { signedInUserOf } from '@/api/accountSession';
import { apiService } from '@/api/apiService';
import { readableDate } from '@/base/dates';
import { StreakService, type StreakState } from '@/games/streakService';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { Divider } from '@/ui/display/Divider';
import { RowLabel } from '@/ui/display/RowLabel';
import type { ToastType } from '@/ui/overlays/useToast';
import { SyncBadge } from './cloud/SyncBadge';
import { useCloudAccount } from './cloud/useCloudAccount';
import { AccountSheets, SignOutButton, VaultPanel } from './cloud/VaultPanel';
import { AccountForms } from './forms/AccountForms';
import { PROFILE_FORMS } from './forms/hosts';
import { useAccountForms } from './forms/useAccountForms';
import { Identity } from './profile/Identity';
import { StreakFigures } from './profile/StreakFigures';

/**
 * Handed to useCloudAccount as a whole, in both languages. Both warnings are about data on this
 * device: signing out clears it, and restoring brings the cloud copy onto it.
 */
const TEXTS = {
  synced: { en: 'Profile & cloud synced!', hi: 'प्रोफ़ाइल और क्लाउड सिंक पूरा हुआ!' },
  restored: { en: 'Cloud vault restored!', hi: 'क्लाउड डेटा रीस्टोर हो गया!' },
  signedOut: { en: 'Signed out safely.', hi: 'खाता लॉगआउट हो गया।' },
  signOutWarning: {
    en: 'Clears local device session & data. Cloud backup stays safe.',
    hi: 'इस डिवाइस से सत्र और स्थानीय डेटा हटेगा। क्लाउड बैकअप सुरक्षित रहेगा।',
  },
  restoreWarning: {
    en: 'Restores your encrypted cloud backup to this device.',
    hi: 'क्लाउड बैकअप इस डिवाइस पर रीस्टोर होगा।',
  },
};

/**
 * Apart from the toast, everything is optional. Missing values shorten the section: without
 * streakState, for example, the streak figures and their divider are left out.
 */
type SectionProps = {
  onShowToast: (message: string, type: ToastType) => void;
  onAccountSynced?: () => void;
  profileName?: string;
  nickname?: string;
  birthDate?: string;
  avatarUri?: string;
  streakState?: StreakState;
  onEditBasicDetails?: () => void;
  onOpenLeaderboard?: () => void;
  onRevealButton?: () => void;
};

/**
 * This and sendStats stand outside the component, so the hook gets the same functions on every
 * render.
 */
const readUser = () => apiService.resolveSessionUser().then(signedInUserOf);

const sendStats = () => StreakService.syncStatsToCloud(true);

/** Her account on the profile tab, or the forms that lead to one. */
export function ProfileCloudAccountSection({ onShowToast, onAccountSynced, streakState, ...profile }: SectionProps) {
  const { pick, language } = useLanguage();
  const account = useCloudAccount({ texts: TEXTS, readUser, sendStats, onShowToast, onAccountSynced });
  // The forms work on the same account object as the rest of the section, so a sign-in through
  // them can bring up the signed-in view here.
  const forms = useAccountForms(PROFILE_FORMS, account);
  const { status } = account;
  // A date of blanks becomes an empty string, which counts as no date, so no badge is drawn for
  // it.
  const birthDate = profile.birthDate?.trim();

  // The three branches exclude one another, while AccountSheets stands outside them and stays
  // mounted when the status changes. The name falls back step by step: a profile name of '  '
  // trims to nothing, then the account's name is taken, then an empty string. A running action
  // overrides the backup state in the badge, so an old result isn't shown while new work is under
  // way.
  return (
    <Card className="gap-4 rounded-3xl">
      {!status && (
        <View aria-busy className="flex-row">
          <RowLabel icon={Cloud} tone="info" title={pick('Cloud Backup', 'क्लाउड बैकअप')} />
        </View>
      )}
      {status && !status.user && (
        <>
          <View className="flex-row">
            <RowLabel
              icon={Cloud}
              tone="info"
              title={pick('Cloud Account & Sync', 'क्लाउड अकाउंट और सिंक')}
              subtitle={pick(
                'Sign in to sync profile, vault & daily leaderboard',
                'सिंक, बैकअप व लीडरबोर्ड के लिए साइन इन करें',
              )}
            />
          </View>
          <AccountForms forms={forms} onRevealButton={profile.onRevealButton} />
        </>
      )}
      {status?.user && (
        <>
          <Identity
            isConnected
            name={profile.profileName?.trim() || status.user.name || ''}
            nickname={profile.nickname}
            avatarUri={profile.avatarUri}
            caption={status.user.email ?? ''}
            editLabel={pick('Edit profile', 'विवरण संपादित करें')}
            onEdit={profile.onEditBasicDetails}
            action={<SignOutButton account={account} label={pick('Sign Out', 'लॉगआउट')} />}
          >
            <SyncBadge state={account.isBusy ? 'working' : account.backupState} />
            {birthDate ? <Badge icon={CalendarDays} label={readableDate(birthDate, language)} /> : null}
          </Identity>
          {streakState && (
            <>
              <Divider />
              <StreakFigures
                streakState={streakState}
                streakLabel={pick('Streak', 'दैनिक स्ट्रीक')}
                activeLabel={pick('Active', 'सक्रिय')}
                onOpenLeaderboard={() => profile.onOpenLeaderboard?.()}
              />
            </>
          )}
          <Divider />
          <VaultPanel
            isSideBySide
            account={account}
            lastSync={{
              icon: CircleCheck,
              label: pick('Last encrypted sync: ', 'अंतिम एन्क्रिप्टेड सिंक: '),
              never: pick('Pending', 'अभी नहीं'),
            }}
            syncLabel={pick('Sync Now', 'अभी सिंक करें')}
            restoreLabel={pick('Restore Vault', 'रीस्टोर करें')}
          />
        </>
      )}
      <AccountSheets account={account} />
    </Card>
  );
}
