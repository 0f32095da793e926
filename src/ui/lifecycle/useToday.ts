import { useState, useSyncExternalStore } from 'react';
import { addDays, type DateKey, startOfDay, todayKey } from '@/base/dates';
import { appState } from '@/platform/appState';

function watchForNewDay(onChange: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;

  function waitForMidnight() {
    const midnight = startOfDay(addDays(todayKey(), 1));
    timer = setTimeout(check, midnight.getTime() - Date.now());
  }

  function check() {
    clearTimeout(timer);
    waitForMidnight();
    onChange();
  }

  waitForMidnight();
  // Timers stand still while the phone sleeps, and the clock or the time zone may have changed.
  const stopWatchingForeground = appState.onForeground(check);

  return () => {
    clearTimeout(timer);
    stopWatchingForeground();
  };
}

/** Today's date, anew after midnight and on return to the foreground. */
export function useToday(): DateKey {
  return useSyncExternalStore(watchForNewDay, todayKey);
}

/** The day that a calendar shows. Left open overnight it goes on to the new day, unless she has chosen another. */
export function useChosenDay(firstDay?: DateKey) {
  const today = useToday();
  const [day, choose] = useState(firstDay ?? today);
  const [shownToday, setShownToday] = useState(today);
  if (today !== shownToday) {
    setShownToday(today);
    if (day === shownToday) choose(today);
  }
  return [day, choose] as const;
}
