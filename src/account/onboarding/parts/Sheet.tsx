import type { ReactNode } from 'react';
import { View } from 'react-native';
import { ActionsheetScrollView } from '@/ui/overlays/Actionsheet';
import { PlainSheet } from '@/ui/overlays/PlainSheet';
import { Heading } from '@/ui/text/Heading';

type SheetProps = {
  isOpen: boolean;
  title: string;
  maxWidth: number;
  onClose: () => void;
  /** Stays in view below the body. */
  footer?: ReactNode;
  children: ReactNode;
};

export function Sheet({ isOpen, title, maxWidth, onClose, footer, children }: SheetProps) {
  return (
    <PlainSheet isOpen={isOpen} onClose={onClose} className="self-center" style={{ maxWidth }}>
      <Heading isTitle size="md" className="pb-4 pt-1 text-center">
        {title}
      </Heading>
      <ActionsheetScrollView showsVerticalScrollIndicator={false} contentContainerClassName="gap-2.5 pb-1">
        {children}
      </ActionsheetScrollView>
      {footer && <View className="mt-auto w-full pt-3">{footer}</View>}
    </PlainSheet>
  );
}
