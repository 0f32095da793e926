import { useEffect, useState } from 'react';
import { LOG_SHEET } from '@/logging/lazyLogSheet';
import { readLogOpening } from '@/logging/logOpening';
import type { Opening } from '@/logging/periodLog/entry';
import { useLazyOverlay } from '@/ui/lifecycle/lazyPart';

/** What the route "Log" opens: the period that is running, or else a new one. */
export function LogSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const Sheet = useLazyOverlay(LOG_SHEET, visible, onClose);
  const [opening, setOpening] = useState<Opening>();

  // Read once for each opening: a period that changed under the open sheet would wipe what she has typed.
  useEffect(() => {
    if (!visible) return setOpening(undefined);
    let isCurrent = true;
    readLogOpening().then((read) => isCurrent && setOpening(read));
    return () => {
      isCurrent = false;
    };
  }, [visible]);

  if (!Sheet) return null;
  return <Sheet {...opening} visible={visible && opening !== undefined} onClose={onClose} onSaved={() => {}} />;
}
