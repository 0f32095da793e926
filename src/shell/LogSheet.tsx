import { useEffect, useState } from 'react';
import { todayKey } from '@/base/dates';
import { LOG_SHEET } from '@/logging/lazyLogSheet';
import type { Opening } from '@/logging/periodLog/entry';
import { readPeriods } from '@/prediction/history';
import { predictCycle } from '@/prediction/predictCycle';
import { findRunningPeriod } from '@/prediction/trackedCycle';
import { StorageService } from '@/storage/storageService';
import { useLazyOverlay } from '@/ui/lifecycle/lazyPart';

async function readOpening(): Promise<Opening> {
  const [profile, periods] = await Promise.all([StorageService.getProfile(), StorageService.getPeriodLogs()]);
  const prediction = predictCycle(profile, readPeriods(periods), new Date(), false);
  return { logToEdit: findRunningPeriod(periods, prediction), initialDate: todayKey() };
}

/** What the route "Log" opens: the period that is running, or else a new one. */
export function LogSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const Sheet = useLazyOverlay(LOG_SHEET, visible, onClose);
  const [opening, setOpening] = useState<Opening>();

  // Read once for each opening: a period that changed under the open sheet would wipe what she has typed.
  useEffect(() => {
    if (!visible) return setOpening(undefined);
    let isCurrent = true;
    readOpening().then((read) => isCurrent && setOpening(read));
    return () => {
      isCurrent = false;
    };
  }, [visible]);

  if (!Sheet) return null;
  return <Sheet {...opening} visible={visible && opening !== undefined} onClose={onClose} onSaved={() => {}} />;
}
