import { useEffect, useEffectEvent, useState } from 'react';
import { ignoreFailure } from '@/base/failures';
import { StorageService } from '@/storage/storageService';
import type { LoggedRecords } from './entry';

/** The records as they were at the opening or the last reload. Not `useStoreReload`: a closed sheet would read along. */
export function useStoredRecords() {
  const [records, setRecords] = useState<LoggedRecords>({ periodLogs: [], dailyLogs: {} });

  const reload = () =>
    Promise.all([StorageService.getPeriodLogs(), StorageService.getDailyLogs()]).then(
      ([periodLogs, dailyLogs]) => setRecords({ periodLogs, dailyLogs }),
      ignoreFailure,
    );
  const loadFirst = useEffectEvent(reload);
  useEffect(() => void loadFirst(), []);

  return [records, reload] as const;
}
