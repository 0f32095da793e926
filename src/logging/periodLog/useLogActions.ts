import { useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { StorageService } from '@/storage/storageService';
import type { PeriodLog } from '@/storage/types';
import { Haptics } from '@/ui/motion/haptics';
import { type Entry, findStored } from './entry';
import type { PeriodQuestion } from './questions';
import { type Objection, saveEntry } from './saveEntry';

/** Saving and deleting for one opening of the sheet. `onDone` follows a success. */
export function useLogActions(onDone: () => void) {
  const { language, pick } = useLanguage();
  const [running, setRunning] = useState<'save' | 'delete'>();
  const [error, setError] = useState<string>();
  const [question, setQuestion] = useState<PeriodQuestion>();
  // One id for every attempt: when the period was stored and its day wasn't, the next tap must not add it again.
  const [newId] = useState(() => String(Date.now()));

  function succeed() {
    Haptics.success();
    onDone();
  }

  function raise(objection: Objection) {
    Haptics.warning();
    setError(objection.refusal);
    setQuestion(objection.question);
  }

  const failWith = (fallback: string) => (failure: unknown) => {
    Haptics.error();
    setError((failure instanceof Error && failure.message) || fallback);
  };

  async function save(entry: Entry, isAgreed = false) {
    setQuestion(undefined);
    setError(undefined);
    setRunning('save');
    await saveEntry(entry, { language, newId, isAgreed }).then(
      (objection) => (objection ? raise(objection) : succeed()),
      failWith(pick('Failed to save record', 'रिकॉर्ड सहेजने में विफलता')),
    );
    setRunning(undefined);
  }

  async function remove(period: PeriodLog) {
    setRunning('delete');
    const { id } = findStored(await StorageService.getPeriodLogs(), period) ?? period;
    await StorageService.deletePeriodLog(id).then(succeed, failWith(pick('Failed to delete record', 'हटाने में विफलता')));
    setRunning(undefined);
  }

  return { newId, running, error, question, save, remove, dropQuestion: () => setQuestion(undefined) };
}
