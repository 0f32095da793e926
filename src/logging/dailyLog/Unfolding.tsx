import { createContext, type ReactNode, type RefObject, use, useRef, useState } from 'react';
import { type LayoutChangeEvent, View } from 'react-native';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';
import type { ScrollViewHandle } from '@/ui/page/ScrollView';

const GAP_ABOVE = 8;

const RevealContext = createContext(() => {});

type UnfoldingProps = { page: RefObject<ScrollViewHandle | null>; children: ReactNode };

/** A block of the page that scrolls up when a panel opens in it. Near the bottom, that would open out of sight. */
export function Unfolding({ page, children }: UnfoldingProps) {
  const isCalm = useReducedMotion();
  const hasOpened = useRef(false);

  function reveal() {
    hasOpened.current = true;
  }

  function follow({ nativeEvent: { layout } }: LayoutChangeEvent) {
    if (!hasOpened.current) return;
    hasOpened.current = false;
    requestAnimationFrame(() => page.current?.scrollTo({ y: layout.y - GAP_ABOVE, animated: !isCalm }));
  }

  return (
    <View onLayout={follow}>
      <RevealContext value={reveal}>{children}</RevealContext>
    </View>
  );
}

/** One panel of an `Unfolding` block, closed at first. */
export function usePanel() {
  const reveal = use(RevealContext);
  const [isOpen, setOpen] = useState(false);

  function onToggle() {
    if (!isOpen) reveal();
    setOpen(!isOpen);
  }

  return { isOpen, onToggle };
}
