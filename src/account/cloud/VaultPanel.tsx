import { Cloud, CloudAlert, LogOut, RefreshCw } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Touchable } from '@/ui/controls/Touchable';
import { Icon, type IconSource } from '@/ui/display/Icon';
import { Notice } from '@/ui/display/Notice';
import { useTone } from '@/ui/look/tones';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import { Text } from '@/ui/text/Text';
import { Figure, FigureStrip } from '../profile/Figure';
import { SignOutSheet } from '../signOut/SignOutSheet';
import { RestoreSheet } from './RestoreSheet';
import type { CloudAccount } from './useCloudAccount';

const COUNTS = [
  { key: 'periods', tone: 'accent', en: 'Periods', hi: 'पीरियड' },
  { key: 'daily', tone: 'purple', en: 'Daily', hi: 'दैनिक' },
  { key: 'notes', tone: 'success', en: 'Notes', hi: 'नोट्स' },
  { key: 'appLockLogs', tone: 'warning', en: 'Locks', hi: 'लॉक' },
] as const;

const MOMENT = { day: 'numeric', month: 'short', year: 'numeric', hour: 'numeric', minute: '2-digit' } as const;

type AccountProps = { account: CloudAccount };

type VaultPanelProps = AccountProps & {
  lastSync: { icon: IconSource; label: string; never: string };
  syncLabel: string;
  restoreLabel: string;
  /** The buttons share a row where there is room. */
  isSideBySide?: boolean;
};

/** When the vault was last synced, what the phone holds, and the ways to bring the two together. */
export function VaultPanel({ account, lastSync, syncLabel, restoreLabel, isSideBySide }: VaultPanelProps) {
  const { status, backupState, isBusy, running } = account;
  const { language } = useLanguage();
  const { colors } = useTheme();
  const { isSmallPhone } = useResponsiveLayout();
  const syncedAt = new Date(status?.lastSyncAt ?? Number.NaN);
  const time = Number.isNaN(syncedAt.getTime()) ? lastSync.never : syncedAt.toLocaleString(undefined, MOMENT);
  const isRow = isSideBySide && !isSmallPhone;
  const isOwed = backupState === 'restore-owed';

  return (
    <View className="gap-3">
      <View className="flex-row items-center gap-2">
        <Icon icon={lastSync.icon} size={15} color={colors.textMuted} />
        <Text className="flex-1 text-[13px] leading-5" style={{ color: colors.textSecondary }}>
          {lastSync.label + time}
        </Text>
      </View>
      <FigureStrip>
        {COUNTS.map(({ key, tone, ...name }) => (
          <Figure key={key} value={status?.counts[key] ?? 0} label={name[language]} tone={tone} />
        ))}
      </FigureStrip>
      <BackupNotice account={account} />
      <View className={isRow ? 'flex-row gap-2.5' : 'gap-2.5'}>
        <Button
          size="lg"
          className={isRow ? 'flex-1 px-2' : undefined}
          icon={Cloud}
          label={syncLabel}
          busyLabel={syncLabel}
          busy={running === 'sync'}
          disabled={(isBusy || isOwed) && running !== 'sync'}
          onPress={account.handleSyncNow}
        />
        <Button
          size="lg"
          variant="outline"
          className={isRow ? 'flex-1 px-2' : undefined}
          icon={RefreshCw}
          label={restoreLabel}
          busyLabel={restoreLabel}
          busy={running === 'restore'}
          disabled={isBusy && running !== 'restore'}
          onPress={account.startRestore}
        />
      </View>
    </View>
  );
}

function BackupNotice({ account }: AccountProps) {
  const { pick } = useLanguage();
  if (account.isUnreadable) {
    return (
      <Notice
        tone="warning"
        icon={CloudAlert}
        message={pick(
          "Your cloud backup can't be opened, so nothing is uploaded. You can replace it with the records on this phone.",
          'आपका क्लाउड बैकअप खुल नहीं रहा है, इसलिए कुछ अपलोड नहीं होगा। उसकी जगह इस फ़ोन का डेटा रखा जा सकता है।',
        )}
      >
        <Button
          size="sm"
          variant="outline"
          tone="warning"
          className="mt-2 self-start"
          label={pick('Replace the backup', 'बैकअप बदलें')}
          busy={account.running === 'replace'}
          disabled={account.isBusy}
          onPress={() => account.openSheet('replace')}
        />
      </Notice>
    );
  }
  if (account.backupState !== 'restore-owed') return null;
  return (
    <Notice
      tone="warning"
      icon={CloudAlert}
      message={pick(
        'Nothing is uploaded until your backup has been restored. Restoring keeps the records on this phone.',
        'बैकअप रीस्टोर होने तक कुछ अपलोड नहीं होगा। रीस्टोर करने पर इस फ़ोन का डेटा बना रहेगा।',
      )}
    />
  );
}

export function SignOutButton({ account, label }: AccountProps & { label: string }) {
  const { border, text } = useTone('destructive');
  return (
    <Touchable
      accessibilityLabel={label}
      disabled={account.isBusy}
      hitSlop={2}
      className="h-10 w-10 items-center justify-center rounded-full border"
      style={{ borderColor: border, opacity: account.isBusy ? 0.5 : undefined }}
      onPress={() => account.openSheet('logout')}
    >
      <LogOut size={17} color={text} />
    </Touchable>
  );
}

/** The three questions. They stand outside the signed-in view, which a sign-out takes away. */
export function AccountSheets({ account }: AccountProps) {
  const { language, pick } = useLanguage();
  const { sheet, texts } = account;
  const close = () => account.openSheet(undefined);
  return (
    <>
      <SignOutSheet
        visible={sheet === 'logout'}
        onClose={close}
        title={pick('Sign Out?', 'लॉगआउट करें?')}
        description={texts.signOutWarning[language]}
        confirmLabel={pick('Sign Out', 'लॉगआउट')}
        onSignedOut={() => account.onShowToast(texts.signedOut[language], 'info')}
      />
      <RestoreSheet account={account} />
      <MiravelDialog
        visible={sheet === 'replace'}
        onClose={close}
        destructive
        icon={CloudAlert}
        title={pick('Replace the backup?', 'बैकअप बदलें?')}
        description={pick(
          'The records on this phone become your cloud backup. The old backup is lost for good.',
          'इस फ़ोन का डेटा आपका क्लाउड बैकअप बन जाएगा। पुराना बैकअप हमेशा के लिए मिट जाएगा।',
        )}
        confirmLabel={pick('Replace', 'बदलें')}
        onConfirm={account.replaceBackup}
      />
    </>
  );
}
