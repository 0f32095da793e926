import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { cn } from '@/ui/look/cn';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import type { TextProps } from '@/ui/text/Text';

/** The quiet line under a title or a bar. */
export function Caption({ className, style, ...rest }: TextProps) {
  const { colors } = useTheme();
  return (
    <Label
      {...rest}
      className={cn('text-xs leading-[18px]', className)}
      style={[{ color: colors.textSecondary }, style]}
    />
  );
}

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

/** A row of small chips that scrolls sideways, from one edge of the page to the other. */
export function ChipRow({ children }: { children: ReactNode }) {
  const { pageHorizontalPadding } = useResponsiveLayout();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={{ marginHorizontal: -pageHorizontalPadding, marginVertical: -4 }}
      contentContainerStyle={{ gap: 8, paddingHorizontal: pageHorizontalPadding, paddingVertical: 4 }}
    >
      {children}
    </ScrollView>
  );
}
