import type { ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import { cn } from '../../look/cn';
import { Heading } from '../../text/Heading';
import { Text } from '../../text/Text';

type TitleRowProps = ViewProps & { tile?: ReactNode; title: string; subtitle?: string; numberOfLines?: number };

/** The head of a sheet or dialog. Its children, the close button among them, stand at the right end. */
export function TitleRow({ tile, title, subtitle, numberOfLines, className, children, ...rest }: TitleRowProps) {
  return (
    <View {...rest} className={cn('w-full flex-row items-center gap-3', className)}>
      {tile}
      <View className="flex-1">
        <Heading isTitle size="md" className="font-extrabold" numberOfLines={numberOfLines}>
          {title}
        </Heading>
        {subtitle ? (
          <Text className="text-xs text-muted-foreground" numberOfLines={numberOfLines}>
            {subtitle}
          </Text>
        ) : null}
      </View>
      {children}
    </View>
  );
}
