import { useSyncExternalStore } from 'react';
import { appState } from '@/platform/appState';
import { useIsCovered } from '../overlays/windows';

/** Whether she can see the calling component: the app is in front, and the lock doesn't lie above. */
export function useIsInFront(): boolean {
  const isCovered = useIsCovered();
  return useSyncExternalStore(appState.subscribe, appState.current) === 'active' && !isCovered;
}
