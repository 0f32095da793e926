import { useState } from 'react';
import { LogSheet, type LogSheetProps } from './periodLog/LogSheet';

export type PeriodLogModalProps = LogSheetProps;

/** The sheet in which a period, or one day's observations, is logged. Every opening starts afresh. */
export function PeriodLogModal(props: PeriodLogModalProps) {
  const { visible, logToEdit, initialIncludePeriod, initialDate } = props;
  // By value: an owner that reloads hands over an equal period, which must not wipe what she has typed.
  const subject = visible ? JSON.stringify([logToEdit, initialIncludePeriod, initialDate]) : undefined;
  const [opening, setOpening] = useState<{ count: number; subject?: string }>({ count: 0 });
  if (subject !== opening.subject) setOpening({ count: opening.count + (visible ? 1 : 0), subject });

  return opening.count > 0 ? <LogSheet key={opening.count} {...props} /> : null;
}
