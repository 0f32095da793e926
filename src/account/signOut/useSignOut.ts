import { useEffect, useRef, useState } from 'react';
import { apiService } from '@/api/apiService';
import { makeLastBackup, type Risk } from './lastBackup';

export type SignOutStep = 'asking' | 'uploading' | 'notBackedUp' | 'erasing' | 'notErased';

/** Signing out erases the phone, so her records go to the vault first. `onSignedOut` follows only a whole erase. */
export function useSignOut(onSignedOut?: () => void) {
  const [step, setStep] = useState<SignOutStep>('asking');
  const [risks, setRisks] = useState<Risk[]>([]);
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
    const upload = makeLastBackup();
    awaitedUpload.current = upload;
    setStep('uploading');
    const found = await upload;
    if (awaitedUpload.current !== upload) return;
    awaitedUpload.current = undefined;
    setRisks(found);
    if (found.length > 0) setStep('notBackedUp');
    else await erase();
  }

  function cancel() {
    awaitedUpload.current = undefined;
    setStep('asking');
  }

  return { step, risks, backUpAndErase, erase, cancel };
}
