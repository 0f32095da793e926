import { type ReactNode, use, useEffect, useId, useState } from 'react';
import { Modal, View } from 'react-native';
import { backKey } from '@/platform/backKey';
import { page } from '@/platform/page';
import { cn } from '../look/cn';
import { useHostedToast } from './toastHosts';
import { useSheetBackHandler } from './useSheetBackHandler';
import { TitleIdContext, TopmostContext, useIsCovered } from './windows';

type WindowProps = {
  /** The back key. */
  onRequestClose: () => void;
  /** On its way out: it takes no touches and goes on showing what it showed last. */
  isLeaving?: boolean;
  /** For the app lock: this window, and those opened from inside it, are never covered. */
  topmost?: boolean;
  className?: string;
  children: ReactNode;
};

/** A transparent layer above the whole app, open for as long as it is mounted. Every sheet and dialog is in one. */
export function Window({ topmost = false, ...rest }: WindowProps) {
  const isInTopmost = use(TopmostContext);
  return (
    <TopmostContext value={topmost || isInTopmost}>
      <WindowWhenUncovered {...rest} />
    </TopmostContext>
  );
}

function WindowWhenUncovered({ onRequestClose, isLeaving = false, className, children }: WindowProps) {
  const isCovered = useIsCovered();
  const titleId = useId();

  // Windows stack in the order in which they open, so one that opened now would lie above the lock.
  const [hasOpened, setOpened] = useState(!isCovered);
  if (!isCovered && !hasOpened) setOpened(true);

  // Owners clear what a sheet is about when they close it; it shouldn't slide away empty.
  const [content, setContent] = useState(() => children);
  if (!isLeaving && content !== children) setContent(() => children);

  useSheetBackHandler(hasOpened, () => {
    if (!isLeaving) onRequestClose();
  });

  useEffect(() => page.windowClosed, []);

  const isTopmost = use(TopmostContext);
  const toast = useHostedToast(hasOpened && !isLeaving && !isTopmost);

  if (!hasOpened) return null;
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="none"
      aria-labelledby={titleId}
      onRequestClose={() => backKey.press()}
    >
      <View
        aria-hidden={isCovered}
        pointerEvents={isCovered ? 'none' : 'auto'}
        className={cn('flex-1 overflow-hidden', className, isCovered && 'opacity-0 web:invisible')}
      >
        <TitleIdContext value={titleId}>{content}</TitleIdContext>
        {toast}
        {isLeaving && <View className="absolute inset-0 z-50" />}
      </View>
    </Modal>
  );
}
