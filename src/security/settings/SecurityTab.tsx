/*
 * Loads the security settings and the app lock as one pair and shares them out among the password,
 * recovery question and app lock cards. The cards get reload as their onSaved, so a save in one of
 * them reads both records again and the others follow.
 */
import { BookLock } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { StorageService } from '@/storage/storageService';
import { useStoreLoad } from '@/storage/useStoreReload';
import type { Toast } from '@/ui/overlays/useToast';
import { ReadFailure } from '../forms/pieces';
import { PasswordForm } from '../passwords/PasswordForm';
import { savedQuestionOf } from '../passwords/passwordRules';
import { AppLockCard } from './AppLockCard';
import { RecoveryQuestionCard } from './RecoveryQuestionCard';
import { CardHead, SecurityCard } from './SecurityCard';

/**
 * Promise.all rejects when either read fails, so the tab gets both records or neither. Being
 * outside the component, it is the same function on every render.
 */
const readLocks = () => Promise.all([StorageService.readSecuritySettings(), StorageService.readAppLock()]);

/** These records send no change notice, so each card asks for a reload after it has saved. */
export function SecurityTab({ toast }: { toast: Toast }) {
  const { pick } = useLanguage();
  const { value, hasFailed, reload } = useStoreLoad(readLocks);
  // The value is tested first, so the failure notice appears only when there is nothing to draw.
  // While the first read is running the tab stays empty.
  if (!value) return hasFailed ? <ReadFailure onRetry={reload} /> : null;
  const [settings, lock] = value;

  return (
    <>
      <SecurityCard delay={40}>
        <CardHead
          icon={BookLock}
          title={pick('Password', 'डायरी पासवर्ड')}
          line={pick('Opens your secret diary.', 'इससे आपकी सीक्रेट डायरी खुलती है।')}
          isOn={Boolean(settings.passwordHash)}
          badge={pick('Active', 'सक्रिय')}
        />
        <PasswordForm settings={settings} toast={toast} onSaved={reload} />
      </SecurityCard>
      <RecoveryQuestionCard settings={settings} toast={toast} onSaved={reload} />
      <AppLockCard lock={lock} hasWayBack={savedQuestionOf(settings) !== undefined} toast={toast} onSaved={reload} />
    </>
  );
}
