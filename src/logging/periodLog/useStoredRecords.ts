import { useEffect, useState } from 'react';
import type { DateKey } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { StorageService } from '@/storage/storageService';
import type { DailyLog, PeriodLog } from '@/storage/types';

/** The periods, and the record of `day`. Not `useStoreReload`: a closed sheet would read along with every change. */
export function useStoredRecords(day: DateKey) {
  const [periods, setPeriods] = useState<PeriodLog[]>([]);
  const [record, setRecord] = useState<DailyLog>();

  useEffect(() => {
    StorageService.getPeriodLogs().then(setPeriods, ignoreFailure);
  }, []);

  useEffect(() => {
    let isCurrent = true;
    StorageService.getDailyLogs().then((days) => isCurrent && setRecord(days[day]), ignoreFailure);
    return () => {
      isCurrent = false;
    };
  }, [day]);

  return { periods, record };
}
