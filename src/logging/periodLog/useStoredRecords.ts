import { useEffect, useState } from 'react';
import { ignoreFailure } from '@/base/failures';
import { StorageService } from '@/storage/storageService';
import type { LoggedRecords } from './entry';

/**
 * The records as they were at the opening, or after the last `error`: a save that failed halfway has stored her note
 * with the period. Not `useStoreReload`: a closed sheet would read along with every change.
 */
export function useStoredRecords(error: string | undefined): LoggedRecords {
  const [records, setRecords] = useState<LoggedRecords>({ periodLogs: [], dailyLogs: {} });

  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    Promise.all([StorageService.getPeriodLogs(), StorageService.getDailyLogs()]).then(
      ([periodLogs, dailyLogs]) => setRecords({ periodLogs, dailyLogs }),
      ignoreFailure,
    );
  }, [error]);

  return records;
}
