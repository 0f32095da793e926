import type { ViewProps } from 'react-native';
import {
  Actionsheet,
  ActionsheetBackdrop,
  ActionsheetContent,
  ActionsheetDragIndicator,
  ActionsheetDragIndicatorWrapper,
} from './Actionsheet';
import { UntilSeen } from './sheet/UntilSeen';

type PlainSheetProps = ViewProps & {
  isOpen: boolean;
  onClose: () => void;
  onGone?: () => void;
  maxHeightShare?: number;
  /** It may open while she is still tapping on what lies below. */
  comesUnasked?: boolean;
};

/** An action sheet with its backdrop and handle, for content that `SheetFrame` doesn't fit. */
export function PlainSheet({ isOpen, onClose, onGone, comesUnasked, children, ...surface }: PlainSheetProps) {
  return (
    <Actionsheet isOpen={isOpen} onClose={onClose} onGone={onGone}>
      <ActionsheetBackdrop />
      {comesUnasked && <UntilSeen />}
      <ActionsheetContent {...surface}>
        <ActionsheetDragIndicatorWrapper>
          <ActionsheetDragIndicator />
        </ActionsheetDragIndicatorWrapper>
        {children}
      </ActionsheetContent>
    </Actionsheet>
  );
}
