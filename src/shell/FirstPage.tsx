import { View } from 'react-native';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { Button } from '@/ui/Button';

export function FirstPage({ onOpenSidebar }: ScreenNavigationProps) {
  return (
    <View className="flex-1 justify-center p-6">
      <Button label="Menu" onPress={onOpenSidebar} />
    </View>
  );
}

export function FirstRun({ onComplete }: { onComplete: () => void }) {
  return <Button label="Start" onPress={onComplete} />;
}
