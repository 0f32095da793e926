import type { ViewProps } from 'react-native';
import {
  Actionsheet,
  ActionsheetBackdrop,
  ActionsheetContent,
  ActionsheetDragIndicator,
  ActionsheetDragIndicatorWrapper,
} from './Actionsheet';

type PlainSheetProps = ViewProps & {
  isOpen: boolean;
  onClose: () => void;
  onGone?: () => void;
  maxHeightShare?: number;
};

/** An action sheet with its backdrop and handle, for content that `SheetFrame` doesn't fit. */
export function PlainSheet({ isOpen, onClose, onGone, children, ...surface }: PlainSheetProps) {
  return (
    <Actionsheet isOpen={isOpen} onClose={onClose} onGone={onGone}>
      <ActionsheetBackdrop />
      <ActionsheetContent {...surface}>
        <ActionsheetDragIndicatorWrapper>
          <ActionsheetDragIndicator />
        </ActionsheetDragIndicatorWrapper>
        {children}
      </ActionsheetContent>
    </Actionsheet>
  );
}
