import { useEffect, useState } from 'react';
import { ignoreFailure } from '@/base/failures';
import { StorageService } from '@/storage/storageService';
import type { LoggedRecords } from './entry';

/** The records as they were at the opening. Not `useStoreReload`: a closed sheet would read along with every change. */
export function useStoredRecords(): LoggedRecords {
  const [records, setRecords] = useState<LoggedRecords>({ periodLogs: [], dailyLogs: {} });

  useEffect(() => {
    Promise.all([StorageService.getPeriodLogs(), StorageService.getDailyLogs()]).then(
      ([periodLogs, dailyLogs]) => setRecords({ periodLogs, dailyLogs }),
      ignoreFailure,
    );
  }, []);

  return records;
}
