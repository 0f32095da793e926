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

  async function hold(opened: string[]) {
    await reload();
    setPasswords(opened);
  }

  return (
    <>
      {value && passwords ? (
        <OpenDiary
          {...value}
          passwords={passwords}
          toast={toast}
          onPasswords={hold}
          onChanged={reload}
          onBack={onBack}
        />
      ) : (
        <Page title={t('diary.title')} onBack={onBack}>
          {hasFailed && <ReadFailure onRetry={reload} />}
          {value && !hasFailed && <DiaryGate settings={value.settings} toast={toast} onUnlocked={hold} />}
        </Page>
      )}
      <ModernToast toast={toast} onHide={toast.hide} />
    </>
  );
}
