import type { ReactNode } from 'react';
import { useResponsiveLayout } from '@/theme/responsive';
import { ScrollView } from '@/ui/page/ScrollView';

/** A row that scrolls out to the edges of the page. */
export function SidewaysRow({ gap, children }: { gap: number; children: ReactNode }) {
  const { pageHorizontalPadding } = useResponsiveLayout();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={{ flexGrow: 0, marginHorizontal: -pageHorizontalPadding, marginVertical: -4 }}
      contentContainerStyle={{ gap, paddingHorizontal: pageHorizontalPadding, paddingVertical: 4 }}
    >
      {children}
    </ScrollView>
  );
}
