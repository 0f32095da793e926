/*
 * Draws a level-two heading row: an accent-coloured icon, a title that takes the spare width, and
 * at the end whatever badge or button the section passes in, which must be given explicitly.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useAccent } from '@/theme/useAccent';
import { Icon, type IconComponent } from '@/ui/display/Icon';
import { Heading } from '@/ui/text/Heading';

/** Opens a stretch of the page. Its child stands at the right. */
export function ChapterHeading({ icon, title, children }: { icon: IconComponent; title: string; children: ReactNode }) {
  const { accent } = useAccent();
  return (
    <View className="mt-2 flex-row items-center gap-2">
      <Icon icon={icon} size={20} color={accent} />
      <Heading size="md" aria-level={2} className="flex-1 font-extrabold">
        {title}
      </Heading>
      {children}
    </View>
  );
}
