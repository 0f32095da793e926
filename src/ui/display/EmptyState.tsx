import { View, type ViewProps } from 'react-native';
import { cn } from '../look/cn';
import type { Tone } from '../look/tones';
import { Heading } from '../text/Heading';
import { Text } from '../text/Text';
import type { IconSource } from './Icon';
import { IconTile } from './IconTile';

type EmptyStateProps = ViewProps & { icon: IconSource; title: string; message?: string; tone?: Tone };

/** Stands where a list is empty or couldn't be loaded. Its child is the button that helps on. */
export function EmptyState({ icon, title, message, tone, className, children, ...rest }: EmptyStateProps) {
  return (
    <View {...rest} className={cn('items-center gap-4 px-4 py-8', className)}>
      <IconTile icon={icon} tone={tone} size={60} />
      <View className="max-w-xs gap-1">
        <Heading size="sm" className="text-center">
          {title}
        </Heading>
        {message ? <Text className="text-center text-sm text-muted-foreground">{message}</Text> : null}
      </View>
      {children}
    </View>
  );
}
