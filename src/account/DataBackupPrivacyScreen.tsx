/*
 * Lays out the cloud card, the two file backup buttons and the reset, and mounts the sheets that
 * they open. The account status feeds the card and decides where a press on it leads and whether
 * an erase includes the account. Export and restore run in usePasswordSheet, which also opens the
 * restore sheet by itself when the app was started with a backup file. While either runs, the
 * backup and reset buttons are disabled, so an erase can't be started in the middle of an import.
 */
import { FolderOpen, Lock, Trash2, TriangleAlert } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { IconTile } from '@/ui/display/IconTile';
import { PanelCard } from '@/ui/display/PanelCard';
import { useTone } from '@/ui/look/tones';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { AccountRequiredDrawer } from '@/ui/overlays/AccountRequiredDrawer';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { RowGroup } from '@/ui/page/RowGroup';
import { SectionTitle } from '@/ui/text/SectionTitle';
import { Text } from '@/ui/text/Text';
import { CloudCard } from './backup/CloudCard';
import { EraseSheet } from './backup/EraseSheet';
import { PasswordSheet } from './backup/PasswordSheet';
import { usePasswordSheet } from './backup/usePasswordSheet';
import { useAccountStatus } from './cloud/useAccountStatus';

/**
 * Navigation is optional here. Without onNavigate, the presses that would lead to another screen
 * do nothing.
 */
type ScreenProps = Pick<ScreenNavigationProps, 'onBack' | 'incomingBackupUri' | 'onBackupRestored'> &
  Partial<Pick<ScreenNavigationProps, 'onNavigate'>>;

export function DataBackupPrivacyScreen({ onBack, onNavigate, incomingBackupUri, onBackupRestored }: ScreenProps) {
  const { pick, t } = useLanguage();
  const toast = useToast();
  const { status, backupState, loadAccountStatus: loadDataOverview } = useAccountStatus();
  // The hook gets the status loader so that the record counts on the card are read again after a
  // restore.
  const passwordSheet = usePasswordSheet({ toast, incomingBackupUri, onBackupRestored, loadDataOverview });
  // One value for two overlays, so the account drawer and the erase sheet can't both be open. The
  // password sheet keeps its own state in its hook.
  const [sheet, openSheet] = useState<'account' | 'erase'>();
  const closeSheet = () => openSheet(undefined);
  const openCloudSync = () => onNavigate?.('CloudSync');
  // Also false while the status is still loading, so by itself it doesn't prove that she is signed
  // out.
  const isSignedIn = Boolean(status?.user);
  const { isBusy } = passwordSheet;

  // The reset waits for the status as well as for a running export or restore. If the erase sheet
  // opened earlier, a signed-in user would count as signed out, and her account would be left on
  // the server without a word. A press on the card leads to cloud sync when she is signed in, and
  // otherwise to the drawer that asks for an account.
  return (
    <Page title={pick('Data & Backup', 'डेटा और बैकअप')} onBack={onBack} toast={toast} className="gap-5">
      <Animated3DEntrance delay={40} distance={14}>
        <CloudCard
          status={status}
          backupState={backupState}
          onPress={isSignedIn ? openCloudSync : () => openSheet('account')}
        />
      </Animated3DEntrance>
      <Animated3DEntrance delay={110} distance={14}>
        <RowGroup label={t('backup.title')}>
          <View className="gap-2.5 p-4">
            <Button
              size="lg"
              icon={Lock}
              label={t('backup.createBackup')}
              disabled={isBusy}
              onPress={() => passwordSheet.open('export')}
            />
            <Button
              size="lg"
              variant="outline"
              icon={FolderOpen}
              label={t('backup.restoreBackup')}
              disabled={isBusy}
              onPress={() => passwordSheet.open('restore')}
            />
          </View>
        </RowGroup>
      </Animated3DEntrance>
      <Animated3DEntrance delay={180} distance={14}>
        <DangerZone disabled={isBusy || !status} onPress={() => openSheet('erase')} />
      </Animated3DEntrance>

      <PasswordSheet sheet={passwordSheet} />
      <EraseSheet
        visible={sheet === 'erase'}
        isSignedIn={isSignedIn}
        onClose={closeSheet}
        onErased={() => toast.info(pick('All local data has been erased.', 'सभी स्थानीय डेटा मिटा दिया गया।'))}
      />
      <AccountRequiredDrawer
        feature="sync"
        visible={sheet === 'account'}
        onClose={closeSheet}
        onCreateAccount={openCloudSync}
        onLogin={() => onNavigate?.('ProfileSecurity')}
      />
    </Page>
  );
}

/**
 * Erases nothing itself: the press opens the sheet where the confirming word must be typed. The
 * disabled state comes from the screen, which knows whether the status is there.
 */
function DangerZone({ disabled, onPress }: { disabled: boolean; onPress: () => void }) {
  const { pick } = useLanguage();
  const { border, text } = useTone('destructive');
  return (
    <View className="gap-2">
      <SectionTitle style={{ color: text }}>{pick('Danger zone', 'डेटा रीसेट')}</SectionTitle>
      <PanelCard className="gap-4 p-4" style={{ borderColor: border }}>
        <View className="flex-row items-center gap-3">
          <IconTile icon={TriangleAlert} tone="destructive" size={44} />
          <View className="flex-1">
            <Text className="text-[15px] font-bold" style={{ color: text }}>
              {pick('Reset all local data', 'सभी डेटा हटाएँ')}
            </Text>
            <Text className="text-xs leading-[18px] text-muted-foreground">
              {pick('Erases all cycle logs, notes, and profile.', 'सभी लॉग और नोट्स स्थायी रूप से हट जाएँगे।')}
            </Text>
          </View>
        </View>
        <Button
          size="lg"
          variant="destructive"
          icon={Trash2}
          label={pick('Reset All Data', 'डेटा रीसेट करें')}
          disabled={disabled}
          onPress={onPress}
        />
      </PanelCard>
    </View>
  );
}
