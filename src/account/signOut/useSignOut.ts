import { useEffect, useRef, useState } from 'react';
import { apiService } from '@/api/apiService';
import { CloudSyncService } from '../cloudSyncService';

export const NOT_ERASED = {
  en: "Your records couldn't be erased from this phone. Please try again.",
  hi: 'इस फ़ोन से आपका डेटा मिटाया नहीं जा सका। कृपया फिर से कोशिश करें।',
};

export type SignOutStep = 'asking' | 'uploading' | 'notBackedUp' | 'erasing' | 'notErased';

/** Signing out erases the phone, so her records go to the vault first. `onSignedOut` follows only a whole erase. */
export function useSignOut(onSignedOut?: () => void) {
  const [step, setStep] = useState<SignOutStep>('asking');
  /** The upload whose answer still counts. */
  const awaitedUpload = useRef<Promise<unknown>>(undefined);
  const isErasing = useRef(false);

  useEffect(
    () => () => {
      awaitedUpload.current = undefined;
    },
    [],
  );

  async function erase() {
    if (isErasing.current) return;
    isErasing.current = true;
    setStep('erasing');
    const [{ status }] = await Promise.allSettled([apiService.logout()]);
    isErasing.current = false;
    setStep(status === 'fulfilled' ? 'asking' : 'notErased');
    if (status === 'fulfilled') onSignedOut?.();
  }

  async function backUpAndErase() {
    if (awaitedUpload.current || isErasing.current) return;
    const upload = CloudSyncService.upload();
    awaitedUpload.current = upload;
    setStep('uploading');
    const { status } = await upload;
    if (awaitedUpload.current !== upload) return;
    awaitedUpload.current = undefined;
    if (status === 'failed') setStep('notBackedUp');
    else await erase();
  }

  function cancel() {
    awaitedUpload.current = undefined;
    setStep('asking');
  }

  return { step, backUpAndErase, erase, cancel };
}
