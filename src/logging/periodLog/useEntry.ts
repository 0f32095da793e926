import { useRef, useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { StorageService } from '@/storage/storageService';
import type { PeriodLog } from '@/storage/types';
import { useIsMounted } from '@/ui/lifecycle/useIsMounted';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { useToday } from '@/ui/lifecycle/useToday';
import { Haptics } from '@/ui/motion/haptics';
import { changesDay, editsSince } from '../shared/dayForm';
import type { PeriodQuestion } from '../shared/questions';
import {
  asDayAlone,
  asDayOf,
  dayEditsOf,
  type Entry,
  findStored,
  type Opening,
  openEntry,
  seenDayOf,
  withPeriodSaid,
} from './entry';
import { type Objection, saveEntry } from './saveEntry';
import { useStoredRecords } from './useStoredRecords';

type Owner = { onSaved: () => void; onClose: () => void };

/** What she enters in one opening of the sheet, and the ways to store it. */
export function useEntry(opening: Opening, { onSaved, onClose }: Owner) {
  const { language, pick } = useLanguage();
  const today = useToday();
  const isMounted = useIsMounted();
  /** The entry when it was last the same as the store. */
  const [settled, setSettled] = useState(() => openEntry(opening, today));
  const [entry, setEntry] = useState(settled);
  // A save ends in a render that may be older than her last tap.
  const latest = useRef(entry);
  const [records, reload] = useStoredRecords();
  const record = seenDayOf(entry, records);

  const [isBusy, runAlone] = useOneAtATime();
  const [running, setRunning] = useState<'save' | 'delete'>();
  const [error, setError] = useState<string>();
  const [question, setQuestion] = useState<PeriodQuestion>();
  // One id for every attempt: when the period was stored and its day wasn't, the next tap must not add it again.
  const [newId] = useState(() => String(Date.now()));

  // The same function for good, so that a save doesn't draw the whole form again.
  const [change] = useState(() => (to: (from: Entry) => Entry) => {
    latest.current = to(latest.current);
    setEntry(latest.current);
  });

  function object({ refusal, question }: Objection) {
    Haptics.warning();
    setError(refusal);
    setQuestion(question);
  }

  function fail(failure: unknown, message: string) {
    Haptics.error();
    setError((failure instanceof Error && failure.message) || message);
    // Half of it may have been stored.
    return reload();
  }

  /** Closes the sheet, unless she has entered more than was stored. That stays before her. */
  async function finish(hasMore: boolean, toRest: (from: Entry) => Entry, stored = entry) {
    Haptics.success();
    onSaved();
    // A late outcome must not close the sheet that she has opened since.
    if (!isMounted()) return;
    if (!hasMore) return onClose();
    await reload();
    setSettled(stored);
    change(toRest);
  }

  const save = (from: Entry, isAgreed = false) =>
    runAlone(() => {
      setRunning('save');
      setQuestion(undefined);
      setError(undefined);
      return saveEntry(from, { language, newId, isAgreed }).then(
        (objection) => {
          if (objection) return object(objection);
          const toRest = (now: Entry) => ({ ...now, edits: editsSince(from.edits, now.edits) });
          return finish(latest.current !== from, toRest, from);
        },
        (failure) => fail(failure, pick('Failed to save record', 'रिकॉर्ड सहेजने में विफलता')),
      );
    });

  const remove = (period: PeriodLog) =>
    runAlone(async () => {
      setRunning('delete');
      const { id } = findStored(await StorageService.getPeriodLogs(), period) ?? period;
      await StorageService.deletePeriodLog(id).then(
        () => finish(changesDay(record, dayEditsOf(asDayAlone(latest.current))), asDayAlone),
        (failure) => fail(failure, pick('Failed to delete record', 'हटाने में विफलता')),
      );
    });

  function saveAs(answered: Entry, isAgreed?: boolean) {
    change(() => answered);
    void save(answered, isAgreed);
  }

  return {
    entry,
    change,
    record,
    /** The period that she edits, as it is stored: a report's entry doesn't tell that she has called it no period. */
    opened: entry.opened && (findStored(records.periodLogs, entry.opened) ?? entry.opened),
    /** The days that the date picker withholds are those of `periods`, but for `periodId`. */
    taken: { periods: records.periodLogs, periodId: entry.opened?.id ?? newId },
    hasUnsaved:
      changesDay(record, dayEditsOf(entry)) ||
      (entry.includesPeriod && (entry.start !== settled.start || entry.end !== settled.end)),
    running: isBusy ? running : undefined,
    error,
    question,
    save: () => save(entry),
    remove: () => entry.opened && remove(entry.opened),

    answer(startsPeriod: boolean) {
      const agreed = { ...entry, isNoPeriod: false };
      if (question?.kind === 'start') saveAs(withPeriodSaid(startsPeriod ? agreed : entry, startsPeriod));
      else if (question?.kind === 'bleeding') saveAs({ ...entry, isNoPeriod: !startsPeriod });
      else if (question && 'period' in question) saveAs(startsPeriod ? agreed : asDayOf(entry, question), startsPeriod);
    },

    dropQuestion: () => setQuestion(undefined),
  };
}
