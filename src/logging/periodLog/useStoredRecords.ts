import { useEffect, useEffectEvent, useState } from 'react';
import { ignoreFailure } from '@/base/failures';
import { StorageService } from '@/storage/storageService';
import type { CycleRecords } from '@/storage/types';

/** The records as they were at the opening or the last reload. Not `useStoreReload`: a closed sheet would read along. */
export function useStoredRecords() {
  const [records, setRecords] = useState<CycleRecords>({ profile: null, periodLogs: [], dailyLogs: {} });

  const reload = () =>
    Promise.all([StorageService.getProfile(), StorageService.getPeriodLogs(), StorageService.getDailyLogs()]).then(
      ([profile, periodLogs, dailyLogs]) => setRecords({ profile, periodLogs, dailyLogs }),
      ignoreFailure,
    );
  const loadFirst = useEffectEvent(reload);
  useEffect(() => void loadFirst(), []);

  return [records, reload] as const;
}
