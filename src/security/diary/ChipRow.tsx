import type { ReactNode } from 'react';
import { ScrollView } from '@/ui/page/ScrollView';

/** Chips that scroll sideways, out over the `margin` of what holds them. */
export function ChipRow({ margin, children }: { margin: number; children: ReactNode }) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={{ marginHorizontal: -margin }}
      contentContainerStyle={{ gap: 8, paddingHorizontal: margin }}
    >
      {children}
    </ScrollView>
  );
}
