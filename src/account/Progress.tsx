/*
 * Shows a spinner beside a text in a polite live region, so screen readers announce a change
 * without interrupting.
 */
import { View } from 'react-native';
import { Spinner } from '@/ui/display/Spinner';
import { Text } from '@/ui/text/Text';

/** What a sheet is waiting for. */
export function Progress({ text }: { text: string }) {
  return (
    <View accessibilityLiveRegion="polite" className="min-h-16 flex-row items-center gap-3">
      <Spinner />
      <Text className="flex-1 text-sm text-muted-foreground">{text}</Text>
    </View>
  );
}
