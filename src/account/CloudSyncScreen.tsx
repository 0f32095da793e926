import { CloudUpload, RefreshCw, User } from 'lucide-react-native';
import { useRef } from 'react';
import { View } from 'react-native';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Divider } from '@/ui/display/Divider';
import { IconTile } from '@/ui/display/IconTile';
import { PanelCard } from '@/ui/display/PanelCard';
import { Skeleton } from '@/ui/display/Skeleton';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import type { ScrollViewHandle } from '@/ui/page/ScrollView';
import { Text } from '@/ui/text/Text';
import { SyncBadge } from './cloud/SyncBadge';
import { useCloudAccount } from './cloud/useCloudAccount';
import { AccountSheets, SignOutButton, VaultPanel } from './cloud/VaultPanel';
import { AccountForms } from './forms/AccountForms';
import { CLOUD_SYNC_FORMS } from './forms/hosts';
import { useAccountForms } from './forms/useAccountForms';

const TEXTS = {
  synced: { en: 'Vault synced successfully!', hi: 'क्लाउड सिंक पूरा हुआ!' },
  restored: { en: 'Vault restored!', hi: 'क्लाउड डेटा रीस्टोर हो गया!' },
  signedOut: { en: 'Signed out.', hi: 'खाता लॉगआउट हो गया।' },
  signOutWarning: {
    en: 'Signing out clears the current session and local device data so you can sign in with another email safely. Your encrypted cloud backup stays safe.',
    hi: 'लॉगआउट करने पर इस डिवाइस से वर्तमान सत्र और स्थानीय कैश्ड डेटा हट जाएगा। आपका एन्क्रिप्टेड क्लाउड बैकअप सुरक्षित रहेगा।',
  },
  restoreWarning: {
    en: 'Your encrypted cloud vault will be restored onto this device.',
    hi: 'क्लाउड वॉल्ट से आपका डेटा इस डिवाइस पर रीस्टोर हो जाएगा।',
  },
};

export function CloudSyncScreen({ onBack }: Pick<ScreenNavigationProps, 'onBack'>) {
  const { pick, t } = useLanguage();
  const toast = useToast();
  const account = useCloudAccount({ texts: TEXTS, onShowToast: toast.show });
  const forms = useAccountForms(CLOUD_SYNC_FORMS, account);
  const scrollRef = useRef<ScrollViewHandle>(null);
  const user = account.status?.user;

  return (
    <Page title={t('cloudSync.title')} onBack={onBack} toast={toast} scrollRef={scrollRef}>
      {account.status && !user && <Welcome />}
      {account.status ? (
        <Animated3DEntrance delay={40} distance={14}>
          <PanelCard className="gap-4">
            {user ? (
              <>
                <View className="flex-row items-start gap-3">
                  <IconTile icon={User} size={48} />
                  <View className="flex-1">
                    <Text numberOfLines={1} className="font-bold">
                      {user.name}
                    </Text>
                    <Text numberOfLines={1} ellipsizeMode="middle" className="mb-2 text-[13px] text-muted-foreground">
                      {user.email}
                    </Text>
                    <SyncBadge state={account.isBusy ? 'working' : account.backupState} />
                  </View>
                  <SignOutButton account={account} label="Sign Out" />
                </View>
                <Divider />
                <VaultPanel
                  account={account}
                  lastSync={{
                    icon: RefreshCw,
                    label: pick('Last synced: ', 'अंतिम सिंक: '),
                    never: pick('Never', 'कभी नहीं'),
                  }}
                  syncLabel={pick('Sync All Data', 'अभी सिंक करें')}
                  restoreLabel={pick('Restore from Vault', 'क्लाउड से रीस्टोर करें')}
                />
              </>
            ) : (
              <AccountForms forms={forms} onRevealButton={() => scrollRef.current?.scrollToEnd()} />
            )}
          </PanelCard>
        </Animated3DEntrance>
      ) : (
        <Skeleton className="h-80 rounded-3xl" />
      )}
      <AccountSheets account={account} />
    </Page>
  );
}

function Welcome() {
  const { pick } = useLanguage();
  return (
    <Animated3DEntrance distance={14} className="items-center gap-3 px-4 py-2">
      <IconTile icon={CloudUpload} size={56} />
      <Text className="text-center text-sm leading-[21px] text-muted-foreground">
        {pick(
          'With an account your records have an encrypted backup, and follow you to a new phone.',
          'खाते से आपके रिकॉर्ड का एन्क्रिप्टेड बैकअप बनता है, और वे नए फ़ोन पर भी आपके साथ आते हैं।',
        )}
      </Text>
    </Animated3DEntrance>
  );
}
