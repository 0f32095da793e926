import { useIsInFront } from '../lifecycle/useIsInFront';
import { useReducedMotion } from './useReducedMotion';

/** Whether decoration should move: somebody looks, and the phone doesn't ask for less motion. */
export function useMayMove(): boolean {
  const isCalm = useReducedMotion();
  return useIsInFront() && !isCalm;
}
