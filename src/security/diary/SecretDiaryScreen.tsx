import { useState } from 'react';
import { isRecord } from '@/base/guards';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { StorageService } from '@/storage/storageService';
import { useStoreLoad } from '@/storage/useStoreReload';
import { ModernToast } from '@/ui/overlays/ModernToast';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { ReadFailure } from '../forms/pieces';
import { currentPasswordOf, openKeyring, withEarlier } from '../passwords/keyring';
import { DiaryGate } from './DiaryGate';
import { OpenDiary } from './OpenDiary';

async function loadNotes() {
  const [settings, notes] = await Promise.all([
    StorageService.readSecuritySettings(),
    StorageService.readEncryptedNotes(),
  ]);
  return { settings, notes: notes.filter((note) => isRecord(note)) };
}

export function SecretDiaryScreen({ onBack }: Pick<ScreenNavigationProps, 'onBack'>) {
  const { t } = useLanguage();
  const toast = useToast();
  const { value, hasFailed, reload } = useStoreLoad(loadNotes);
  // They exist in the clear only here, and go with the screen.
  const [passwords, setPasswords] = useState<string[]>();
  // Opened anew from the stored record: a sync may bring more of her passwords, or a newer one, which the gate then
  // asks for, so that nothing is written under the old one.
  const ring = value && passwords && withEarlier(openKeyring(value.settings, passwords), passwords);
  const passphrase = ring && currentPasswordOf(ring, value.settings);

  async function hold(opened: string[]) {
    await reload();
    setPasswords(opened);
  }

  return (
    <>
      {ring && passphrase !== undefined ? (
        <OpenDiary
          {...value}
          ring={ring}
          passphrase={passphrase}
          toast={toast}
          onPasswords={hold}
          onChanged={reload}
          onBack={onBack}
        />
      ) : (
        <Page title={t('diary.title')} onBack={onBack}>
          {hasFailed && <ReadFailure onRetry={reload} />}
          {value && !hasFailed && (
            <DiaryGate settings={value.settings} toast={toast} onUnlocked={hold} onReset={reload} />
          )}
        </Page>
      )}
      <ModernToast toast={toast} onHide={toast.hide} />
    </>
  );
}
