/*
 * Centres a single Menu button that calls the given onOpenSidebar.
 */
import { Button } from '@/ui/Button';

export function FirstPage({ onOpenSidebar }: ScreenNavigationProps) {
  return (
    <View className="flex-1 justify-center p-6">
      <Button label="Menu" onPress={onOpenSidebar} />
    </View>
  );
}
