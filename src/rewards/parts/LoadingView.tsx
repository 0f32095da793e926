import { View } from 'react-native';
import { Spinner } from '@/ui/display/Spinner';
import { Text } from '@/ui/text/Text';

export function LoadingView({ message }: { message: string }) {
  return (
    <View className="grow items-center justify-center gap-3 py-16">
      <Spinner size="large" />
      <Text className="text-center text-sm text-muted-foreground">{message}</Text>
    </View>
  );
}
