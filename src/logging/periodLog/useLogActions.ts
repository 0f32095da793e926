import { useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { StorageService } from '@/storage/storageService';
import type { PeriodLog } from '@/storage/types';
import { Haptics } from '@/ui/motion/haptics';
import type { Entry } from './entry';
import { saveEntry } from './saveEntry';

/** Saving and deleting for one opening of the sheet. `onDone` follows a success. */
export function useLogActions(logToEdit: PeriodLog | null | undefined, onDone: () => void) {
  const { isHi, pick } = useLanguage();
  const [running, setRunning] = useState<'save' | 'delete'>();
  const [error, setError] = useState<string>();
  // One id for every attempt: when the period was stored and its day wasn't, the next tap must not add it again.
  const [newId] = useState(() => String(Date.now()));
  const period = logToEdit ?? { id: newId };

  function succeed() {
    Haptics.success();
    onDone();
  }

  function refuse(reason: string) {
    Haptics.warning();
    setError(reason);
  }

  const failWith = (fallback: string) => (failure: unknown) => {
    Haptics.error();
    setError((failure instanceof Error && failure.message) || fallback);
  };

  async function save(entry: Entry) {
    setError(undefined);
    setRunning('save');
    await saveEntry(entry, period, isHi).then(
      (refusal) => (refusal ? refuse(refusal) : succeed()),
      failWith(pick('Failed to save record', 'रिकॉर्ड सहेजने में विफलता')),
    );
    setRunning(undefined);
  }

  async function remove() {
    setRunning('delete');
    await StorageService.deletePeriodLog(period.id).then(
      succeed,
      failWith(pick('Failed to delete record', 'हटाने में विफलता')),
    );
    setRunning(undefined);
  }

  return { periodId: period.id, running, error, save, remove };
}
