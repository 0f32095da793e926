import { useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { StorageService } from '@/storage/storageService';
import type { PeriodLog } from '@/storage/types';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { Haptics } from '@/ui/motion/haptics';
import { type Entry, findStored } from './entry';
import type { PeriodQuestion } from './questions';
import { type Objection, saveEntry } from './saveEntry';

type Action = 'save' | 'delete';

/** Saving and deleting for one opening of the sheet. `onDone` follows a success. */
export function useLogActions(onDone: () => void) {
  const { language, pick } = useLanguage();
  const [isBusy, runAlone] = useOneAtATime();
  const [lastAction, setLastAction] = useState<Action>();
  const [error, setError] = useState<string>();
  const [question, setQuestion] = useState<PeriodQuestion>();
  // One id for every attempt: when the period was stored and its day wasn't, the next tap must not add it again.
  const [newId] = useState(() => String(Date.now()));

  const run = (action: Action, work: () => Promise<void>) =>
    runAlone(() => {
      setLastAction(action);
      return work();
    });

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

  const save = (entry: Entry, isAgreed = false) =>
    run('save', () => {
      setQuestion(undefined);
      setError(undefined);
      return saveEntry(entry, { language, newId, isAgreed }).then(
        (objection) => (objection ? raise(objection) : succeed()),
        failWith(pick('Failed to save record', 'रिकॉर्ड सहेजने में विफलता')),
      );
    });

  const remove = (period: PeriodLog) =>
    run('delete', async () => {
      const { id } = findStored(await StorageService.getPeriodLogs(), period) ?? period;
      const failed = failWith(pick('Failed to delete record', 'हटाने में विफलता'));
      await StorageService.deletePeriodLog(id).then(succeed, failed);
    });

  const running = isBusy ? lastAction : undefined;
  return { newId, running, error, question, save, remove, dropQuestion: () => setQuestion(undefined) };
}
