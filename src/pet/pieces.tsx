/*
 * Lays out the heading row of a section, where the text column takes up the spare width and pushes
 * the caller's children to the far side.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Caption } from '@/ui/text/Caption';
import { Heading } from '@/ui/text/Heading';

/**
 * A `captionColor` also makes the caption semibold; without one, no colour style is set and the
 * caption keeps its own look.
 */
type SectionHeadProps = { title: string; caption: string; captionColor?: string; children?: ReactNode };

/** A title over its caption; the children stand at the right. */
export function SectionHead({ title, caption, captionColor, children }: SectionHeadProps) {
  return (
    <View className="flex-row items-center gap-3 px-1">
      <View className="flex-1">
        <Heading size="md" aria-level={2} className="font-extrabold">
          {title}
        </Heading>
        <Caption className={captionColor && 'font-semibold'} style={captionColor ? { color: captionColor } : undefined}>
          {caption}
        </Caption>
      </View>
      {children}
    </View>
  );
}
