import { useBackKey } from '@/platform/backKey';
import { useIsCovered } from './windows';

/**
 * While `visible`, the back key calls `onClose` and goes no further; below the app lock it is left alone.
 * The app's sheets and dialogs do this themselves.
 */
export function useSheetBackHandler(visible: boolean, onClose: () => void): void {
  const isCovered = useIsCovered();
  useBackKey(() => {
    if (!isCovered) onClose();
    return !isCovered;
  }, visible);
}
