import type { ReactNode } from 'react';
import { View } from 'react-native';
import { cn } from '@/ui/look/cn';
import { SectionTitle } from '@/ui/text/SectionTitle';

/** One kind of control under its name; `inRow` for small ones. */
export function Specimen({ name, inRow, children }: { name: string; inRow?: boolean; children: ReactNode }) {
  return (
    <View className="gap-2 pb-1">
      <SectionTitle>{name}</SectionTitle>
      <View className={cn('gap-2', inRow && 'flex-row flex-wrap items-center')}>{children}</View>
    </View>
  );
}

/** For samples that have nothing to do when tapped. */
export const doNothing = () => {};
